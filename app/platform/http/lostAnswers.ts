import { ApiFailure, saysNo } from './apiFailure';

export const FIRST_PAUSE = 2000;
const LONGEST_PAUSE = 30_000;

/** Asks, at first after the pause, until the server has answered. */
export async function untilAnswered<Answer>(ask: () => Promise<Answer>, pause = 0): Promise<Answer> {
  for (let next = pause; ; next = Math.min(Math.max(2 * next, FIRST_PAUSE), LONGEST_PAUSE)) {
    if (next) await new Promise((resolve) => setTimeout(resolve, next));
    try {
      return await ask();
    } catch (failure) {
      if (!(failure instanceof ApiFailure) || saysNo(failure)) throw failure;
    }
  }
}

/** When only the answer was lost, what was asked for is there all the same: a second try would do it twice. */
export async function orFind<Made>(making: Promise<Made>, find: () => Promise<Made | undefined>): Promise<Made> {
  try {
    return await making;
  } catch (failure) {
    const made = saysNo(failure) ? undefined : await find().catch(() => undefined);
    if (!made) throw failure;
    return made;
  }
}
