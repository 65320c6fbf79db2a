import { useServices } from '../../../shell/services';

export const TYPEAHEAD_LIST_ID = 'typeahead-search-results-list';

/** Props of the text field whose suggestions are open or not. */
export function useTypeaheadAccessibility(isOpen: boolean) {
  const { isMobile } = useServices().mobileService;
  return { 'aria-expanded': isMobile ? undefined : isOpen };
}
