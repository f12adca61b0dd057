import { Pressable, StyleSheet, View } from 'react-native';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { spacing } from '@/ui/theme';
import { helpStyles } from '../HelpCards';
import type { Question } from './answers';
import { Spans } from './Spans';

interface QuestionCardProps extends Question {
  isOpen: boolean;
  onPress: () => void;
}

export function QuestionCard({ question, answer, isOpen, onPress }: QuestionCardProps) {
  return (
    <View style={helpStyles.card}>
      <Pressable onPress={onPress} role="button" aria-expanded={isOpen} style={styles.head}>
        <Text weight="700" style={[helpStyles.text, styles.question]}>
          {question}
        </Text>
        <View style={styles.chevron}>
          <Icons.ChevronDown />
        </View>
      </Pressable>
      {isOpen && answer.map((element, place) => <AnswerElement key={place} element={element} />)}
    </View>
  );
}

function AnswerElement({ element }: { element: Question['answer'][number] }) {
  if (Array.isArray(element)) {
    return (
      <View role="list">
        {element.map((item) => (
          <View key={item} role="listitem" style={styles.item}>
            <Text style={helpStyles.text}>•</Text>
            <Text style={[helpStyles.text, styles.itemText]}>{item}</Text>
          </View>
        ))}
      </View>
    );
  }
  const isPlain = typeof element === 'string';
  return (
    <Text selectable={!isPlain} style={[helpStyles.text, styles.paragraph]}>
      {isPlain ? element : <Spans spans={element.spans} />}
    </Text>
  );
}

const styles = StyleSheet.create({
  // It reaches to the card's edges, so that all of a closed card takes the press.
  head: { margin: -spacing.l, padding: spacing.l, flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  question: { flex: 15 },
  chevron: { flex: 1, alignItems: 'center' },
  paragraph: { marginTop: 15 },
  item: { marginTop: 2, flexDirection: 'row', gap: 5 },
  itemText: { flex: 1 },
});
