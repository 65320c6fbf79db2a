import { isMobileApp } from '../../shell/platformChecks';
import { deviceReady, READY_TIMEOUT } from '../device/shell';
import { openBrowserStore } from './browserStores';

/** Persistent async key-value storage. Values that cannot be stored stay in memory until the page unloads. */
export class AppStorage {
  private readonly unsaved = new Map<string, unknown>();
  private readonly store = openStore();

  /** Resolves to `null` for a missing key. */
  async getItem<Value>(key: string): Promise<Value | null> {
    if (this.unsaved.has(key)) return this.unsaved.get(key) as Value;
    try {
      return (await (await this.store).getItem(key)) as Value | null;
    } catch {
      return null;
    }
  }

  async setItem<Value>(key: string, value: Value): Promise<Value> {
    try {
      await (await this.store).setItem(key, value);
      this.unsaved.delete(key);
    } catch {
      this.unsaved.set(key, value);
    }
    return value;
  }

  async removeItem(key: string) {
    try {
      await (await this.store).removeItem(key);
      this.unsaved.delete(key);
    } catch {
      this.unsaved.set(key, null);
    }
  }
}

/** Uses the phone app's storage plug-in if there is one. Without it the `deviceready` event may never come. */
async function openStore() {
  if (!isMobileApp()) return openBrowserStore();
  const isReady = deviceReady(READY_TIMEOUT);
  const { isNativeStorageSupported, nativeStorage } = await import('./nativeStorage');
  await isReady;
  return (await isNativeStorageSupported()) ? nativeStorage : openBrowserStore();
}
