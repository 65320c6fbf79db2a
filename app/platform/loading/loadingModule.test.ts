import { autorun } from 'mobx';
import { expect, test } from 'vitest';
import { LoadingModule } from './loadingModule';

test('`LoadingModule` exposes the state of the latest request of a type to observers', async () => {
  const loading = new LoadingModule();
  const seen: (boolean | undefined)[] = [];
  autorun(() => seen.push(loading.isLoading('GET_USER')));
  const failure = { status: 401, error: 40102 };
  const failing = loading.request('GET_USER', () => Promise.reject(failure));
  expect(loading.getPromise('GET_USER')).toBe(failing);
  await expect(failing).rejects.toBe(failure);
  expect(seen).toEqual([false, true, false]);
  expect(loading.isLoaded('GET_USER')).toBe(true);
  expect(loading.getError('GET_USER')).toBe(failure);
  expect(loading.getErrorsByProperty('error', 40102)).toEqual([failure]);
  expect(loading.getErrorsByProperty('error', 40103)).toEqual([]);

  expect(await loading.request('GET_USER', async () => 'user')).toBe('user');
  expect(loading.getError('GET_USER')).toBeUndefined();
  await expect(loading.getPromise('LOGIN')).rejects.toThrow('LOGIN');
});
