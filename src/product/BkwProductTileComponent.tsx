import { StyleSheet, View } from 'react-native';
import { IMAGES } from '@/platform/images';
import { DefaultImage } from '@/ui/DefaultImage';
import { Text } from '@/ui/Text';

const LONGEST = 60;

const shortened = (message: string) => (message.length > LONGEST ? `${message.slice(0, LONGEST - 3)}...` : message);

/** The logo of "Bulkwise" deals and what this deal offers. Word by word, so that the text flows on below the logo. */
export default function BkwProductTileComponent({ message }: { message: string }) {
  return (
    <View style={styles.line}>
      <DefaultImage source={IMAGES.PRODUCT.BkwIcon} style={styles.logo} contentFit="contain" />
      {shortened(message)
        .split(' ')
        .map((word, index) => (
          <Text key={index} style={styles.word}>
            {word}
          </Text>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { width: '100%', flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  logo: { width: 70, height: 20, marginRight: 5 },
  word: { fontSize: 12, lineHeight: 16, color: '#666666', marginRight: 2 },
});
