/** In milliseconds: limit for loading a provider's fields and for its responses. */
export const PROVIDER_TIMEOUT = 30_000;

/** Rejects if a payment provider doesn't respond in time. */
export function withProviderTimeout<Answer>(
  answer: Promise<Answer>,
  fault = () => new Error('The card company does not answer'),
): Promise<Answer> {
  let limit: ReturnType<typeof setTimeout>;
  const late = new Promise<never>((_, reject) => {
    limit = setTimeout(() => reject(fault()), PROVIDER_TIMEOUT);
  });
  return Promise.race([answer, late]).finally(() => clearTimeout(limit));
}
