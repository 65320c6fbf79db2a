import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import type { CartItem } from '../../../shared/records/cart';
import type { ListFields } from './optimisticList';

/** What can be sent by itself: the changes of a line, or one of the record. */
export interface UnsentPart {
  changes: readonly object[];
  item?: CartItem;
  fields?: Partial<ListFields>;
}

/** Some changes can't be had and are gone. Everything else is saved. */
export class RefusedChanges extends Error {
  override readonly name = 'RefusedChanges';

  constructor(readonly parts: readonly UnsentPart[]) {
    super('The server refuses some of the changes');
  }
}

/** The server has understood the request and won't do it, however often it is asked. */
export const isRefusal = (failure: unknown) => [400, 404, 409, 410, 422].includes(readApiError(failure).status);

/** It goes a second time before anybody is told: that shows whether a line is to blame, or the server was only busy. */
export const goesAgain = (failure: unknown) =>
  isRefusal(failure) || readApiError(failure).status === API_ERROR_CODES.TOO_MANY_REQUESTS;
