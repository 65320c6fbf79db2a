import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import type { CartItem } from '../../../shared/records/cart';
import type { ListFields } from './optimisticList';

/** The smallest part of an update: the changes of one line, or one change of the list itself. */
export interface UpdatePart {
  changes: readonly object[];
  item?: CartItem;
  fields?: Partial<ListFields>;
}

/** The server rejected these changes, which were discarded. All others are saved. */
export class RejectedChanges extends Error {
  // Keep the name: the error monitoring shows it.
  override readonly name = 'RefusedChanges';

  constructor(readonly parts: readonly UpdatePart[]) {
    super('The server rejected some of the changes');
  }
}

/** True if the server rejects the content of the update, so that retrying it unchanged is useless. */
export const isInvalidUpdate = (failure: unknown) => [400, 404, 409, 410, 422].includes(readApiError(failure).status);

/** True for failures that are retried once before an error is shown. */
export function isRetriedSilently(failure: unknown) {
  const { status } = readApiError(failure);
  return isInvalidUpdate(failure) || status === API_ERROR_CODES.TOO_MANY_REQUESTS || status >= 500;
}
