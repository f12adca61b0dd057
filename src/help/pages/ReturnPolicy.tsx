import { type ReactNode, useRef, useState } from 'react';
import {
  type LayoutChangeEvent,
  Pressable,
  ScrollView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { usePageTitle } from '@/navigation/usePageTitle';
import ImageComponents from '@/platform/images';
import { Icons } from '@/ui/icons/Icons';
import type { Icon } from '@/ui/icons/icon';
import { Text } from '@/ui/Text';
import { colours, radii, textSizes, TOUCH_TARGET } from '@/ui/theme';
import { RETURN_POLICY } from './returnPolicyTexts';

const { ReturnProcessStep1, ReturnProcessStep2, ReturnProcessStep3, ReturnProcessStep4 } = ImageComponents.ReturnPolicy;
const STEPS = [ReturnProcessStep1, ReturnProcessStep2, ReturnProcessStep3, ReturnProcessStep4];
const PROCESS = 'Return process';
const LINKS = [{ icon: 'UiKit' as const, title: PROCESS }, ...RETURN_POLICY];

/** Between the top of the body and the section that was chosen. */
const TOP_INSET = 20;

export function ReturnPolicy() {
  const [selected, setSelected] = useState(0);
  const body = useRef<ScrollView>(null);
  const tops = useRef<number[]>([]);

  const measure = (index: number, { nativeEvent }: LayoutChangeEvent) => {
    tops.current[index] = nativeEvent.layout.y;
  };
  const scrollSectionIntoView = (index: number) => {
    setSelected(index);
    body.current?.scrollTo({ y: Math.max(0, (tops.current[index] ?? 0) - TOP_INSET), animated: true });
  };

  usePageTitle('Return Policy');
  return (
    <View style={styles.page}>
      <View style={styles.header}>
        <Text weight="700" role="heading" style={styles.title}>
          Return Policy
        </Text>
        <ScrollView
          role="tablist"
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.links}
        >
          {LINKS.map(({ icon, title }, index) => {
            const Sign = Icons[icon] as Icon;
            return (
              <SectionLink
                key={title}
                name={title}
                selected={index === selected}
                onPress={() => scrollSectionIntoView(index)}
              >
                <Sign />
              </SectionLink>
            );
          })}
        </ScrollView>
      </View>
      <ScrollView ref={body} contentContainerStyle={styles.body}>
        <Text weight="700" role="heading" style={styles.sectionTitle}>
          {PROCESS}
        </Text>
        <View onLayout={(event) => measure(0, event)}>
          <ScrollView
            tabIndex={0}
            horizontal
            showsHorizontalScrollIndicator={false}
            contentContainerStyle={styles.steps}
          >
            {STEPS.map((Step, index) => (
              <Step key={index} style={styles.step} aria-label={`Step ${index + 1}`} />
            ))}
          </ScrollView>
        </View>
        {RETURN_POLICY.map(({ title, content }, index) => (
          <View key={title} onLayout={(event) => measure(index + 1, event)} style={styles.section}>
            <Text weight="700" role="heading" style={styles.sectionTitle}>
              {title}
            </Text>
            {content.map((part, place) =>
              typeof part === 'string' ? (
                <Text key={place} style={styles.sectionBody}>
                  {part}
                </Text>
              ) : (
                <View key={place} role="list" style={styles.sectionList}>
                  {part.map((point) => (
                    <Text key={point} role="listitem" style={styles.sectionListItem}>
                      {`• ${point}`}
                    </Text>
                  ))}
                </View>
              ),
            )}
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

export default ReturnPolicy;

interface SectionLinkProps {
  /** For who hears it: only the icon is shown. */
  name: string;
  selected: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

function SectionLink({ name, selected, onPress, style, children }: SectionLinkProps) {
  return (
    <Pressable
      onPress={onPress}
      role="tab"
      aria-label={name}
      aria-selected={selected}
      style={({ pressed }) => [styles.link, selected && styles.selected, pressed && styles.pressed, style]}
    >
      {children}
    </Pressable>
  );
}

const SHADOW = '0 2px 8px rgba(0, 0, 0, 0.08)';

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.page },
  header: { zIndex: 1, paddingTop: 12, backgroundColor: colours.surface, boxShadow: SHADOW },
  title: { paddingHorizontal: 20, fontSize: textSizes.heading, color: colours.text },
  links: { gap: 8, paddingHorizontal: 20, paddingVertical: 12 },
  link: {
    height: TOUCH_TARGET,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '#d7dbe2',
    borderRadius: radii.round,
    backgroundColor: colours.surface,
  },
  selected: { borderColor: 'transparent', backgroundColor: '#f2c94c' },
  pressed: { opacity: 0.5 },
  body: { padding: 20, gap: 16 },
  steps: { gap: 12 },
  step: { width: 174, height: 124, borderRadius: radii.m },
  section: { padding: 16, borderRadius: radii.l, backgroundColor: colours.surface, boxShadow: SHADOW },
  sectionTitle: { fontSize: 16, lineHeight: 22, color: colours.text },
  sectionBody: { marginTop: 12, fontSize: 14, lineHeight: 20, color: colours.text },
  sectionList: { marginTop: 12 },
  sectionListItem: { fontSize: 14, lineHeight: 20, color: colours.text },
});
