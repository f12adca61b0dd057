import { SheetTextInput } from '@/ui/form/SheetTextInput';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/ui/Button';
import { IconButton } from '@/ui/IconButton';
import { Icons } from '@/ui/icons/Icons';
import { faceOf, Text } from '@/ui/Text';
import { colours } from '@/ui/theme';

const LONGEST_NAME = 30;

interface WishlistItemProps {
  wishlistName: string;
  /** Dims the row, which can still be pressed. */
  disabled?: boolean;
  onPress: () => void;
}

export function WishlistItem({ wishlistName, disabled = false, onPress }: WishlistItemProps) {
  return (
    <Pressable
      onPress={onPress}
      role="button"
      aria-label={wishlistName}
      style={({ pressed }) => [styles.row, (disabled || pressed) && styles.dimmed]}
    >
      <Text numberOfLines={1} style={styles.name}>
        {wishlistName}
      </Text>
    </Pressable>
  );
}

interface WishlistEditItemProps {
  wishlistName: string;
  /** The name is being typed. */
  editing?: boolean;
  disabled?: boolean;
  onEditName?: () => void;
  onDelete?: () => void;
  onRename?: (name: string) => void;
}

export function WishlistEditItem({
  wishlistName,
  editing = false,
  disabled = false,
  onEditName,
  onDelete,
  onRename,
}: WishlistEditItemProps) {
  const [typed, setTyped] = useState(wishlistName);
  if (editing) {
    const save = () => onRename?.(typed);
    return (
      <View style={styles.row}>
        <SheetTextInput
          autoFocus
          value={typed}
          onChangeText={setTyped}
          onSubmitEditing={save}
          maxLength={LONGEST_NAME}
          aria-label="Name of the list"
          allowFontScaling={false}
          style={styles.input}
        />
        <Button text="Save" onPress={save} style={styles.save} textStyle={styles.saveText} />
      </View>
    );
  }
  return (
    <View style={[styles.row, disabled && styles.dimmed]}>
      <Text numberOfLines={1} style={styles.name}>
        {wishlistName}
      </Text>
      <IconButton
        icon={<Icons.Edit width={18} height={18} />}
        onPress={disabled ? undefined : onEditName}
        accessibilityLabel={`Rename ${wishlistName}`}
      />
      <IconButton
        icon={<Icons.Delete width={18} height={18} />}
        onPress={disabled ? undefined : onDelete}
        accessibilityLabel={`Delete ${wishlistName}`}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    width: '100%',
    height: 70,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 20,
    borderTopWidth: 1,
    borderTopColor: colours.border,
  },
  dimmed: { opacity: 0.4 },
  name: { flex: 1, fontSize: 16, lineHeight: 22, color: colours.text },
  input: {
    flex: 1,
    minWidth: 0,
    height: 44,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: '#F6F7F8',
    fontFamily: faceOf(),
    fontSize: 16,
    color: colours.text,
  },
  save: { height: 40, minHeight: 40, paddingHorizontal: 20, borderRadius: 20 },
  saveText: { fontSize: 14 },
});
