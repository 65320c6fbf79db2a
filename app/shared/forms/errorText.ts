import { API_ERROR_CODES, ApiFailure, readApiError } from '../../platform/http/apiFailure';
import { isSessionExpired } from '../../platform/session/sessionEnd';
import type { Services } from '../../shell/services';
import { texts } from './texts';

/** Returns the server's message, or a general one. */
export function getErrorText(reason: unknown): string {
  const failure = readApiError(reason);
  if (failure instanceof ApiFailure && !failure.status) return texts.noConnection;
  return failure.message || texts.defaultErrorMessage;
}

/** Like `getErrorText`, but if the server requires a new login, opens the login and returns an empty string. */
export function getFormError({ registrationService }: Services, reason: unknown): string {
  const failure = readApiError(reason);
  // A dialog shows this already.
  if (isSessionExpired(failure)) return '';
  if (failure.error !== API_ERROR_CODES.PII_UNAUTHORIZED) return getErrorText(reason);
  registrationService.promptLoginHere().catch(() => {});
  return '';
}
