import type { ReactNode } from 'react';
import { Pressable, ScrollView, StatusBar, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SETTINGS } from '@/platform/settings';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, TOUCH_TARGET } from '@/ui/theme';

/** The terms of ratings and reviews. Fills the modal of the form that shows it. */
export function TandCReview({ closeModal }: { closeModal?: () => void }) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingTop: 40 + top }]}>
      <StatusBar backgroundColor="white" barStyle="dark-content" />
      <View style={styles.bar}>
        <Pressable onPress={() => closeModal?.()} role="button" aria-label="Back" style={styles.back}>
          <Icons.ChevronLeft color={colours.text} />
        </Pressable>
        <View style={styles.barEnd} />
      </View>
      <ScrollView contentContainerStyle={styles.column}>
        <Text weight="700" role="heading" style={styles.heading}>
          CUSTOMER RATINGS AND REVIEWS AND QUESTIONS AND ANSWERS TERMS OF USE
        </Text>
        {renderBody()}
      </ScrollView>
    </View>
  );
}

export default TandCReview;

function renderBody() {
  const { brandName } = SETTINGS;
  const brand = <B>{brandName}</B>;
  const brands = <B>{brandName}’s</B>;
  return (
    <>
      <Paragraph>
        These terms govern how you use the ratings and reviews and questions and answers service (the “service”) that{' '}
        {brand} offers in its shops on the web and in this app, and that a ratings and reviews service provider runs on
        its behalf.
      </Paragraph>
      <Paragraph>By submitting any content to {brandName}, you guarantee that:</Paragraph>
      <Bullet>you are the sole author and owner of the intellectual property rights in it;</Bullet>
      <Bullet>you have voluntarily given up any “moral rights” that you may have in it;</Bullet>
      <Bullet>everything that you state in it is accurate and your own honest opinion;</Bullet>
      <Bullet>
        you are at least <B>18 years</B> old;
      </Bullet>
      <Bullet>using it does not break these terms and does not harm any person or company.</Bullet>
      <Paragraph>You also agree that you will not submit any content that:</Paragraph>
      <Bullet>you know to be false, inaccurate or misleading;</Bullet>
      <Bullet>
        infringes anybody’s copyright, patent, trademark, trade secret or other proprietary right, or their right to
        privacy or publicity;
      </Bullet>
      <Bullet>
        breaks any law or regulation, such as those on consumer protection, unfair competition, discrimination or false
        advertising;
      </Bullet>
      <Bullet>
        is, or may reasonably be taken to be, defamatory, hateful, offensive, or threatening to any person or company;
      </Bullet>
      <Bullet>you were paid for, or given anything for, by somebody else;</Bullet>
      <Bullet>names other websites, addresses, e-mail addresses, telephone numbers or other contact details;</Bullet>
      <Bullet>holds viruses, worms or other programs or files that may do damage.</Bullet>
      <Paragraph>
        You indemnify {brand} and its ratings and reviews service provider, with their directors, employees and agents,
        against all claims, damages and costs, legal costs included, that arise because you broke one of these
        guarantees, or a law, or the rights of somebody else.
      </Paragraph>
      <Paragraph isClose>
        For all content that you submit, you grant {brand} a perpetual, irrevocable, royalty-free and transferable right
        to use, copy, change, delete in its entirety, adapt, publish, translate, sell and distribute it, and to make
        other works from it, in any form and medium throughout the world, without compensation to you.
      </Paragraph>
      <Paragraph>
        All content that you submit may be used at {brands} sole discretion. {brand} may change, shorten or delete any
        content that {brand} considers to break these terms or any other of {brands} guidelines. {brand} does not
        guarantee that you can have content that you submitted changed or deleted by {brand}. Ratings and written
        comments are usually published within a few working days, but {brand} may remove or refuse any submission for
        any reason. You, and not {brand}, are responsible for what you submit. None of it is confidential on the part of{' '}
        {brand}, its agents, partners or service providers.
      </Paragraph>
    </>
  );
}

/** Bold within a row's text. */
const B = ({ children }: { children: ReactNode }) => <Text weight="700">{children}</Text>;

function Paragraph({ children, isClose = false }: { children: ReactNode; isClose?: boolean }) {
  return (
    <View style={isClose ? styles.flexRowList : styles.flexRow}>
      <Text style={styles.text}>{children}</Text>
    </View>
  );
}

function Bullet({ children }: { children: ReactNode }) {
  return (
    <View style={styles.flexRowList}>
      <Text style={styles.bullet}>• </Text>
      <Text style={styles.text}>{children}</Text>
    </View>
  );
}

const line = { fontSize: 14, lineHeight: 20, color: colours.text };

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.surface },
  bar: {
    minHeight: 35,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: colours.surface,
  },
  back: { width: TOUCH_TARGET, height: TOUCH_TARGET, alignItems: 'center', justifyContent: 'center' },
  barEnd: { width: 24 },
  column: { padding: 20 },
  heading: { fontSize: 20, lineHeight: 26, color: '#000' },
  flexRow: { flexDirection: 'row', marginTop: 15 },
  flexRowList: { flexDirection: 'row' },
  bullet: line,
  text: { ...line, flex: 1 },
});
