import { AlertService, AlertType, type HideAlert, type ShowAlert } from './alerts';

let alerts: AlertService;
let show: ShowAlert;
let hide: HideAlert;
const shown = () => alerts.alert$.getValue()?.message;

beforeEach(() => {
  jest.useFakeTimers();
  alerts = new AlertService();
  alerts.register((...operations) => ([show, hide] = operations));
  alerts.start();
});
afterEach(() => jest.useRealTimers());

test('each alert has a hide of its own, which showing it again cancels', () => {
  show('network', AlertType.error, 'Offline');
  hide('network');
  hide('status');
  jest.runAllTimers();
  expect(shown()).toBeUndefined();

  show('network', AlertType.error, 'Offline');
  hide('network');
  show('network', AlertType.error, 'Offline again');
  jest.runAllTimers();
  expect(shown()).toBe('Offline again');
});

test('one alert at a time: another one is lost, and a blank one never shows', () => {
  show('network', AlertType.error, '  ');
  expect(shown()).toBeUndefined();
  show('network', AlertType.error, 'Offline');
  show('status', AlertType.warning, '504');
  hide('network');
  jest.runAllTimers();
  expect(shown()).toBeUndefined();
});

test('a tap puts an alert away unless it has an action', () => {
  const act = jest.fn();
  show('debug', AlertType.info, 'Menu', act);
  alerts.press();
  expect([act.mock.calls.length, shown()]).toEqual([1, 'Menu']);
  show('debug', AlertType.info, 'Menu');
  alerts.press();
  expect(shown()).toBeUndefined();
});

test('each source is called once, whenever it comes', () => {
  const [early, late] = [jest.fn(), jest.fn()];
  const banner = new AlertService();
  banner.register(early);
  expect(early).not.toHaveBeenCalled();
  banner.start();
  banner.register(late);
  banner.start();
  expect([early.mock.calls.length, late.mock.calls.length]).toEqual([1, 1]);
});
