import { useServices } from '../../../shell/services';

export const TYPEAHEAD_LIST_ID = 'typeahead-search-results-list';

/** Returns the ARIA props of the search field. */
export function useTypeaheadAccessibility(isOpen: boolean) {
  const { isMobile } = useServices().mobileService;
  return { 'aria-expanded': isMobile ? undefined : isOpen };
}
