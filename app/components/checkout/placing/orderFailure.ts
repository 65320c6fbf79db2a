import { API_ERROR_CODES, ApiFailure, readApiError } from '../../../platform/http/apiFailure';
import { isSessionExpired, requiresLogin } from '../../../platform/session/sessionEnd';
import type { Services } from '../../../shell/services';
import { AlcoholValidation } from '../alcohol/alcoholValidation';
import type { OrderStopped } from './orderStopped';
import { texts } from './texts';

/** Shows the message unless the shopper has already seen the reason. Resolves to whether a redirect follows. */
export async function handleOrderStopped({ errorInspector, errorModalService }: Services, stop: OrderStopped) {
  const isShown = !stop.message || errorInspector.hasShown(stop.cause);
  if (!isShown) await errorModalService.open(stop.message, texts.ok).catch(() => {});
  return Boolean(stop.onDismissed());
}

/** Shows why the order was not placed. Rejects if the shopper only closes the dialog. */
export async function showOrderFailure(services: Services, failure: unknown, isPaymentStored: boolean) {
  const { errorInspector, errorModalService, get, registrationService } = services;
  const apiError = readApiError(failure);
  if (isSessionExpired(apiError)) return;
  if (apiError.error === API_ERROR_CODES.ALCOHOL_FULFILLMENT_ERROR)
    await get(AlcoholValidation).openError({ reason: apiError.message }).closed;
  else if (requiresLogin(apiError)) {
    await errorModalService.open(texts.expiredTokenErrorMessage, texts.acknowledge);
    registrationService.promptLoginHere().catch(() => {});
  } else if (isPaymentStored) await errorModalService.open(apiError.message || texts.defaultErrorMessage, texts.ok);
  // "Retry" of the usual message would reload the page instead of placing the order.
  else if (failure instanceof ApiFailure && !failure.status) await errorModalService.open(texts.orderUnsent, texts.ok);
  else if (failure instanceof ApiFailure) errorInspector.showError(failure);
}
