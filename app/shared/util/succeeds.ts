/** Resolves to whether the promise was fulfilled; never rejects. */
export const succeeds = (promise: Promise<unknown>): Promise<boolean> =>
  promise.then(
    () => true,
    () => false,
  );
