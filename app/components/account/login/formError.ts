import { API_ERROR_CODES, ApiFailure, readApiError } from '../../../platform/http/apiFailure';
import { isSessionExpired } from '../../../platform/session/sessionEnd';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

/**
 * What to tell the shopper of a failed request. Where the server wants him to sign in anew he is asked for that instead,
 * and there is nothing to tell.
 */
export function getFormError({ registrationService }: Services, reason: unknown): string {
  const failure = readApiError(reason);
  const { error, message, status } = failure;
  // A window tells that already.
  if (isSessionExpired(failure)) return '';
  if (failure instanceof ApiFailure && !status) return texts.noConnection;
  if (error !== API_ERROR_CODES.PII_UNAUTHORIZED) return message || texts.defaultErrorMessage;
  registrationService.promptLoginHere().catch(() => {});
  return '';
}
