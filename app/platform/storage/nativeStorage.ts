import { succeeds } from '../../shared/util/succeeds';
import { type NativeStoragePlugin, shell } from '../device/shell';
import type { KeyValueStore } from './browserStores';

const NAME = 'nativeStorage';
const NO_SUCH_KEY = 2;

const codeOf = (failure: unknown) => (failure as { code?: number } | null)?.code;

/** An operation of the shell's storage plug-in. A missing key reads as null. */
const call = <Value>(operation: keyof NativeStoragePlugin, ...args: unknown[]) =>
  new Promise<Value>((resolve, reject) => {
    const plugin = shell.NativeStorage as Record<string, ((...args: unknown[]) => void) | undefined> | undefined;
    if (!plugin?.[operation]) throw new Error(`The method "${operation}" is not available on the driver "${NAME}"`);
    const fail = (failure: unknown) => (codeOf(failure) === NO_SUCH_KEY ? resolve(null as Value) : reject(failure));
    plugin[operation](...args, resolve, fail);
  });

export const isNativeStorageSupported = () => succeeds(call('getItem', 'test-key'));

/** Keeps values with the phone app, where the system doesn't clear them as it clears a browser's. */
export const nativeStorage: KeyValueStore = {
  getItem: (key) => call('getItem', key),
  setItem: (key, value) => call('setItem', key, value),
  removeItem: (key) => call('remove', key),
  keys: () => call('keys'),
};
