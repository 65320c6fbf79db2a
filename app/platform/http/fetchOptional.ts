import { withFallback } from '../../shared/util/withFallback';

/** In milliseconds. */
const TIMEOUT = 2000;

/**
 * Re-fetches state that another device may have changed, before an action that also works with the old state. Resolves
 * to `undefined` after a second failure or a timeout. `request` should be `quiet`.
 *
 * The HTTP client doesn't repeat a request after most server errors. One of them must not be enough to skip a check: the
 * order could contain or cost something else than the shopper has seen.
 */
export const fetchOptional = <Reply>(request: () => Promise<Reply>): Promise<Reply | undefined> =>
  withFallback<Reply | undefined>(
    request().catch(() => request()),
    undefined,
    TIMEOUT,
  );
