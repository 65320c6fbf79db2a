import type { Services } from '../../../shell/services';

/** Name of the page's state; empty before the first page. Who reads it in an `observer` follows every change of page. */
export function getCurrentState({ getHistory, router }: Services): string {
  void getHistory().location;
  return router.globals.current.name ?? '';
}

/** Parameters of a link to a page of the shop: what filtered and sorted the page before stays behind. */
export const RESET_FILTERS = {
  tags: null,
  group_display_name: null,
  offer_sources: null,
  brand_name: null,
  brand_names: null,
  page: null,
  sort: null,
};
