/*
 * Runs the three steps of a hosted card one after the other, turning their callbacks into
 * promises. A failure passed to `fail` is wrapped in an error that names its step, while an
 * exception thrown by the step itself rejects unwrapped.
 */
import { readApiError } from '../../../../platform/http/apiFailure';
import { withProviderTimeout } from '../withProviderTimeout';
import type { Fail, HostedCard } from './firstDataV2Payment';

type Step = 'VALIDATION' | 'AUTHENTICATION' | 'SUBMISSION';

/** `FIRST_DATA_ERROR_TYPE` is the step that failed. */
class SubmitCardError extends Error {
  readonly status: number;

  constructor(
    readonly FIRST_DATA_ERROR_TYPE: Step,
    cause: unknown,
  ) {
    const { message, status } = readApiError(cause);
    super(message, { cause });
    this.status = status;
  }
}

/**
 * True for rejected hosted fields as well as for missing shop fields, since both carry the step
 * `VALIDATION`.
 */
export const isIncomplete = (failure: unknown) =>
  failure instanceof SubmitCardError && failure.FIRST_DATA_ERROR_TYPE === 'VALIDATION';

/** Errors thrown by the script also reject. */
const runStep = <Reply = void>(step: Step, run: (done: (authentication: Reply) => void, fail: Fail) => void) =>
  withProviderTimeout(
    new Promise<Reply>((resolve, reject) => run(resolve, (cause) => reject(new SubmitCardError(step, cause)))),
  );

/** Submits the hosted fields. `isComplete`: the shop's own fields are filled in. */
export async function submitCard(card: HostedCard, isComplete: boolean) {
  // Comes before the check of `isComplete`, so the hosted fields are validated even if the shop's
  // own ones are missing.
  await runStep('VALIDATION', (done, fail) => card.validate(done, fail));
  if (!isComplete) throw new SubmitCardError('VALIDATION', 'missing description / zip');
  const authentication = await runStep<unknown>('AUTHENTICATION', (done, fail) => card.authenticate(done, fail));
  await runStep('SUBMISSION', (done, fail) => card.submit(authentication, done, fail));
}
