import { NavigationContainer } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react-native';
import { useLayoutEffect } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';
import {
  canGoBack,
  goBack,
  navigateToCCP,
  navigateToExternalLink,
  navigateToHome,
  navigateToOrderDetails,
  navigateToSignIn,
  navigationRef,
  pushToCCP,
  replaceWithPLP,
} from '@/navigation/navigation';
import { Text } from '@/ui/Text';
import { createNavigator } from './createNavigator';
import type { ErrorDisplay } from './ErrorBoundary';

const Stack = createNavigator();

function Page({ route }: { route: { name: string } }) {
  return <Text>{`page ${route.name}`}</Text>;
}

function Failing(): never {
  throw new Error('cannot draw');
}

function show(errorScreen?: ErrorDisplay) {
  const onError = jest.fn();
  render(
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator
        screenOptions={{ headerShown: false, errorScreen }}
        screenListeners={{ error: ({ data, target }) => onError(data.tag, data.route.name, target) }}
      >
        {(['Home', 'CCP', 'PLP', 'OrderDetails', 'ExternalLink'] as const).map((name) => (
          <Stack.Screen key={name} name={name} component={Page} />
        ))}
        <Stack.Screen name="Product" component={Page} options={{ presentation: 'transparentModal' }} />
        <Stack.Screen name="SignIn" component={Failing} />
        <Stack.Screen name="FAQ" component={Page} options={{ headerShown: true, header: Failing }} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  return onError;
}

/** A page below another is on show, though not to a screen reader. */
function isOnShow(text: string) {
  let node: ReactTestInstance | null = screen.getByText(text, { includeHiddenElements: true });
  while (node && StyleSheet.flatten(node.props.style)?.opacity !== 0) node = node.parent;
  return node === null;
}

const stack = () => navigationRef.getState()!.routes.map(({ name }) => name);

test('nothing moves before the container stands', () => {
  navigateToHome();
  expect(canGoBack()).toBe(false);
});

test('navigate goes back to an open page, push opens another, replace takes the place of the top one', () => {
  show();
  act(() => navigateToCCP({ pageLabelOrId: 'a' }));
  act(() => navigateToCCP({ pageLabelOrId: 'b' }));
  expect(stack()).toEqual(['Home', 'CCP']);
  expect(navigationRef.getCurrentRoute()?.params).toEqual({ pageLabelOrId: 'b' });

  act(() => pushToCCP({ pageLabelOrId: 'b' }));
  act(() => navigateToExternalLink({ url: '' }));
  act(() => navigateToExternalLink({ url: 'https://shop.example' }));
  act(() => replaceWithPLP({ category: '1' }));
  expect(stack()).toEqual(['Home', 'CCP', 'CCP', 'PLP']);

  // Also for those who use the container's own handle.
  act(() => navigationRef.navigate('CCP', { pageLabelOrId: 'c' }));
  expect(stack()).toEqual(['Home', 'CCP', 'CCP']);

  act(() => navigateToOrderDetails({ code: '7', ga: { screen_name: 'mine' } }));
  expect(navigationRef.getCurrentRoute()?.params).toEqual({ code: '7', ga: { screen_name: 'Order Details: 7' } });
  act(() => navigateToHome());
  expect(stack()).toEqual(['Home']);
});

test('a page is hidden by the next one, unless that one is transparent', () => {
  show();
  act(() => navigationRef.navigate('Product', { productCode: '1' }));
  expect(isOnShow('page Home')).toBe(true);
  act(() => navigateToCCP());
  expect(isOnShow('page Product')).toBe(false);
});

describe('a page that fails', () => {
  beforeEach(() => jest.spyOn(console, 'error').mockImplementation());

  test('is reported once and leaves the rest of the app standing', () => {
    const onError = show();
    act(() => navigateToSignIn());
    expect(onError.mock.calls).toEqual([['screen_signin', 'SignIn', navigationRef.getCurrentRoute()?.key]]);
    expect(screen.getByText('Try again')).toBeVisible();
    act(() => goBack());
    expect(screen.getByText('page Home')).toBeVisible();
  });

  test('with its header, outside its own part, does not hold back the others', async () => {
    const onError = show();
    await act(async () => navigationRef.navigate('FAQ'));
    expect(onError.mock.calls).toEqual([['navigator', 'FAQ', undefined]]);
    act(() => goBack());
    expect(screen.getByText('page Home')).toBeVisible();
  });

  test('may fail again inside what is shown in its place', () => {
    const onError = show((info, content) => (
      <>
        {content}
        <Text>{`${info.tag}: ${info.error}`}</Text>
      </>
    ));
    act(() => navigateToSignIn());
    expect(screen.getByText('screen_signin: Error: cannot draw')).toBeVisible();
    expect(onError).toHaveBeenCalledTimes(1);
  });
});

test('a covered page lets the keyboard go before the next one can ask for it', () => {
  const steps: string[] = [];
  function Form() {
    useLayoutEffect(() => void steps.push('asked'), []);
    return null;
  }
  render(
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="Home" component={Page} />
        <Stack.Screen name="SignIn" component={Form} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  jest.spyOn(Keyboard, 'dismiss').mockImplementation(() => steps.push('dismissed'));
  act(() => navigateToSignIn());
  expect(steps).toEqual(['dismissed', 'asked']);
});
