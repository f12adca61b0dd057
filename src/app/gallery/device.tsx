import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { showAlert } from '@/platform/device/alert';
import { share } from '@/platform/device/share';
import { Button } from '@/ui/Button';
import { DatePicker } from '@/ui/form/DatePicker';
import { RefreshControl } from '@/ui/gestures/RefreshControl';
import { Text } from '@/ui/Text';
import { spacing } from '@/ui/theme';
import { WebView } from '@/ui/webView/WebView';
import type { GalleryGroup } from './entry';

function AlertEntry() {
  const [answer, setAnswer] = useState('Leave');
  const ask = () =>
    showAlert({
      title: 'Payment incomplete',
      message: 'Are you sure you want to abandon payment?',
      buttons: [
        { text: 'Continue with payment', style: 'cancel', onPress: () => setAnswer('Continued') },
        { text: 'Abandon', style: 'destructive', onPress: () => setAnswer('Abandoned') },
      ],
    });
  return <Button look="outlined" text={answer} onPress={ask} />;
}

function ShareEntry() {
  const [result, setResult] = useState('Share');
  const onPress = () => void share({ title: 'Kettle', message: 'Look at this kettle' }).then(setResult);
  return <Button look="outlined" text={result} onPress={onPress} />;
}

function DateEntry() {
  const [date, setDate] = useState(new Date(1990, 0, 31));
  const [isOpen, setOpen] = useState(false);
  const choose = (chosen: Date) => {
    setDate(chosen);
    setOpen(false);
  };
  return (
    <>
      <Button look="outlined" text={date.toDateString()} onPress={() => setOpen(true)} />
      {isOpen && (
        <DatePicker
          title="Date of Birth"
          value={date}
          maximumDate={new Date()}
          onChoose={choose}
          onDismiss={() => setOpen(false)}
        />
      )}
    </>
  );
}

function RefreshEntry() {
  const [refreshing, setRefreshing] = useState(false);
  const [times, setTimes] = useState(0);
  const refresh = () => {
    setRefreshing(true);
    setTimeout(() => {
      setRefreshing(false);
      setTimes((before) => before + 1);
    }, 1000);
  };
  return (
    <ScrollView style={{ height: 200 }} refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refresh} />}>
      <Text style={{ padding: spacing.l }}>{`Refreshed ${times} times`}</Text>
      <View style={{ height: 300 }} />
    </ScrollView>
  );
}

function UnreachableEntry() {
  return (
    <View style={{ height: 200 }}>
      <WebView uri="https://unreachable.invalid/" title="A page that can't be reached" />
    </View>
  );
}

export const device: GalleryGroup = {
  title: 'Phone and browser',
  entries: {
    Alert: AlertEntry,
    'Share sheet': ShareEntry,
    'Date picker': DateEntry,
    'Pull to refresh': RefreshEntry,
    'Web page: unreachable': UnreachableEntry,
  },
};
