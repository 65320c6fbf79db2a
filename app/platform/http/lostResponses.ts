import { wait } from '../../shared/util/wait';
import { ApiFailure, isRejected } from './apiFailure';

/** In milliseconds. */
export const FIRST_RETRY_DELAY = 2000;
const MAX_RETRY_DELAY = 30_000;

/** Retries with exponential backoff until the server accepts the request or rejects it with 4xx. */
export async function retryUntilResponse<Reply>(request: () => Promise<Reply>, firstDelay = 0): Promise<Reply> {
  for (let delay = firstDelay; ; delay = Math.min(Math.max(2 * delay, FIRST_RETRY_DELAY), MAX_RETRY_DELAY)) {
    if (delay) await wait(delay);
    try {
      return await request();
    } catch (failure) {
      if (!(failure instanceof ApiFailure) || isRejected(failure)) throw failure;
    }
  }
}

/** Looks the result up after a lost response, because retrying could create it twice. */
export async function recoverLostResponse<Result>(
  request: Promise<Result>,
  findResult: () => Promise<Result | undefined>,
): Promise<Result> {
  try {
    return await request;
  } catch (failure) {
    const result = isRejected(failure) ? undefined : await findResult().catch(() => undefined);
    if (!result) throw failure;
    return result;
  }
}
