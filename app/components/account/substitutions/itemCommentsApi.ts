/*
 * Sends the list, change and removal requests for item comments, all under one path.
 */
import { ignoreNotFound } from '../../../platform/http/apiFailure';
import type { Id, ListReply } from '../../../shared/records/common';
import type { ItemComment } from '../../../shared/records/itemComment';
import type { Services } from '../../../shell/services';

const PATH = 'item_comments';

/** Quiet, because the comments are optional. */
export const fetchAll = ({ http }: Services) =>
  http.request<ListReply<ItemComment>>('GET', [PATH], { needs: 'items', quiet: true });

/**
 * The body always carries both editable fields, so the caller has to pass the current value of the
 * one it leaves alone.
 */
export const update = ({ http }: Services, { id, comment, allow_sub }: ItemComment) =>
  http.request<unknown>('PUT', [PATH, id], { body: { comment, allow_sub }, waitsForRetry: true });

/**
 * An entry that is already gone counts as removed.
 */
export const remove = ({ http }: Services, id: Id) =>
  ignoreNotFound(http.request('DELETE', [PATH, id], { quiet: [404], waitsForRetry: true }));
