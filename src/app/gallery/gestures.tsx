import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureCard, GestureNotification, Paginator, SectionedPager, Text } from './kit';
import { Button } from '@/ui/Button';
import { dialogPopupService } from '@/ui/dialog/dialogPopupService';
import { Draggable } from '@/ui/gestures/Draggable';
import type { SectionedPagerChildProps } from '@/ui/SectionedPager';
import { colours } from '@/ui/theme';
import type { GalleryGroup } from './entry';

function Notice() {
  const [isShown, setShown] = useState(true);
  if (!isShown) return <Button look="outlined" text="Show notice" onPress={() => setShown(true)} />;
  return (
    <GestureNotification onDismiss={() => setShown(false)}>
      <View style={styles.notice}>
        <Text weight="700">Your last order is not paid yet</Text>
        <Text>Push this up and away.</Text>
      </View>
    </GestureNotification>
  );
}

function Rows() {
  const [rows, setRows] = useState(['Rooibos tea', 'Baked beans']);
  const [reset, setReset] = useState(false);
  const ask = (row: string) =>
    dialogPopupService.showDialog({
      title: `Remove ${row}?`,
      message: 'It leaves your trolley.',
      primaryText: 'Yes',
      primaryAction: () => setRows((kept) => kept.filter((each) => each !== row)),
      secondaryText: 'No',
      secondaryAction: () => setReset(true),
      onClose: () => setReset(true),
    });
  return rows.map((row) => (
    <GestureCard
      key={row}
      primaryActionText="Remove"
      onPrimaryGesture={() => ask(row)}
      resetSwipe={reset}
      setResetSwipe={() => setReset(false)}
    >
      <View style={styles.row}>
        <Text>{row}</Text>
      </View>
    </GestureCard>
  ));
}

const section = (words: string) =>
  function Section({ forward, backward, index, length }: SectionedPagerChildProps) {
    return (
      <View style={styles.section}>
        <Text weight="700">{words}</Text>
        {index < length - 1 && <Button text="Next" onPress={forward} />}
        {index > 0 && <Button look="outlined" text="Back" onPress={backward} />}
      </View>
    );
  };

const SECTIONS = [section('Welcome'), section('Where are you?'), section('Shall we tell you of offers?')];

function Dots() {
  const [selected, setSelected] = useState(1);
  return (
    <View style={styles.dots}>
      <Paginator count={5} selected={selected} gap={6} />
      <Button look="text" text="Next dot" onPress={() => setSelected((selected + 1) % 5)} />
    </View>
  );
}

export const gestures: GalleryGroup = {
  title: 'Gestures',
  entries: {
    GestureNotification: Notice,
    'GestureCard: swipe to the left': Rows,
    'SectionedPager: swipes go both ways': () => (
      <View style={styles.pager}>
        <SectionedPager paginator swipeDirection="BOTH" fixedHeight>
          {SECTIONS}
        </SectionedPager>
      </View>
    ),
    Paginator: Dots,
    'Draggable: goes back; only sideways; within limits': () => (
      <View style={styles.field}>
        <Draggable x={10} y={12} isCircle renderColor={colours.link} renderText="+" />
        <Draggable x={90} y={12} minY={12} maxY={12} renderColor={colours.selected} renderText="↔" />
        <Draggable
          x={200}
          y={12}
          minX={160}
          maxX={340}
          minY={4}
          maxY={64}
          renderColor={colours.error}
          renderText="+"
          debug
        />
      </View>
    ),
  },
};

const styles = StyleSheet.create({
  notice: { padding: 16, gap: 4, borderRadius: 8, backgroundColor: colours.primary },
  row: { height: 56, justifyContent: 'center', paddingHorizontal: 12, backgroundColor: '#F2F2F3', borderRadius: 6 },
  pager: { height: 200 },
  section: { gap: 12, padding: 12 },
  field: { height: 68, overflow: 'hidden' },
  dots: { flexDirection: 'row', alignItems: 'center', gap: 24 },
});
