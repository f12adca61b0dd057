/*
 * Renders the app's name in bold inside a plain view.
 */
import { View } from 'react-native';
import { Text } from '@/ui/Text';

export function App() {
  return (
    <View>
      <Text weight="700">Telvo</Text>
    </View>
  );
}
