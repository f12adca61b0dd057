import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { colours } from '@/ui/theme';
import { InputView } from './kit';
import { Button } from '@/ui/Button';
import { TeachingTip, type TeachingTipProps } from '@/ui/TeachingTip';
import type { GalleryGroup } from './entry';

const toggles = (text: string, tip: TeachingTipProps) =>
  function Toggles() {
    const [show, setShow] = useState(!tip.hasClose);
    return (
      <View style={tip.showAbove ? styles.above : styles.below}>
        <TeachingTip {...tip} show={show} hasClose={show && tip.hasClose} closeClick={() => setShow(false)}>
          {tip.showAbove ? (
            <InputView title="" accessibilityLabel="Identity number" />
          ) : (
            <Button look="outlined" text={text} onPress={() => setShow(!show)} />
          )}
        </TeachingTip>
      </View>
    );
  };

export const tips: GalleryGroup = {
  title: 'Teaching tips',
  entries: {
    'TeachingTip: below': toggles('Explain', { text: 'Choose where we deliver to', offset: -2 }),
    'TeachingTip: above a field': toggles('', { text: 'Is this your ID number?', showAbove: true, offset: 92 }),
    'TeachingTip: dark, can be closed': toggles('Fees', {
      text: 'This fee pays for the delivery of large goods to your door.',
      bgColor: '#333333',
      textColor: colours.surface,
      arrowAlignSelf: 'center',
      hasClose: true,
      offset: -2,
    }),
  },
};

const styles = StyleSheet.create({ above: { paddingTop: 50 }, below: { paddingBottom: 90, zIndex: 1 } });
