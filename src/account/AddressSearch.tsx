import debounce from 'debounce';
import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, Keyboard, Pressable, ScrollView, StyleSheet, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppSize } from '@/ui/appSize';
import { Icons } from '@/ui/icons/Icons';
import { Modal } from '@/ui/Modal';
import { faceOf, Text, type TextProps } from '@/ui/Text';
import { colours, radii } from '@/ui/theme';
import { GeoAddress, type PlacePrediction } from './mapsClient';

export interface AddressSearchProps {
  /** The details of the chosen place are on their way. */
  loading?: boolean;
  placeholder?: string;
  onPlaceSelected: (prediction: PlacePrediction) => void;
}

/** Opens the search for a place. What is done with the place, its host decides. */
export function AddressSearch({
  loading = false,
  placeholder = 'Search for address',
  onPlaceSelected,
}: AddressSearchProps) {
  const [open, setOpen] = useState(false);
  return (
    <View style={styles.place}>
      {open ? (
        <View style={styles.pill} />
      ) : (
        <Pressable
          onPress={() => setOpen(true)}
          role="button"
          aria-label={placeholder}
          aria-busy={loading}
          hitSlop={2}
          style={[styles.pill, styles.outlined]}
        >
          {loading ? <ActivityIndicator size="small" color={colours.text} /> : <Icons.Search width={20} height={20} />}
          <Text numberOfLines={1} ellipsizeMode="clip" style={styles.placeholder}>
            {placeholder}
          </Text>
        </Pressable>
      )}
      <AddressPlacesModal open={open} onRequestClose={() => setOpen(false)} onPlaceSelected={onPlaceSelected} />
    </View>
  );
}

interface AddressPlacesModalProps {
  open: boolean;
  onRequestClose: () => void;
  onPlaceSelected: (prediction: PlacePrediction) => void;
}

const KEYBOARD_AFTER_MS = 200;

/** Keeps what was searched while it is closed, so that a second look shows the same places. */
export function AddressPlacesModal({ open, onRequestClose, onPlaceSelected }: AddressPlacesModalProps) {
  const { width, height } = useAppSize();
  const { top } = useSafeAreaInsets();
  const [text, setText] = useState('');
  const [query, setQuery] = useState('');
  const [predictions, setPredictions] = useState<PlacePrediction[]>();
  const [search] = useState(() => debounce(setQuery));
  /** Until then a sheet below keeps the focus to itself. */
  const [isShown, setShown] = useState(false);
  const box = useRef<TextInput>(null);

  useEffect(() => () => search.clear(), [search]);

  useEffect(() => {
    if (!open) return undefined;
    const timer = setTimeout(() => box.current?.focus(), KEYBOARD_AFTER_MS);
    return () => clearTimeout(timer);
  }, [open, isShown]);

  useEffect(() => {
    if (query === '') return undefined;
    // Of searches that overlap, the last one counts.
    let isWanted = true;
    new GeoAddress().getPlaceAutoComplete({ input: query }).then(
      ({ data }) => isWanted && setPredictions(data.predictions),
      () => isWanted && setPredictions(undefined),
    );
    return () => {
      isWanted = false;
    };
  }, [query]);

  const close = () => {
    Keyboard.dismiss();
    onRequestClose();
  };
  return (
    <Modal
      aria-label="Address search"
      transparent
      animationType="fade"
      visible={open}
      onShow={() => setShown(true)}
      onDismiss={() => setShown(false)}
      onRequestClose={onRequestClose}
    >
      <View style={styles.window}>
        <Pressable
          onPress={close}
          role="button"
          aria-label="Close"
          style={[StyleSheet.absoluteFill, styles.backdrop]}
        />
        <View style={[styles.column, { width, maxHeight: height, paddingTop: top + 24 }]}>
          <View style={styles.box}>
            <Icons.Search width={20} height={20} />
            <TextInput
              ref={box}
              value={text}
              onChangeText={(typed) => {
                setText(typed);
                search(typed.trim());
              }}
              placeholder="Search for address"
              placeholderTextColor={colours.textMuted}
              aria-label="Search for address"
              autoCorrect={false}
              autoComplete="off"
              allowFontScaling={false}
              returnKeyType="search"
              style={styles.field}
            />
          </View>
          {predictions && predictions.length > 0 && (
            <ScrollView keyboardShouldPersistTaps="handled" style={styles.card} contentContainerStyle={styles.rows}>
              {predictions.map((prediction) => (
                <Pressable
                  key={prediction.place_id}
                  onPress={() => {
                    close();
                    onPlaceSelected(prediction);
                  }}
                  role="button"
                  aria-label={prediction.description}
                  hitSlop={8}
                  style={({ pressed }) => [styles.row, pressed && styles.pressed]}
                >
                  <Icons.Track width={20} height={20} />
                  <BoldedText
                    text={prediction.description}
                    match={prediction.matched_substrings}
                    boldStyle={styles.matched}
                    numberOfLines={2}
                    ellipsizeMode="tail"
                    style={styles.description}
                  />
                </Pressable>
              ))}
            </ScrollView>
          )}
        </View>
      </View>
    </Modal>
  );
}

interface BoldedTextProps extends Omit<TextProps, 'children'> {
  text: string;
  /** The pieces that are shown bold; all of the text when absent. */
  match?: PlacePrediction['matched_substrings'];
  boldStyle?: TextProps['style'];
}

export function BoldedText({ text, match, boldStyle, ...rest }: BoldedTextProps) {
  return (
    <Text {...rest}>
      {boldPieces(text, match).map(({ piece, isBold }, index) =>
        isBold ? (
          <BoldText key={index} style={boldStyle}>
            {piece}
          </BoldText>
        ) : (
          piece
        ),
      )}
    </Text>
  );
}

export function BoldText(props: TextProps) {
  return <Text weight="700" {...props} />;
}

/** The text cut where bold begins and ends. */
export function boldPieces(text: string, match: BoldedTextProps['match']): { piece: string; isBold: boolean }[] {
  const pieces: { piece: string; isBold: boolean }[] = [];
  for (let at = 0; at < text.length; at += 1) {
    const isBold = !match || match.some(({ offset, length }) => at >= offset && at < offset + length);
    const last = pieces.at(-1);
    if (last?.isBold === isBold) last.piece += text[at];
    else pieces.push({ piece: text[at] ?? '', isBold });
  }
  return pieces;
}

const styles = StyleSheet.create({
  place: { flex: 1, minWidth: 0 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 40,
    paddingHorizontal: 14,
    borderRadius: radii.round,
  },
  outlined: { borderWidth: 1, borderColor: '#333' },
  placeholder: { flex: 1, fontSize: 14, color: '#5F6368' },
  window: { flex: 1, alignItems: 'center' },
  backdrop: { backgroundColor: 'rgba(17, 17, 17, 0.8)' },
  column: { flexShrink: 1, paddingHorizontal: 20, paddingBottom: 24, gap: 12, pointerEvents: 'box-none' },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 48,
    paddingHorizontal: 16,
    borderRadius: radii.round,
    backgroundColor: colours.surface,
  },
  field: {
    flex: 1,
    minWidth: 0,
    height: 48,
    fontFamily: faceOf(),
    fontSize: 16,
    color: colours.text,
    // The only thing there that can be typed in.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  card: { flexGrow: 0, flexShrink: 1, borderRadius: radii.l, backgroundColor: colours.surface },
  rows: { gap: 20, padding: 20 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 28 },
  pressed: { opacity: 0.5 },
  description: { flex: 1, fontSize: 15, lineHeight: 20, color: '#6B7075' },
  matched: { color: colours.text },
});
