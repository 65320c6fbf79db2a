import { useEffect } from 'react';
import { useServices } from '../../shell/services';

/**
 * For pages with a list, which are entered anew with each change of a filter: focuses that filter again. The parameter
 * `toggledFilterId` is the id of its element, or of the group around it. If neither is there, the header has the focus.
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
