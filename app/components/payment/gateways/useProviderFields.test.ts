/*
 * Drives `useProviderFields` through a timeout, a late `ready` and a retry, using fake timers.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { useProviderFields } from './useProviderFields';

test('fields that are ready after the timeout are ignored until the shopper retries', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const draw = vi.fn(async (_ready: () => void) => undefined);
  const { result } = renderHook(() => useProviderFields({ draw }));
  // One millisecond past `PROVIDER_TIMEOUT`, so the timer has fired and the first attempt is
  // settled as failed.
  act(() => void vi.advanceTimersByTime(30_001));
  act(() => draw.mock.lastCall?.[0]());
  expect(result.current.state).toBe('failed');
  act(() => result.current.retry());
  // `retry` has run the effect again, so `lastCall` now holds the `ready` of the second attempt,
  // which isn't settled yet.
  act(() => draw.mock.lastCall?.[0]());
  expect(result.current.state).toBe('ready');
});
