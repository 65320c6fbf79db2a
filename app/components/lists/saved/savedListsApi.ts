/*
 * Sends the requests that read and change saved lists through the `http` service of the services
 * passed in. The functions keep no state, so merging, queueing and refreshing are up to
 * `SavedLists`.
 */
import { ignoreNotFound } from '../../../platform/http/apiFailure';
import type { Id, ListReply } from '../../../shared/records/common';
import type { ListItem, SavedList } from '../../../shared/records/savedList';
import type { Services } from '../../../shell/services';

const PATH = 'user_lists';

export const getAll = ({ http }: Services, quiet: boolean) =>
  http.request<ListReply<SavedList>>('GET', [PATH], { needs: 'items', quiet });

/**
 * Pricing is left out unless requested; `SavedLists.update` passes false explicitly because it
 * needs this reply only to merge changes.
 */
export const get = ({ http }: Services, id: Id, require_pricing = false, quiet = false) =>
  http.request<SavedList>('GET', [PATH, id], { query: { require_pricing }, needs: 'items', quiet });

/** `quiet`: `SavedLists` shows the error, unless only the response was lost. */
export const create = ({ http }: Services, list: { name: string; items: readonly ListItem[] }) =>
  http.request<SavedList>('POST', [PATH], { body: list, quiet: true });

/** `quiet`: `SavedLists` shows the error, unless a newer change follows. */
export const update = ({ http }: Services, { id, ...list }: SavedList & { require_pricing?: boolean }) =>
  http.request<SavedList>('PUT', [PATH, id], { body: { id, ...list }, needs: 'items', quiet: true });

/**
 * Deleting twice has the same result as deleting once, so the request may be repeated, and a 404
 * just means that the list is already gone.
 */
export const remove = ({ http }: Services, id: Id) =>
  ignoreNotFound(http.request('DELETE', [PATH, id], { body: {}, quiet: [404], isRepeatable: true }));
