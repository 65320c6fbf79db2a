/*
 * Feeds `fetchOptional` scripted attempts under fake timers to check its single retry and its
 * timeout.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { fetchOptional } from './fetchOptional';

const failure = () => Promise.reject(new Error());

test.each<[behavior: string, attempts: (() => Promise<string>)[], expected?: string]>([
  ['retries once after a failure', [failure, async () => 'Yes'], 'Yes'],
  ['resolves to `undefined` after a second failure', [failure, failure]],
  ['resolves to `undefined` after the timeout', [() => new Promise(() => {})]],
])('`fetchOptional` %s', async (_, attempts, expected) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const next = attempts.values();
  // Each call takes the next attempt. One call too many yields a text that no case expects.
  const request = fetchOptional(async () => next.next().value?.() ?? 'Too many attempts');
  // Just reaches the limit of 2000 ms, for the attempt that never settles.
  await vi.advanceTimersByTimeAsync(2000);
  await expect(request).resolves.toBe(expected);
});
