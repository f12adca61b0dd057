import { registerRootComponent } from 'expo';
import { Image, Text, View } from 'react-native';

/** The least that shows a picture and a price: what any app of this kind pays before it does anything. */
function Bare() {
  return (
    <View>
      <Image source={{ uri: '/medias/categories/KAA/round-124.webp' }} style={{ width: 124, height: 124 }} />
      <Text>R10.00</Text>
    </View>
  );
}

registerRootComponent(Bare);
