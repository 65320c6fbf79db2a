/** `getItem` resolves to `null` for a missing key. */
export interface KeyValueStore {
  getItem(key: string): Promise<unknown>;
  setItem(key: string, value: unknown): Promise<unknown>;
  removeItem(key: string): Promise<unknown>;
}

const DATABASE = 'kovra';
const OBJECT_STORE = 'keyvaluepairs';

/** IndexedDB store. The browser may close the connection at any time: the next access reopens it. */
class IndexedDbStore implements KeyValueStore {
  /**
   * Shared by all accesses; undefined before the first one and after the connection was lost.
   */
  private database: Promise<IDBDatabase> | undefined;

  getItem(key: string) {
    // IndexedDB yields `undefined` for a missing key. A stored `null` looks the same to the
    // caller.
    return this.run('readonly', (table) => table.get(key)).then((value) => value ?? null);
  }

  setItem(key: string, value: unknown) {
    return this.run('readwrite', (table) => table.put(value ?? null, key));
  }

  removeItem(key: string) {
    return this.run('readwrite', (table) => table.delete(key));
  }

  private async run<Value>(mode: IDBTransactionMode, act: (table: IDBObjectStore) => IDBRequest<Value>) {
    // Assigned before the first `await`, so simultaneous calls share one connection.
    this.database ??= this.open();
    const transaction = (await this.database).transaction(OBJECT_STORE, mode);
    const request = act(transaction.objectStore(OBJECT_STORE));
    return new Promise<Value>((resolve, reject) => {
      // Waits for the whole transaction, not just the request: a write may still be undone until
      // it completes. A failed request aborts the transaction and so ends in `onabort`.
      transaction.oncomplete = () => resolve(request.result);
      transaction.onabort = () => reject(transaction.error);
    });
  }

  private open() {
    const forget = () => {
      this.database = undefined;
    };
    return new Promise<IDBDatabase>((resolve, reject) => {
      const request = indexedDB.open(DATABASE);
      // Runs when the database is first created. The object store has no key path, which is why
      // `put` gets the key separately.
      request.onupgradeneeded = () => request.result.createObjectStore(OBJECT_STORE);
      request.onerror = () => {
        // Otherwise each later access would get this same rejected promise.
        forget();
        reject(request.error);
      };
      request.onsuccess = () => {
        request.result.onclose = forget;
        request.result.onversionchange = () => {
          // An open connection would block another tab that upgrades or deletes the database.
          // `close()` fires no `close` event, hence the explicit `forget()`.
          request.result.close();
          forget();
        };
        resolve(request.result);
      };
    });
  }
}

/** Fallback for browsers without IndexedDB. */
const localStorageStore: KeyValueStore = {
  // The text 'null' stands in for a missing key and parses to `null`. As the methods are async, a
  // parse error or full storage becomes a rejection.
  getItem: async (key) => JSON.parse(localStorage.getItem(`${DATABASE}/${key}`) ?? 'null'),
  setItem: async (key, value) => localStorage.setItem(`${DATABASE}/${key}`, JSON.stringify(value ?? null)),
  removeItem: async (key) => localStorage.removeItem(`${DATABASE}/${key}`),
};

/** Tests IndexedDB with a read: some browsers define it, but reject every access in a private window. */
export async function openBrowserStore(): Promise<KeyValueStore> {
  if (typeof indexedDB === 'undefined') return localStorageStore;
  const database = new IndexedDbStore();
  // The key needn't exist: `null` counts as success, and only a rejection selects the fallback.
  return database.getItem('test-key').then(
    () => database,
    () => localStorageStore,
  );
}
