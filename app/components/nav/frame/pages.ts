import type { Services } from '../../../shell/services';

/** Returns the name of the current state, or an empty string before the first page. Observable. */
export function getCurrentState({ getHistory, router }: Services): string {
  void getHistory().location;
  return router.globals.current.name ?? '';
}

/** Parameters for links between shop pages. Without them a link would inherit filters, sorting and page number. */
export const RESET_FILTERS = {
  tags: null,
  group_display_name: null,
  offer_sources: null,
  brand_name: null,
  brand_names: null,
  page: null,
  sort: null,
};
