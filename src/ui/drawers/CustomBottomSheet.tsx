import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../Button';
import { Text } from '../Text';
import { colours } from '../theme';

export interface CustomBottomSheetProps {
  title: string;
  description: string;
  actionButtonText: string;
  actionButtonDidPress: () => void;
  cancelButtonText: string;
  cancelButtonDidPress: () => void;
}

declare module '@/navigation/drawerStack' {
  interface DrawerProps {
    CustomBottomSheet: CustomBottomSheetProps;
  }
}

/** A question in the app's drawer. The action stays pressed until its caller closes the drawer. */
export function CustomBottomSheet(props: CustomBottomSheetProps) {
  const { title, description, actionButtonText, actionButtonDidPress, cancelButtonText, cancelButtonDidPress } = props;
  const [isPressed, setIsPressed] = useState(false);
  const act = () => {
    setIsPressed(true);
    actionButtonDidPress();
  };
  return (
    <BottomSheetScrollView
      stickyHeaderIndices={[0]}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.sheet}
    >
      <Text weight="700" style={styles.title} role="heading">
        {title}
      </Text>
      <View style={styles.box}>
        <Text style={styles.description}>{description}</Text>
        <View style={styles.buttons}>
          <Button
            text={actionButtonText}
            onPress={act}
            busy={isPressed}
            style={[styles.button, styles.action]}
            textStyle={styles.caption}
          />
          <Button
            text={cancelButtonText}
            onPress={cancelButtonDidPress}
            look="outlined"
            style={[styles.button, styles.cancel]}
            textStyle={styles.caption}
          />
        </View>
      </View>
    </BottomSheetScrollView>
  );
}

export default CustomBottomSheet;

const styles = StyleSheet.create({
  sheet: { padding: 20, paddingTop: 6 },
  box: { flex: 1, width: '100%', justifyContent: 'space-between', paddingBottom: 10, backgroundColor: colours.surface },
  title: {
    paddingRight: 30,
    paddingBottom: 20,
    fontSize: 20,
    lineHeight: 25,
    color: colours.text,
    backgroundColor: colours.surface,
  },
  description: {
    marginRight: 30,
    // Both buttons show at the drawer's height.
    paddingBottom: 20,
    fontSize: 14,
    textAlign: 'center',
    textAlignVertical: 'center',
    color: colours.text,
  },
  buttons: { alignItems: 'center' },
  button: { width: 220, height: 46, borderRadius: 23 },
  action: { marginBottom: 12 },
  cancel: { borderColor: '#000000' },
  caption: { fontSize: 18 },
});
