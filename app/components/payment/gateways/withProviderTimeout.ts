/** Milliseconds in which a card company has to be there, and to answer. */
export const PROVIDER_TIMEOUT = 30_000;

/** What a card company answers. Rejects when it never does. */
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
