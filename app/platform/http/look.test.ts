/*
 * Checks that `look` asks at most twice and settles without an answer instead of rejecting or
 * hanging.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { look } from './look';

const failure = () => Promise.reject(new Error());

test.each<[what: string, answers: (() => Promise<string>)[], answer?: string]>([
  ['fails once is made again', [failure, async () => 'Yes'], 'Yes'],
  ['fails again is done without', [failure, failure]],
  ['gets no answer is done without', [() => new Promise(() => {})]],
])('a look that %s', async (_, answers, answer) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const next = answers.values();
  // A third call finds the iterator exhausted and gets "Asked too often", which no case expects.
  const looking = look(async () => next.next().value?.() ?? 'Asked too often');
  await vi.advanceTimersByTimeAsync(2000);
  await expect(looking).resolves.toBe(answer);
});
