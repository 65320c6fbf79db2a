/** Where values are kept. They come back as they were given; a missing one gives null. */
export interface KeyValueStore {
  getItem(key: string): Promise<unknown>;
  setItem(key: string, value: unknown): Promise<unknown>;
  removeItem(key: string): Promise<unknown>;
  keys(): Promise<string[]>;
}

const DATABASE = 'kovra';
const TABLE = 'keyvaluepairs';

/** The browser's database. It may close it at any time; the next value opens it again. */
class DatabaseStore implements KeyValueStore {
  private opening: Promise<IDBDatabase> | undefined;

  getItem(key: string) {
    return this.run('readonly', (table) => table.get(key)).then((value) => value ?? null);
  }

  setItem(key: string, value: unknown) {
    return this.run('readwrite', (table) => table.put(value ?? null, key));
  }

  removeItem(key: string) {
    return this.run('readwrite', (table) => table.delete(key));
  }

  keys() {
    return this.run('readonly', (table) => table.getAllKeys() as IDBRequest<string[]>);
  }

  private async run<Value>(mode: IDBTransactionMode, act: (table: IDBObjectStore) => IDBRequest<Value>) {
    this.opening ??= this.open();
    const transaction = (await this.opening).transaction(TABLE, mode);
    const request = act(transaction.objectStore(TABLE));
    return new Promise<Value>((resolve, reject) => {
      transaction.oncomplete = () => resolve(request.result);
      transaction.onabort = () => reject(transaction.error);
    });
  }

  private open() {
    const forget = () => {
      this.opening = undefined;
    };
    return new Promise<IDBDatabase>((resolve, reject) => {
      const request = indexedDB.open(DATABASE);
      request.onupgradeneeded = () => request.result.createObjectStore(TABLE);
      request.onerror = () => {
        forget();
        reject(request.error);
      };
      request.onsuccess = () => {
        request.result.onclose = forget;
        request.result.onversionchange = () => {
          request.result.close();
          forget();
        };
        resolve(request.result);
      };
    });
  }
}

/** For browsers that have no database for this page. */
const localStore: KeyValueStore = {
  getItem: async (key) => JSON.parse(localStorage.getItem(`${DATABASE}/${key}`) ?? 'null'),
  setItem: async (key, value) => localStorage.setItem(`${DATABASE}/${key}`, JSON.stringify(value ?? null)),
  removeItem: async (key) => localStorage.removeItem(`${DATABASE}/${key}`),
  keys: async () =>
    Object.keys(localStorage).flatMap((name) =>
      name.startsWith(`${DATABASE}/`) ? name.slice(DATABASE.length + 1) : [],
    ),
};

/** Some browsers have a database, but open none in a private window. */
export async function openBrowserStore(): Promise<KeyValueStore> {
  if (typeof indexedDB === 'undefined') return localStore;
  const database = new DatabaseStore();
  return database.keys().then(
    () => database,
    () => localStore,
  );
}
