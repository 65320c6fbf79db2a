/** In milliseconds: limit for loading a provider's fields and for its responses. */
export const PROVIDER_TIMEOUT = 30_000;

/** Rejects if a payment provider doesn't respond in time. */
export function withProviderTimeout<Reply>(
  response: Promise<Reply>,
  createError = () => new Error('The payment provider did not respond in time'),
): Promise<Reply> {
  let timer: ReturnType<typeof setTimeout>;
  const timeout = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(createError()), PROVIDER_TIMEOUT);
  });
  return Promise.race([response, timeout]).finally(() => clearTimeout(timer));
}
