import { ConsoleLogger, LogLevel } from './logger';

test('the console shows level, page and time, each level in its channel, and changes only once', () => {
  const lines: string[] = [];
  for (const channel of ['debug', 'info', 'warn', 'error'] as const) {
    jest.spyOn(console, channel).mockImplementation((...shown: unknown[]) => {
      lines.push(
        `${channel}: ${shown.join(' ')}`.replace(/\d{4}(-\d\d){2}T(\d\d:){2}\d\d\.\d{3}[+-]\d\d:\d\d/, 'TIME'),
      );
    });
  }
  const logger = new ConsoleLogger();
  logger.setPage('Launch');
  logger.setPage('Home');
  logger.setUserName('Thandi');
  logger.setUserName('Thandi');
  logger.critical('No shelves', 'left');
  logger.setLevel(LogLevel.Warn);
  logger.info('Too quiet');
  logger.warn('Loud enough', null);
  expect(lines).toEqual([
    'info: Info - Launch : TIME -> Navigation: Launch to Home',
    'info: Info - Home : TIME -> User is: Thandi',
    'error: Critical - Home : TIME -> No shelves left',
    'warn: Warn - Home : TIME -> Loud enough',
  ]);
});
