import { Pressable, type PressableProps } from 'react-native';
import { linkKeys } from './pressKeys';

/**
 * What leads to another page, by touch or by Enter. Without `onPress` it only shows what it holds. Inside running text
 * a link is a `Text` with that role.
 */
export function Link(props: PressableProps) {
  if (!props.onPress) return <Pressable disabled role="group" {...props} />;
  return <Pressable {...props} {...linkKeys} role="link" />;
}
