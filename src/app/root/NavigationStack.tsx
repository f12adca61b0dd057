import { eNavPages } from '@/app/services/routes';
import { useFontsLoaded } from '@/ui/fonts';
import { createNavigator } from '@/ui/shell/createNavigator';
import { UnbuiltPage } from '@/ui/shell/UnbuiltPage';
import { HomePage } from './HomePage';
import { UNBUILT } from './unbuiltRoutes';

const Stack = createNavigator();

export function NavigationStack() {
  const fontsLoaded = useFontsLoaded();
  if (!fontsLoaded) return null;
  return (
    <Stack.Navigator screenOptions={{ headerShown: false, contentStyle: { backgroundColor: '#fff' } }}>
      <Stack.Screen name={eNavPages.Home} component={HomePage} />
      {UNBUILT.map((name) => (
        <Stack.Screen key={name} name={name} component={UnbuiltPage} />
      ))}
    </Stack.Navigator>
  );
}
