import { readApiError } from '../../../../platform/http/apiFailure';
import type { HostedCard } from './firstDataV2Payment';

type Step = 'VALIDATION' | 'AUTHENTICATION' | 'SUBMISSION';

/** Says where an attempt to add a card has ended. */
class CardFailure extends Error {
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

export const isIncomplete = (failure: unknown) =>
  failure instanceof CardFailure && failure.FIRST_DATA_ERROR_TYPE === 'VALIDATION';

/** Sends what stands in the company's fields to the company. The shop's own fields must be filled in too. */
export function submitCard(card: HostedCard, isComplete: boolean): Promise<void> {
  return new Promise((resolve, reject) => {
    const failAt = (step: Step) => (cause?: unknown) => reject(new CardFailure(step, cause));
    const authenticate = () =>
      card.authenticate((answer) => card.submit(answer, resolve, failAt('SUBMISSION')), failAt('AUTHENTICATION'));
    card.validate(
      () => (isComplete ? authenticate() : failAt('VALIDATION')('missing description / zip')),
      failAt('VALIDATION'),
    );
  });
}
