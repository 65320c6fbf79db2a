import { makeAutoObservable, observable } from 'mobx';

interface LoadingEntry {
  loadingState: 'loading' | 'done';
  /** The latest request of the type. */
  promise: Promise<unknown>;
  /** The latest failure, until a request of this type succeeds. */
  error?: unknown;
}

/** Observable state of the latest request of each type: loading, done or failed. */
export class LoadingModule {
  private readonly entries = observable.map<string, LoadingEntry>({}, { deep: false });

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  /**
   * Tracks `call` under `type`. State that `call` writes before it resolves is visible before `isLoaded` turns true.
   */
  request<Reply>(type: string, call: () => Promise<Reply>): Promise<Reply> {
    const promise = call().then(
      (reply) => {
        this.settle(type, undefined);
        return reply;
      },
      (error) => {
        this.settle(type, error);
        throw error;
      },
    );
    this.entries.set(type, { ...this.entries.get(type), loadingState: 'loading', promise });
    return promise;
  }

  isLoading(type: string) {
    return this.entries.get(type)?.loadingState === 'loading';
  }

  isLoaded(type: string) {
    return this.entries.get(type)?.loadingState === 'done';
  }

  getPromise(type: string): Promise<unknown> {
    return this.entries.get(type)?.promise ?? Promise.reject(new Error(`No request of the type "${type}" was made`));
  }

  getError(type: string) {
    return this.entries.get(type)?.error;
  }

  /** The latest failures whose property `name` equals `value`. */
  getErrorsByProperty(name: string, value: unknown): unknown[] {
    return [...this.entries.values()]
      .map(({ error }) => error)
      .filter((error) => (error as Record<string, unknown> | undefined)?.[name] === value);
  }

  private settle(type: string, error: unknown) {
    const { promise } = this.entries.get(type) as LoadingEntry;
    this.entries.set(type, { loadingState: 'done', promise, error });
  }
}
