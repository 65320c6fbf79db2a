import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import { texts } from './texts';

/** What the shopper is told when the server takes no more cards from him for a while. */
export const getRateLimitMessage = (failure: unknown) =>
  readApiError(failure).status === API_ERROR_CODES.TOO_MANY_REQUESTS ? texts.tooManyRetriesError : undefined;
