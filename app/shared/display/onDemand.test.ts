/*
 * Checks with faked timers that `useOnDemand` keeps asking for a part after failed loads until it
 * arrives.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { useOnDemand } from './onDemand';

test('a part whose code is lost comes later, while it is wanted', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const load = vi
    .fn(async () => 'part')
    .mockRejectedValueOnce(new Error('Lost'))
    .mockRejectedValueOnce(new Error('Lost'));
  const { result } = renderHook(() => useOnDemand(load));
  const wait = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
  // The tries come at 0, 2000 and 2000 + 4000 = 6000 ms, so there is nothing yet after 5000, and
  // the third try succeeds within the next 1000.
  await wait(5000);
  expect(result.current).toBeUndefined();
  await wait(1000);
  expect(result.current).toBe('part');
});
