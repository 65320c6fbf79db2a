const DEFAULT_TIMEOUT = 1000;

/** Resolves to the fallback if the promise rejects or is still pending after the timeout (in milliseconds). */
export const withFallback = <Value>(
  promise: Promise<Value>,
  fallback: Value,
  timeout = DEFAULT_TIMEOUT,
): Promise<Value> =>
  Promise.race([
    promise.catch(() => fallback),
    new Promise<Value>((resolve) => setTimeout(resolve, timeout, fallback)),
  ]);
