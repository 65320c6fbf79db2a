import { expect, onTestFinished, test, vi } from 'vitest';
import { fetchOptional } from './fetchOptional';

test.each([
  ['a failure, without a retry', () => Promise.reject(new Error())],
  ['the timeout', () => new Promise(() => {})],
])('`fetchOptional` resolves to `undefined` after %s', async (_, respond) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const request = vi.fn(respond);
  const reply = fetchOptional(request);
  await vi.advanceTimersByTimeAsync(2000);
  await expect(reply).resolves.toBeUndefined();
  expect(request).toHaveBeenCalledOnce();
});
