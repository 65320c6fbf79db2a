import { withFallback } from '../../shared/util/withFallback';

/** Milliseconds that the shopper waits for it. */
const PATIENCE = 2000;

/**
 * A look at what other devices may have changed, before a press is followed. What keeps the answer away stops nothing that
 * works without it: one that fails is made once more, and given up after a short time. Nobody is told, so ask quietly.
 */
export const look = <Answer>(ask: () => Promise<Answer>): Promise<Answer | undefined> =>
  withFallback<Answer | undefined>(
    ask().catch(() => ask()),
    undefined,
    PATIENCE,
  );
