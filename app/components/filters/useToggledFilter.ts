import { useEffect } from 'react';
import { useServices } from '../../shell/services';

/**
 * For pages with a list: gives the focus back to the filter that has led there, once. The parameter `toggledFilterId`
 * names it, or what it stood in; where that is gone as well, the page's header has the focus.
 */
export function useToggledFilter() {
  const { router, utilService } = useServices();
  useEffect(() => {
    const { params } = router.globals;
    const id: string | null = params.toggledFilterId;
    if (!id) return;
    params.toggledFilterId = null;
    const element = document.getElementById(id) ?? document.querySelector<HTMLElement>('.page-header');
    if (!element) return;
    if (element.tabIndex < 0) utilService.focusWithin(element, 0);
    else element.focus();
  }, [router, utilService]);
}
