import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  Checkbox,
  Dropdown,
  InfoView,
  InputView,
  KEYBOARDTYPE,
  QuantitySelector,
  SelectionView,
  Text,
  WarningView,
} from './kit';
import { RadioButton } from '@/ui/form/RadioButton';
import type { GalleryGroup } from './entry';

const REASONS = [
  { label: 'Damaged in delivery', value: 'DAMAGED' },
  { label: 'Not what I ordered', value: 'WRONG' },
  { label: 'Changed my mind', value: 'MIND' },
];

function Quantities() {
  const [settled, setSettled] = useState(1);
  return (
    <View style={styles.row}>
      <QuantitySelector
        min={1}
        max={4}
        initialQuantity={settled}
        debounceTimeout={700}
        debouncedOnChange={setSettled}
      />
      <QuantitySelector disabled initialQuantity={100} />
      <Text>{`In the trolley: ${settled}`}</Text>
    </View>
  );
}

function Radios() {
  const [chosen, setChosen] = useState('Home');
  return ['Home', 'Work'].map((name) => (
    <RadioButton key={name} active={name === chosen} onPress={() => setChosen(name)}>
      <Text>{name}</Text>
    </RadioButton>
  ));
}

function Choices() {
  const [chosen, setChosen] = useState('link');
  return (
    <View>
      <SelectionView text="Link my licence" id="link" iconSelected={chosen === 'link'} completion={setChosen} />
      <SelectionView text="Apply for a licence" id="apply" iconSelected={chosen === 'apply'} completion={setChosen} />
    </View>
  );
}

function Inputs() {
  const [number, setNumber] = useState('');
  return (
    <View style={styles.column}>
      <InputView
        title="Identity number"
        placeholder="13 digits"
        value={number}
        onChangeText={setNumber}
        keyboardType={KEYBOARDTYPE.numberPad}
      />
      <InputView title="Surname" value="" error="Please enter your surname" />
    </View>
  );
}

export const controls: GalleryGroup = {
  title: 'Form controls',
  entries: {
    'QuantitySelector: from 1 to 4, disabled': Quantities,
    'Dropdown: empty, chosen, disabled': () => (
      <View style={styles.column}>
        <Dropdown data={REASONS} label="Reason for return" />
        <Dropdown data={REASONS} selected="WRONG" accessibilityLabel="Second reason" fullScreenDropdown />
        <Dropdown data={REASONS} label="Not now" disabled />
      </View>
    ),
    Checkbox: () => (
      <View style={styles.column}>
        <Checkbox text="Send me offers" initialState />
        <Checkbox text="Send me messages" textWeight="700" />
      </View>
    ),
    RadioButton: Radios,
    SelectionView: Choices,
    InputView: Inputs,
    InfoView: () => <InfoView text="A TV licence is needed to buy a television set." />,
    WarningView: () => (
      <WarningView text="We could not find a licence for this number." buttonText="Apply for a licence" />
    ),
  },
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 16 },
  column: { gap: 12 },
});
