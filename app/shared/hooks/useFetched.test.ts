/*
 * Drives `useFetched` through key changes, a failure, a retry and unmounting, with promises that
 * the test settles by hand. `settle` holds the resolver of the newest promise per key, so the
 * order of the steps matters.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { useFetched } from './useFetched';

test('`useFetched` ignores responses for earlier keys and after unmounting', async () => {
  const settle: Record<string, (resolve: string | Promise<string>) => void> = {};
  const fetch = (key: string) =>
    new Promise<string>((resolve) => {
      settle[key] = resolve;
    });
  const hook = renderHook((key: string) => useFetched(key, () => fetch(key)), { initialProps: 'milk' });
  hook.rerender('bread');
  await act(async () => settle.milk?.('too late'));
  const isPending = () => hook.result.current.value === undefined && hook.result.current.failure === undefined;
  expect(isPending()).toBe(true);
  // Resolving with a rejected promise rejects the outer one, so one resolver covers both outcomes.
  await act(async () => settle.bread?.(Promise.reject('none left')));
  expect(hook.result.current).toMatchObject({ failure: 'none left' });
  act(() => hook.result.current.retry());
  expect(isPending()).toBe(true);
  // The retry called `fetch` again, which replaced the settled resolver of `bread`.
  await act(async () => settle.bread?.('fresh'));
  expect(hook.result.current).toMatchObject({ value: 'fresh' });
  hook.rerender('eggs');
  expect(isPending()).toBe(true);
  expect(hook.result.current.lastValue).toBe('fresh');
  hook.unmount();
  await act(async () => settle.eggs?.('too late'));
  expect(isPending()).toBe(true);
});
