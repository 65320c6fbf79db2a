const held = new WeakMap<object, Promise<unknown>>();

/** Runs the function once for all who call; after a failure the next call runs it again. */
export function promiseable<Values extends unknown[], Result>(run: (...values: Values) => Result | Promise<Result>) {
  const once = (...values: Values): Promise<Result> => {
    const known = held.get(run) as Promise<Result> | undefined;
    if (known) return known;
    const promise = (async () => run(...values))();
    held.set(run, promise);
    promise.catch(() => held.get(run) === promise && held.delete(run));
    return promise;
  };
  return Object.assign(once, {
    resetPromiseable() {
      held.delete(run);
      return Promise.reject();
    },
  });
}
