import { render, screen } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { WebView as ToolkitWebView } from 'react-native-webview';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { WebView } from './WebView';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

test.each([
  ['https://bank.example/secure', true, { loads: true, leaves: false }],
  ['about:srcdoc', true, { loads: true, leaves: false }],
  ['bankapp://approve?id=1', true, { loads: false, leaves: true }],
  ['bankapp://approve?id=1', false, { loads: false, leaves: false }],
  ['file:///data/messages.db', true, { loads: false, leaves: false }],
])('%s, allowed by the page: %s', (url, isAllowed, expected) => {
  const open = jest.spyOn(Linking, 'openURL').mockClear().mockResolvedValue(true);
  render(<WebView uri="https://pay.example" title="Payment" shouldLoad={() => isAllowed} />);
  const loads = screen.UNSAFE_getByType(ToolkitWebView).props.onShouldStartLoadWithRequest({ url });
  expect({ loads, leaves: open.mock.calls.length > 0 }).toEqual(expected);
});

test.each([
  ['https://bank.example/terms', true, true],
  ['https://bank.example/terms', false, false],
  ['file:///data/messages.db', true, false],
])('on Android a new window for %s, allowed by the page: %s, leaves the app: %s', (targetUrl, isAllowed, leaves) => {
  const open = jest.spyOn(Linking, 'openURL').mockClear().mockResolvedValue(true);
  const platform = jest.replaceProperty(deviceInfo, 'platform', 'android');
  render(<WebView uri="https://pay.example" title="Payment" shouldLoad={() => isAllowed} />);
  screen.UNSAFE_getByType(ToolkitWebView).props.onOpenWindow({ nativeEvent: { targetUrl } });
  platform.restore();
  expect(open.mock.calls).toEqual(leaves ? [[targetUrl]] : []);
});
