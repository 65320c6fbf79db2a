import { succeeds } from '../../shared/util/succeeds';
import { type NativeStoragePlugin, shell } from '../device/shell';
import type { KeyValueStore } from './browserStores';

const NAME = 'nativeStorage';
const NO_SUCH_KEY = 2;

const codeOf = (failure: unknown) => (failure as { code?: number } | null)?.code;

/** Calls the phone app's storage plug-in. Resolves to `null` for a missing key. */
const call = <Value>(operation: keyof NativeStoragePlugin, ...args: unknown[]) =>
  new Promise<Value>((resolve, reject) => {
    const plugin = shell.NativeStorage as Record<string, ((...args: unknown[]) => void) | undefined> | undefined;
    if (!plugin?.[operation]) throw new Error(`The method "${operation}" is not available on the driver "${NAME}"`);
    const fail = (failure: unknown) => (codeOf(failure) === NO_SUCH_KEY ? resolve(null as Value) : reject(failure));
    plugin[operation](...args, resolve, fail);
  });

export const isNativeStorageSupported = () => succeeds(call('getItem', 'test-key'));

/** Storage of the phone app. Unlike a web view's storage, the operating system doesn't clear it. */
export const nativeStorage: KeyValueStore = {
  getItem: (key) => call('getItem', key),
  setItem: (key, value) => call('setItem', key, value),
  removeItem: (key) => call('remove', key),
};
