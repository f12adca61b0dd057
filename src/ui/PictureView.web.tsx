import { type CSSProperties, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import type { PictureViewProps } from './pictureViewProps';

/** The browser's own element: that of expo-image draws again and again for each picture, which a long list feels. */
export function PictureView({ source, style, contentFit = 'cover', alt = '', onLoad, onError, ref }: PictureViewProps) {
  const frame = useRef<View>(null);
  useImperativeHandle(ref, () => ({ getAnimatableRef: () => frame.current }), []);
  const address = typeof source === 'number' ? undefined : source.uri;
  return (
    <View ref={frame} style={style}>
      <img
        // Without a key, a row that a list uses again shows its last picture until the next one comes.
        key={address}
        loading="lazy"
        // A browser that lets a mouse drag pictures away takes the drag from rows that are swiped.
        draggable={false}
        src={address}
        alt={alt}
        style={{ ...FILL, objectFit: contentFit }}
        onLoad={onLoad && (({ currentTarget: own }) => onLoad({ width: own.naturalWidth, height: own.naturalHeight }))}
        onError={onError}
      />
    </View>
  );
}

const FILL: CSSProperties = { position: 'absolute', width: '100%', height: '100%', borderRadius: 'inherit' };
