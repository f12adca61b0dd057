import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { showAlert } from '@/platform/device/alert';
import { DefaultImage } from '@/ui/DefaultImage';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';

const MOST_PHOTOS = 3;
const PHOTO_BLUE = '#2F80ED';

interface ReturnPhotosProps {
  images: string[];
  /** The photo that is on its way. */
  upload?: string;
  disabled: boolean;
  onAdd: () => void;
  onRemove: (address: string) => void;
}

export function ReturnPhotos({ images, upload, disabled, onAdd, onRemove }: ReturnPhotosProps) {
  const count = images.length + (upload ? 1 : 0);
  const askToRemove = (address: string) =>
    showAlert({
      title: 'Delete image?',
      message: 'Do you want to remove this image?',
      buttons: [
        { text: 'Yes', style: 'destructive', onPress: () => onRemove(address) },
        { text: 'Cancel', style: 'cancel' },
      ],
    });
  return (
    <View style={styles.section}>
      <Text weight="700" role="heading" style={styles.title}>
        {`Upload Image${count > 1 ? 's' : ''} (Mandatory)`}
      </Text>
      <View style={styles.row}>
        {upload !== undefined && (
          <View style={[styles.tile, styles.centred]}>
            <DefaultImage source={{ uri: upload }} contentFit="cover" style={[styles.tile, styles.pale]} />
            <ActivityIndicator aria-label="Uploading image" color={PHOTO_BLUE} style={StyleSheet.absoluteFill} />
          </View>
        )}
        {images.map((address, index) => (
          <Pressable
            key={address}
            role="button"
            aria-label={`Remove image ${index + 1}`}
            disabled={disabled}
            onPress={() => askToRemove(address)}
          >
            <DefaultImage source={{ uri: address }} contentFit="cover" style={styles.tile} />
          </Pressable>
        ))}
        {count < MOST_PHOTOS && (
          <Pressable
            role="button"
            aria-label="Add image"
            disabled={disabled}
            onPress={onAdd}
            style={[styles.tile, styles.centred]}
          >
            <Icons.MathPlus width={25} height={25} color={PHOTO_BLUE} />
          </Pressable>
        )}
      </View>
      <Text style={styles.note}>File Maximum 3 | File size: 30MB | File type: PDF, PNG, JPEG</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: spacing.s },
  title: { fontSize: textSizes.body, color: colours.text },
  row: { flexDirection: 'row', gap: 10 },
  tile: { width: 58, height: 58, borderRadius: radii.m, backgroundColor: '#E5F1FF' },
  centred: { alignItems: 'center', justifyContent: 'center' },
  pale: { opacity: 0.3 },
  note: { fontSize: textSizes.caption, color: colours.textMuted },
});
