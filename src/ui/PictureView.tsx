import { Image } from 'expo-image';
import type { Ref } from 'react';
import type { PictureViewProps } from './pictureViewProps';

/** One picture, as it is named. Screens use `DefaultImage`, which knows what to show in place of a broken one. */
export function PictureView({ source, fullSize, alt, onLoad, ref, ...rest }: PictureViewProps) {
  return (
    <Image
      {...rest}
      ref={ref as Ref<Image>}
      source={source}
      // Without a key, a row that a list uses again shows its last picture until the next one comes.
      recyclingKey={typeof source === 'number' ? String(source) : source.uri}
      allowDownscaling={!fullSize}
      accessible={Boolean(alt)}
      alt={alt}
      onLoad={onLoad && ((event) => onLoad(event.source))}
    />
  );
}
