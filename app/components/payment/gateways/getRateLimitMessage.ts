import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import { texts } from './texts';

/** `undefined` unless the server has responded with status 429. */
export const getRateLimitMessage = (failure: unknown) =>
  readApiError(failure).status === API_ERROR_CODES.TOO_MANY_REQUESTS ? texts.tooManyRetriesError : undefined;
