import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import type { Services } from '../../../shell/services';
import { CHECKOUT_STEPS, type StepProps } from '../core/steps';
import { texts } from './texts';

const { EXT_FULFILLMENT_PROVIDER_ERROR, MISSING_CART, PII_UNAUTHORIZED, SESSION_EXPIRED_ERROR, UNAUTHORIZED } =
  API_ERROR_CODES;

/** Where the times can't be had for a reason that the shopper can do something about, he is led there. */
export async function answerLostTimeslots(services: Services, failure: unknown, edit: StepProps['edit']) {
  const { auth, errorModalService, registrationService, router } = services;
  const { error, message, status } = readApiError(failure);
  const isAnswered = (answer: Promise<void>) =>
    answer.then(
      () => true,
      () => false,
    );
  if (error === EXT_FULFILLMENT_PROVIDER_ERROR) {
    if (await isAnswered(errorModalService.open(message, texts.ok)))
      edit({ step: auth.intent.delivery() ? CHECKOUT_STEPS.DELIVERY : CHECKOUT_STEPS.PICKUP });
    return;
  }
  // The end of the session is told for every request in one place.
  const isOver = error === SESSION_EXPIRED_ERROR && status !== UNAUTHORIZED;
  if (!isOver && error !== PII_UNAUTHORIZED && error !== MISSING_CART) return;
  if (!(await isAnswered(errorModalService.open(texts.expiredTokenErrorMessage, texts.acknowledge)))) return;
  const { current } = router.globals;
  const prompt = { state: current.name, params: {}, error: texts.loginToContinue };
  await registrationService.promptLogin(prompt).catch(() => {});
  window.location.reload();
}
