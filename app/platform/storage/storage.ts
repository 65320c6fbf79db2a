import { isMobileApp } from '../../shell/platformChecks';
import { deviceReady, READY_LIMIT } from '../device/shell';
import { openBrowserStore } from './browserStores';

/**
 * Values that outlive the page, each as it was given. When the browser refuses to keep one, or has no room for it, it is
 * kept for as long as the page is open.
 */
export class AppStorage {
  private readonly kept = new Map<string, unknown>();
  private readonly store = openStore();

  /** Nothing stored gives null. */
  async getItem<Value>(key: string): Promise<Value | null> {
    if (this.kept.has(key)) return this.kept.get(key) as Value;
    try {
      return (await (await this.store).getItem(key)) as Value | null;
    } catch {
      return null;
    }
  }

  async setItem<Value>(key: string, value: Value): Promise<Value> {
    try {
      await (await this.store).setItem(key, value);
      this.kept.delete(key);
    } catch {
      this.kept.set(key, value);
    }
    return value;
  }

  async removeItem(key: string) {
    try {
      await (await this.store).removeItem(key);
      this.kept.delete(key);
    } catch {
      this.kept.set(key, null);
    }
  }

  async clear() {
    for (const key of await this.keys()) await this.removeItem(key);
  }

  async keys() {
    const kept = [...this.kept].filter(([, value]) => value !== null).map(([key]) => key);
    const stored = await this.store.then((store) => store.keys()).catch((): string[] => []);
    return [...new Set([...stored.filter((key) => !this.kept.has(key)), ...kept])];
  }
}

/** The phone app's shell answers once it is ready; one without the plug-in never does. */
async function openStore() {
  if (!isMobileApp()) return openBrowserStore();
  const isReady = deviceReady(READY_LIMIT);
  const { isNativeStorageSupported, nativeStorage } = await import('./nativeStorage');
  await isReady;
  return (await isNativeStorageSupported()) ? nativeStorage : openBrowserStore();
}
