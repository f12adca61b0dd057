import { registerRootComponent } from 'expo';
import { lazy } from 'react';
import { Image, Text, View } from 'react-native';
import type { BareListProps } from './List';

declare global {
  /** Put into the page by the bench, when it wants the list. */
  var bareList: BareListProps | undefined;
}

const List = lazy(() => import('./List'));

/** The least that shows a picture and a price: what any app of this kind pays before it does anything. */
function Bare() {
  if (globalThis.bareList) return <List {...globalThis.bareList} />;
  return (
    <View>
      <Image source={{ uri: '/medias/categories/KAA/round-124.webp' }} style={{ width: 124, height: 124 }} />
      <Text>R10.00</Text>
    </View>
  );
}

registerRootComponent(Bare);
