/*
 * Logs calls in one shared array to check listener order, removal, and that events without
 * listeners are lost.
 */
import { expect, test } from 'vitest';
import { AppEventBus } from './appEventBus';

test('`emit` calls the current listeners in the order of their registration', () => {
  const bus = new AppEventBus();
  const calls: string[] = [];
  const first = (url = '') => {
    calls.push(`first ${url}`);
    // Removes itself during `emit`: the loop keeps the old array, so `second` still gets 'a'.
    bus.off('set-registration-url', first);
  };
  bus.emit('set-registration-url', 'too early');
  bus.on('set-registration-url', first);
  bus.on('set-registration-url', (url) => calls.push(`second ${url}`));
  bus.emit('set-registration-url', 'a');
  bus.emit('set-registration-url', 'b');
  bus.removeAllListeners('set-registration-url');
  bus.emit('set-registration-url', 'too late');
  expect(calls).toEqual(['first a', 'second a', 'second b']);
});
