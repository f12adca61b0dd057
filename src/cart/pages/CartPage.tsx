import { StyleSheet, View } from 'react-native';
import type { PageProps } from '@/navigation/navigation';
import { Cart } from './Cart';

export default function CartPage({ navigation }: PageProps<'CartPage'>) {
  return (
    <View style={styles.page}>
      <Cart navigation={navigation} embedded={false} />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
