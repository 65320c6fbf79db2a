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
    const control = element.tabIndex < 0 ? utilService.getFocusableElements(element)[0] : element;
    control?.focus({ preventScroll: true });
    // The list shows from its first row on, unless the focus would be lost to the keyboard.
    if (control?.matches(':focus-visible')) control.scrollIntoView({ block: 'nearest' });
  }, [router, utilService]);
}
