import type { ComponentType } from 'react';
import { type ImageProps, Pressable, StyleSheet, View } from 'react-native';
import { choosePhoto, takePhoto } from '@/platform/device/photos';
import { fileNameOf, type PickedImage } from '@/platform/device/pictureRecords';
import ImageComponents from '@/platform/images';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import { Heading } from './formWidgets';
import { styles as shared } from './styles';

const { Camera, Folder, Image: FilePicture } = ImageComponents.LinkTVLicence;
const NO_CAMERA = 'Telvo needs permission to use your camera. Would you like to allow this in your settings?';

interface TVLicenceImagePickerProps {
  selectedImage?: PickedImage;
  onPhotoTaken: (image: PickedImage) => void;
  onPhotoSelected: (image: PickedImage) => void;
}

/** The photo of the identity document. Its captions are advice: neither size nor type is checked. */
export function TVLicenceImagePicker({ selectedImage, onPhotoTaken, onPhotoSelected }: TVLicenceImagePickerProps) {
  return (
    <>
      <Heading>Please take a photo or upload a copy of your ID</Heading>
      <View style={styles.row}>
        <Source
          name="Take a photo"
          Picture={Camera}
          caption="Max file size: 4MB"
          onPress={() => void takePhoto(NO_CAMERA).then((image) => image && onPhotoTaken(image))}
        />
        <Source
          name="Upload a copy"
          Picture={Folder}
          caption="File type: PDF, PNG, JPEG"
          onPress={() => void choosePhoto().then((image) => image && onPhotoSelected(image))}
        />
      </View>
      {selectedImage && (
        <View style={[styles.row, styles.file]}>
          <FilePicture resizeMode="contain" style={styles.picture} />
          <View style={styles.column}>
            <Text numberOfLines={1} ellipsizeMode="head" style={shared.description}>
              {fileNameOf(selectedImage)}
            </Text>
            <View style={styles.done} />
          </View>
        </View>
      )}
    </>
  );
}

interface SourceProps {
  name: string;
  Picture: ComponentType<Omit<ImageProps, 'source'>>;
  caption: string;
  onPress: () => void;
}

function Source({ name, Picture, caption, onPress }: SourceProps) {
  return (
    <View style={styles.column}>
      <Pressable role="button" aria-label={name} onPress={onPress} style={styles.button}>
        <Picture resizeMode="contain" style={styles.picture} />
      </Pressable>
      <Text style={styles.caption}>{caption}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.m },
  column: { flex: 1, minWidth: 0, gap: spacing.s },
  button: {
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderStyle: 'dotted',
    borderColor: colours.link,
    borderRadius: radii.m,
  },
  picture: { width: 32, height: 32 },
  caption: { fontSize: textSizes.small, textAlign: 'center', color: colours.textMuted },
  file: { alignItems: 'center' },
  done: { height: 10, borderRadius: radii.round, backgroundColor: colours.selected },
});
