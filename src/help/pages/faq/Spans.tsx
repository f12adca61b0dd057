import { StyleSheet } from 'react-native';
import { HyperlinkText } from '@/ui/HyperlinkText';
import { Text } from '@/ui/Text';
import type { Span } from './answers';

/** Running text with its links and emphasis, for the inside of a `Text`. */
export function Spans({ spans, weight }: { spans: Span[]; weight?: string }) {
  return spans.map((span, place) => {
    if (typeof span === 'string') return span;
    if ('emphasis' in span) {
      return (
        <Text key={place} weight="700" style={styles.emphasis}>
          <Spans spans={span.emphasis} weight="700" />
        </Text>
      );
    }
    const { text, ...target } = span;
    return (
      <HyperlinkText key={place} weight={weight} {...target}>
        {text}
      </HyperlinkText>
    );
  });
}

const styles = StyleSheet.create({ emphasis: { textDecorationLine: 'underline' } });
