/*
 * Turns a failed timeslot request into a dialog and then a way forward: a fulfillment provider
 * error reopens the delivery or pickup step, a lost session leads to login and a page reload.
 */
import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import { requiresLogin } from '../../../platform/session/sessionEnd';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { CHECKOUT_STEPS, type StepProps } from '../core/steps';
import { texts } from './texts';

/** Shows errors that the shopper can resolve, and leads to the step or the login that resolves them. */
export async function handleTimeslotFailure(services: Services, failure: unknown, edit: StepProps['edit']) {
  const { auth, errorModalService, registrationService } = services;
  const apiError = readApiError(failure);
  if (apiError.error === API_ERROR_CODES.EXT_FULFILLMENT_PROVIDER_ERROR) {
    if (await succeeds(errorModalService.open(apiError.message, texts.ok)))
      edit({ step: auth.intent.delivery() ? CHECKOUT_STEPS.DELIVERY : CHECKOUT_STEPS.PICKUP });
    return;
  }
  // Failures of other kinds end here without a message.
  if (!requiresLogin(apiError)) return;
  if (!(await succeeds(errorModalService.open(texts.expiredTokenErrorMessage, texts.acknowledge)))) return;
  // A rejected login prompt is swallowed, so the reload follows either way.
  await registrationService.promptLoginHere().catch(() => {});
  window.location.reload();
}
