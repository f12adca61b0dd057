import { NavigationContainer } from '@react-navigation/native';
import { act, render } from '@testing-library/react-native';
import { createNavigator } from './createNavigator';
import { goBack, navigationRef, type PageProps } from '@/navigation/navigation';
import { closePages, useGoBack } from '@/navigation/pageSteps';

const Stack = createNavigator();
const Plain = () => null;
let handle: (navigation: PageProps<'SignIn'>['navigation']) => boolean;

function Steps({ navigation }: PageProps<'SignIn'>) {
  useGoBack(navigation, () => handle(navigation));
  return null;
}

const stack = () => navigationRef.getState()!.routes.map(({ name }) => name);

test('a page with steps is asked before a step back closes it, and can close others with it', () => {
  render(
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="Home" component={Plain} />
        <Stack.Screen name="Profile" component={Plain} />
        <Stack.Screen name="SignIn" component={Steps} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  act(() => navigationRef.navigate('Profile', {}));
  act(() => navigationRef.navigate('SignIn', {}));
  handle = () => true;
  act(() => goBack());
  expect(stack()).toEqual(['Home', 'Profile', 'SignIn']);
  handle = (navigation) => {
    closePages(navigation, 2);
    return true;
  };
  act(() => goBack());
  expect(stack()).toEqual(['Home']);
});
