import { expect, test } from 'vitest';
import { AppEventBus } from './appEventBus';

test('commands reach those who listen at that moment, in the order in which they came', () => {
  const bus = new AppEventBus();
  const heard: string[] = [];
  const first = (url = '') => {
    heard.push(`first ${url}`);
    bus.off('set-registration-url', first);
  };
  bus.emit('set-registration-url', 'too early');
  bus.on('set-registration-url', first);
  bus.on('set-registration-url', (url) => heard.push(`second ${url}`));
  bus.emit('set-registration-url', 'a');
  bus.emit('set-registration-url', 'b');
  bus.removeAllListeners('set-registration-url');
  bus.emit('set-registration-url', 'too late');
  expect(heard).toEqual(['first a', 'second a', 'second b']);
});
