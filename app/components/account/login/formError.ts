import { API_ERROR_CODES, ApiFailure, readApiError } from '../../../platform/http/apiFailure';
import { isSessionExpired } from '../../../platform/session/sessionEnd';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

/**
 * Returns the error message for a failed request. If the server requires a new login, opens the login and returns an
 * empty string.
 */
export function getFormError({ registrationService }: Services, reason: unknown): string {
  const failure = readApiError(reason);
  const { error, message, status } = failure;
  // A dialog shows this already.
  if (isSessionExpired(failure)) return '';
  if (failure instanceof ApiFailure && !status) return texts.noConnection;
  if (error !== API_ERROR_CODES.PII_UNAUTHORIZED) return message || texts.defaultErrorMessage;
  registrationService.promptLoginHere().catch(() => {});
  return '';
}
