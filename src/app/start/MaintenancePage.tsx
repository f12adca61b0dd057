import { StyleSheet, View } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { FlexSVGWrapper } from '@/ui/SVGWrapper';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes } from '@/ui/theme';

export function MaintenancePage() {
  return (
    <View style={styles.page}>
      <Text weight="700" style={styles.title} role="heading">
        Application Maintenance
      </Text>
      <View style={styles.picture}>
        <FlexSVGWrapper aspectRatio={{ width: 241, height: 176 }}>
          <Icons.Maintenance />
        </FlexSVGWrapper>
      </View>
      <Text style={styles.message}>
        We are so sorry, our app is down and we are working as quickly as we can to get it back up and running so you
        can keep shopping.
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.xxl, gap: spacing.xl },
  title: { fontSize: textSizes.display, textAlign: 'center', color: colours.text },
  picture: { width: '100%', height: 176, maxHeight: '33%', alignItems: 'center' },
  message: { fontSize: textSizes.title, lineHeight: 23, textAlign: 'center', color: colours.text },
});
