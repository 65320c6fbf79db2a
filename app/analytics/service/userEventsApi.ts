/*
 * Posts page views and action links quietly, leaving failures to the caller.
 */
import { hrefPath } from '../../platform/http/path';
import type { ActionLink } from '../../shared/records/common';
import type { Services } from '../../shell/services';

// Tracking requests show no errors.
const quiet = true;

export const postPageView = ({ http }: Services, page: string) =>
  http.request<unknown>('POST', ['user_events', page], { body: {}, quiet });

/**
 * The link's own query is parsed into `query`. Without a "?" it is empty; of repeated parameters,
 * the last one wins.
 */
export const postActionLink = ({ http }: Services, { href, data }: ActionLink) =>
  http.request<unknown>('POST', hrefPath(href), {
    query: Object.fromEntries(new URLSearchParams(href.split('?')[1])),
    body: data,
    quiet,
  });
