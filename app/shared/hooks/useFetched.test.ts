import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { useFetched } from './useFetched';

test('only the answer to the latest question counts, and none after the component has gone', async () => {
  const answers: Record<string, (answer: string | Promise<string>) => void> = {};
  const ask = (key: string) =>
    new Promise<string>((answer) => {
      answers[key] = answer;
    });
  const hook = renderHook((key: string) => useFetched(key, () => ask(key)), { initialProps: 'milk' });
  hook.rerender('bread');
  await act(async () => answers.milk?.('too late'));
  const isUnknown = () => hook.result.current.value === undefined && hook.result.current.failure === undefined;
  expect(isUnknown()).toBe(true);
  await act(async () => answers.bread?.(Promise.reject('none left')));
  expect(hook.result.current).toMatchObject({ failure: 'none left' });
  act(() => hook.result.current.retry());
  expect(isUnknown()).toBe(true);
  await act(async () => answers.bread?.('fresh'));
  expect(hook.result.current).toMatchObject({ value: 'fresh' });
  hook.rerender('eggs');
  expect(isUnknown()).toBe(true);
  hook.unmount();
  await act(async () => answers.eggs?.('too late'));
  expect(isUnknown()).toBe(true);
});
