import { makeAutoObservable, observable } from 'mobx';

interface LoadingEntry {
  loadingState: 'loading' | 'done';
  /** The latest request of the type. */
  promise: Promise<unknown>;
  /** What the latest failure was, until a request of the type succeeds. */
  error?: unknown;
}

/** How the requests of the stores go, by the type of request, for whoever shows that or waits for one. */
export class LoadingModule {
  private readonly entries = observable.map<string, LoadingEntry>({}, { deep: false });

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Runs a request and keeps its course. What the call sets in its store is there before the type counts as loaded. */
  request<Reply>(type: string, call: () => Promise<Reply>): Promise<Reply> {
    const promise = call().then(
      (reply) => {
        this.end(type, undefined);
        return reply;
      },
      (error) => {
        this.end(type, error);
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
    return this.entries.get(type)?.promise ?? Promise.reject(new Error(`Nothing has asked for "${type}"`));
  }

  getError(type: string) {
    return this.entries.get(type)?.error;
  }

  /** The failures that have just this value in the named member. */
  getErrorsByProperty(name: string, value: unknown): unknown[] {
    return [...this.entries.values()]
      .map(({ error }) => error)
      .filter((error) => (error as Record<string, unknown> | undefined)?.[name] === value);
  }

  private end(type: string, error: unknown) {
    const { promise } = this.entries.get(type) as LoadingEntry;
    this.entries.set(type, { loadingState: 'done', promise, error });
  }
}
