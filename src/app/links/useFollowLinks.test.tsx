import { NavigationContainer } from '@react-navigation/native';
import { act, render } from '@testing-library/react-native';
import { drawerStackService } from '@/navigation/drawerStack';
import { goBack, navigate, navigationRef } from '@/navigation/navigation';
import { eNavPages } from '@/navigation/routes';
import { authInstance } from '@/platform/api/clients';
import { createNavigator } from '@/ui/shell/createNavigator';
import type { DeepLinkRoute } from './deepLinkRoutes';
import { useFollowLinks } from './useFollowLinks';

const Stack = createNavigator();
const Page = () => null;
const isUser = jest.spyOn(authInstance, 'isUser', 'get');

function App({ link, canOpen = true }: { link?: DeepLinkRoute; canOpen?: boolean }) {
  const followAfterSignIn = useFollowLinks(link, canOpen);
  return (
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator screenOptions={{ headerShown: false }} screenListeners={{ focus: followAfterSignIn }}>
        {(['Home', 'PLP', 'OrderList', 'SignIn', 'Register'] as const).map((name) => (
          <Stack.Screen key={name} name={name} component={Page} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>
  );
}

const stack = () => navigationRef.getRootState()!.routes.map(({ name }) => name);
const search = (): DeepLinkRoute => ({
  transform: { type: 'home', params: { openHome: true } },
  route: { name: eNavPages.PLP },
  navigationOption: 'push',
});
const orders = (): DeepLinkRoute => ({ ...search(), route: { name: eNavPages.OrderList }, guarded: true });

beforeEach(() => isUser.mockReturnValue(false));

test('a link waits until the app opens pages, then opens once; the same one again opens again', () => {
  const link = search();
  const app = render(<App canOpen={false} />);
  const draw = (props: Parameters<typeof App>[0]) => act(() => app.rerender(<App {...props} />));
  draw({ link, canOpen: false });
  expect(stack()).toEqual(['Home']);
  for (const canOpen of [true, false, true]) draw({ link, canOpen });
  expect(stack()).toEqual(['Home', 'PLP']);
  draw({ link: search() });
  expect(stack()).toEqual(['Home', 'PLP', 'PLP']);
});

test('a guest signs in first, and gets there when the last page of it has closed', () => {
  const link = orders();
  const app = render(<App />);
  drawerStackService.openDrawer('Filters');
  act(() => app.rerender(<App link={link} />));
  expect(stack()).toEqual(['Home', 'SignIn']);
  expect(drawerStackService.getIndex()).toBe(-1);
  act(() => navigationRef.navigate('Register'));
  isUser.mockReturnValue(true);
  act(() => goBack());
  expect(stack()).toEqual(['Home', 'SignIn']);
  act(() => goBack());
  expect(stack()).toEqual(['Home', 'OrderList']);
  act(() => goBack());
  expect(stack()).toEqual(['Home']);
});

test('who backs out of signing in does not get there later', () => {
  const app = render(<App />);
  act(() => app.rerender(<App link={orders()} />));
  act(() => goBack());
  isUser.mockReturnValue(true);
  act(() => navigate('PLP'));
  expect(stack()).toEqual(['Home', 'PLP']);
});
