import { createRef, PureComponent } from 'react';
import { type ImageSourcePropType, PixelRatio, StyleSheet } from 'react-native';
import { isNullish } from '@/platform/emptiness';
import { IMAGES } from '@/platform/images';
import { pictureFor } from './pictureAddress';
import { PictureView } from './PictureView';
import type { MovablePicture, PictureViewProps } from './pictureViewProps';

/** A packaged picture, or one of the web. */
export type Picture = ImageSourcePropType | { uri?: string | null } | null;

export interface DefaultImageProps extends Omit<PictureViewProps, 'source' | 'onError' | 'ref'> {
  source?: Picture;
  /** In place of a picture that is missing or fails to load. */
  fallbackImage?: Picture;
}

interface State {
  src: Picture;
  /** What `src` was chosen for. Callers write `{ uri }` anew each time they draw, so this is the address alone. */
  old?: ReturnType<typeof keyOf>;
  /** Its host does not have it in the size of the style: its own address is used. */
  hasOneSize?: boolean;
}

/** More dots than this nobody sees, but everybody pays for. */
const MOST_DOTS = 2;

/** A packaged picture's number or a web address; null for a picture without one. */
const keyOf = (picture: Picture | undefined) =>
  typeof picture === 'number' ? picture : (picture && 'uri' in picture && picture.uri) || null;

const isUsable = (picture: Picture | undefined): picture is Exclude<Picture, null> => !isNullish(keyOf(picture));

/** A picture that is never an empty frame: the caller's fallback takes its place, and then the app's own. */
export class DefaultImage extends PureComponent<DefaultImageProps, State> {
  state: State = { src: IMAGES.TELVO_DEFAULT };

  private readonly image = createRef<MovablePicture>();

  static getDerivedStateFromProps({ source, fallbackImage }: DefaultImageProps, { old }: State): State | null {
    const asked = keyOf(source);
    if (asked === old) return null;
    return { src: [source, fallbackImage].find(isUsable) ?? IMAGES.TELVO_DEFAULT, old: asked, hasOneSize: false };
  }

  /** Lets the animation toolkit move the picture itself. */
  getAnimatableRef = () => this.image.current?.getAnimatableRef();

  private readonly fail = () => {
    const { fallbackImage } = this.props;
    if (keyOf(this.shown()) !== keyOf(this.state.src)) return this.setState({ hasOneSize: true });
    // The end of the chain: in a browser without a connection it fails too.
    if (this.state.src === IMAGES.TELVO_DEFAULT) return;
    const isNext = isUsable(fallbackImage) && keyOf(fallbackImage) !== keyOf(this.state.src);
    this.setState({ src: isNext ? fallbackImage : IMAGES.TELVO_DEFAULT, hasOneSize: false });
  };

  private shown(): PictureViewProps['source'] {
    const { style, fullSize } = this.props;
    const { src, hasOneSize } = this.state;
    const address = keyOf(src);
    if (typeof address !== 'string' || fullSize || hasOneSize) return src as PictureViewProps['source'];
    const { width, height = width } = StyleSheet.flatten(style) ?? {};
    const dots = Math.min(PixelRatio.get(), MOST_DOTS);
    const uri = pictureFor(address, Number(width ?? height) * dots, Number(height) * dots);
    return uri === address ? (src as PictureViewProps['source']) : { uri };
  }

  render() {
    const { source, fallbackImage, ...rest } = this.props;
    return <PictureView {...rest} ref={this.image} source={this.shown()} onError={this.fail} />;
  }
}
