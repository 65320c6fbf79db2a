import { withFallback } from '../../shared/util/withFallback';

/** In milliseconds. */
const TIMEOUT = 2000;

/**
 * Re-fetches state that another device may have changed, before an action that also works with the old state. Resolves
 * to `undefined` after a failure or a timeout. `request` should be `quiet`.
 */
export const fetchOptional = <Reply>(request: () => Promise<Reply>): Promise<Reply | undefined> =>
  withFallback<Reply | undefined>(request(), undefined, TIMEOUT);
