import { type ImageSourcePropType, Pressable, StyleSheet, View } from 'react-native';
import { DefaultImage } from '@/ui/DefaultImage';
import { Text } from '@/ui/Text';
import { colours } from '@/ui/theme';

interface CategoryProps {
  onPressed?: (link: string) => void;
  link?: string;
  /** A web address. */
  image?: string;
  fallbackImage?: ImageSourcePropType | '';
  title?: string;
  isActive?: boolean;
  circularBorder?: boolean;
  hideTitle?: boolean;
  textColor?: string;
}

/** One category as a picture with its name. */
export function Category({
  onPressed,
  link = '',
  image = '',
  fallbackImage = '',
  title = '',
  isActive = false,
  circularBorder = false,
  hideTitle = false,
  textColor = colours.text,
}: CategoryProps) {
  return (
    <Pressable
      role={onPressed && 'button'}
      aria-label={title}
      aria-pressed={onPressed && isActive}
      disabled={!onPressed}
      onPress={() => onPressed?.(link)}
      style={({ pressed }) => [styles.tile, isActive && styles.activeTile, pressed && styles.pressed]}
    >
      <View style={[styles.frame, (isActive || circularBorder) && styles.round, isActive && styles.activeFrame]}>
        <DefaultImage
          source={{ uri: image }}
          fallbackImage={fallbackImage || undefined}
          style={isActive ? styles.activePicture : styles.picture}
          contentFit="cover"
        />
      </View>
      {!hideTitle && (
        <Text weight="700" numberOfLines={2} style={[styles.title, { color: textColor }]}>
          {title}
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: { width: 62, alignItems: 'center' },
  activeTile: { width: 70 },
  pressed: { opacity: 0.6 },
  frame: { overflow: 'hidden' },
  round: { borderRadius: 35 },
  activeFrame: { borderWidth: 3, borderColor: colours.selected },
  picture: { width: 62, height: 62 },
  activePicture: { width: 64, height: 64 },
  title: { width: '100%', marginTop: 4, fontSize: 9, lineHeight: 12, textAlign: 'center' },
});
