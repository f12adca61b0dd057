import type { ImageStyle, StyleProp } from 'react-native';
import { IMAGES } from '@/platform/images';
import { useFlag } from '@/platform/useFlag';
import { DefaultImage } from '@/ui/DefaultImage';

interface OrderImageProps {
  url?: string;
  style?: StyleProp<ImageStyle>;
  /** The line is a TV-licence fee. */
  showTVLicenseImage?: boolean;
}

export function OrderImage({ url, style, showTVLicenseImage = false }: OrderImageProps) {
  const isLicence = useFlag('isNewTvLicenseEnabled') && showTVLicenseImage;
  const source = isLicence ? IMAGES.LINK_TV_LICENCE.TVLicenseImage : { uri: url };
  return <DefaultImage source={source} contentFit="contain" style={style} />;
}
