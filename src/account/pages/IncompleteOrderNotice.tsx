import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/ui/Button';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { Modal } from '@/ui/Modal';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';

interface IncompleteOrderNoticeProps {
  code: string;
  pictures: readonly { uri?: string }[];
  onOpen: () => void;
  onClose: () => void;
}

/** An order waits for its payment, which failed. */
export function IncompleteOrderNotice({ code, pictures, onOpen, onClose }: IncompleteOrderNoticeProps) {
  return (
    <Modal aria-label="Incomplete order" transparent animationType="none" onRequestClose={onClose}>
      <View style={styles.backdrop}>
        <View style={styles.box}>
          <View style={styles.head}>
            <Text weight="700" role="heading" style={styles.title}>
              Incomplete order
            </Text>
            <Pressable role="button" aria-label="Close" hitSlop={12} onPress={onClose}>
              <Icons.Close width={24} height={24} />
            </Pressable>
          </View>
          <Text style={styles.text}>
            Your payment attempt with your bank was not successful but we’ve kept your order and you can always retry
            the payment again.
          </Text>
          <Text style={styles.text}>{`Your order: ${code}`}</Text>
          <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.pictures}>
            {pictures.map((picture, index) => (
              <View key={`${index} ${picture.uri}`}>
                <DefaultImage source={picture} style={styles.picture} contentFit="contain" alt="" />
                <View style={[StyleSheet.absoluteFill, styles.veil]} />
              </View>
            ))}
          </ScrollView>
          <Button text="Go to order" onPress={onOpen} style={styles.button} />
          <Button look="outlined" text="No thanks" onPress={onClose} style={styles.button} />
        </View>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: spacing.xl,
    backgroundColor: '#11111166',
  },
  box: {
    width: '100%',
    maxWidth: 432,
    gap: spacing.m,
    padding: spacing.l,
    borderRadius: radii.l,
    backgroundColor: colours.surface,
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { fontSize: textSizes.heading, color: colours.text },
  text: { fontSize: textSizes.body, lineHeight: 21, color: colours.text },
  pictures: { gap: spacing.s },
  picture: { width: 60, height: 60, borderRadius: radii.s },
  veil: { borderRadius: radii.s, backgroundColor: 'rgba(0, 0, 0, 0.05)' },
  button: { height: 48, borderRadius: radii.m },
});
