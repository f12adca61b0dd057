import { Fragment, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { takePhoto } from '@/platform/device/photos';
import { Dropdown, type DropdownProps } from '@/ui/form/Dropdown';
import { QuantitySelector } from '@/ui/form/QuantitySelector';
import { Textarea } from '@/ui/form/Textarea';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, spacing, textSizes, TOUCH_TARGET } from '@/ui/theme';
import type { ReturnEntryView } from '../../returnRecords';
import type { OpenReturn } from './openReturn';
import { Chip, ReturnedProduct } from './ReturnedProduct';
import type { ReturnView } from './returnEditor';
import { ReturnPhotos } from './ReturnPhotos';
import { ReturnQuestion } from './ReturnQuestion';
import { ValidationMessage } from './ValidationMessage';

const NO_CAMERA = 'Telvo needs permission to access your camera. Would you like to allow this in your settings?';

interface EntryStepProps {
  open: OpenReturn;
  view: ReturnView;
  entry: ReturnEntryView;
}

/** How many of one product go back, and why. Its fields keep their own values: each entry needs a step of its own. */
export function EntryStep({ open, view, entry }: EntryStepProps) {
  const { returnReasons, returnResolutions, enableEdit, answer, upload } = view;
  const [firstNotes] = useState(() => open.notesOf(entry));
  const disabled = !enableEdit;

  const addImage = async () => {
    const picture = await takePhoto(NO_CAMERA, { allowsCropping: true, quality: 0.7 });
    if (picture) await open.addImage(entry, picture);
  };

  return (
    <>
      <View style={styles.row}>
        <ReturnedProduct
          product={entry}
          nameLines={2}
          above={entry.requirePackaging && <Chip text="Original packaging required on return." color={colours.link} />}
        />
        <Pressable
          role="button"
          aria-label="Remove item from return"
          disabled={disabled}
          onPress={() => void open.removeEntry(entry)}
          style={styles.remove}
        >
          <Icons.Delete width={24} height={24} color={colours.text} />
        </Pressable>
      </View>
      <Choice
        fullScreenDropdown
        label="Select reason for return"
        data={returnReasons}
        selected={entry.returnReason}
        disabled={disabled}
        onSelect={({ value }) => void open.chooseReason(entry, value)}
      />
      <View style={[styles.row, styles.quantity]}>
        <QuantitySelector
          min={0}
          max={entry.quantity}
          initialQuantity={entry.selectedQuantity}
          disabled={disabled}
          onChange={(quantity) => void open.changeQuantity(entry, quantity)}
        />
        {!open.isLogAReturnChangesEnabled && (
          <View style={styles.rest}>
            <Choice
              label="Resolve method"
              data={returnResolutions}
              selected={entry.returnResolution}
              disabled={disabled}
              onSelect={({ value }) => void open.chooseResolution(entry, value)}
            />
          </View>
        )}
      </View>
      {!!entry.invalidReasonMsg && <ValidationMessage msg={entry.invalidReasonMsg} />}
      {entry.validations.map((question) => {
        const { update, message, value, busy, error } = {
          ...question,
          ...(answer?.update === question.update && { value: answer.value, busy: true }),
        };
        return (
          <Fragment key={update}>
            <ReturnQuestion
              text={message}
              isTrue={value}
              busy={busy}
              disabled={disabled}
              onChange={(next) => void open.questionUpdate(entry, update, next)}
            />
            {!!error && <ValidationMessage msg={error} />}
          </Fragment>
        );
      })}
      {open.isLogAReturnChangesEnabled && (
        <View style={styles.row}>
          <Icons.BoxReturn width={16} height={16} />
          <Text style={[styles.rest, styles.assessment]}>Your return will be processed after we assess the item</Text>
        </View>
      )}
      <Textarea
        placeholder="Description"
        aria-label="Description"
        maxLength={600}
        defaultValue={firstNotes}
        readOnly={disabled}
        onChangeText={(notes) => open.typeNotes(entry, notes)}
        onBlur={() => void open.saveNotes(entry)}
      />
      {(entry.imagesRequired || entry.images.length > 0) && (
        <ReturnPhotos
          images={entry.images}
          upload={upload}
          disabled={disabled}
          onAdd={() => void addImage()}
          onRemove={(address) => void open.removeImage(entry, address)}
        />
      )}
    </>
  );
}

/** A select box keeps what was chosen in it. This one shows what the platform holds, as soon as it may be used again. */
function Choice({ selected, disabled, onSelect, ...box }: DropdownProps) {
  const [shown, setShown] = useState({ value: selected, count: 0 });
  if (!disabled && shown.value !== selected) setShown({ value: selected, count: shown.count + 1 });

  const choose: DropdownProps['onSelect'] = (item) => {
    setShown({ ...shown, value: item.value });
    onSelect?.(item);
  };
  return <Dropdown key={shown.count} {...box} selected={selected} disabled={disabled} onSelect={choose} />;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  remove: {
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    marginRight: -10,
    alignItems: 'center',
    justifyContent: 'center',
  },
  quantity: { minHeight: TOUCH_TARGET },
  rest: { flex: 1 },
  assessment: { fontSize: textSizes.small, color: colours.text },
});
