import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { navigateToHome } from '@/navigation/navigation';
import ImageComponents from '@/platform/images';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';

interface WishlistNoticeProps {
  title: string;
  message: string;
  children?: ReactNode;
}

/** In place of lists, with a way on. */
export function WishlistNotice({ title, message, children }: WishlistNoticeProps) {
  return (
    <View style={styles.notice}>
      <ImageComponents.Wishlist.WishlistEmpty style={styles.picture} />
      <Text weight="700" role="heading" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.message}>{message}</Text>
      <Button text="Start shopping" look="text" onPress={() => navigateToHome()} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 30, backgroundColor: colours.surface },
  picture: { width: 120, height: 88 },
  title: { marginTop: 20, fontSize: 18, lineHeight: 24, textAlign: 'center', color: colours.text },
  message: { marginTop: 8, marginBottom: 12, fontSize: 14, lineHeight: 20, textAlign: 'center', color: colours.text },
});
