import { useEffect } from 'react';
import { getFocusableElements } from '../../shared/util/focusTrap';
import { useServices } from '../../shell/services';

/** Element id of the filter bar. As `toggledFilterId` it focuses the first filter. */
export const FILTERS_ID = 'filters-bar';

/**
 * Restores the focus on list pages, which are re-entered after each change of a filter. The parameter `toggledFilterId`
 * contains the id of the element or its group. If neither exists, the page header gets the focus.
 */
export function useToggledFilter() {
  const { router } = useServices();
  useEffect(() => {
    const { params } = router.globals;
    const id: string | null = params.toggledFilterId;
    if (!id) return;
    params.toggledFilterId = null;
    const element = document.getElementById(id) ?? document.querySelector<HTMLElement>('.page-header');
    if (!element) return;
    const control = element.tabIndex < 0 ? getFocusableElements(element)[0] : element;
    control?.focus({ preventScroll: true });
    // Only scrolls for keyboard users; otherwise the start of the list stays visible.
    if (control?.matches(':focus-visible')) control.scrollIntoView({ block: 'nearest' });
  }, [router]);
}
