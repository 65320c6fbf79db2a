import { useEffect, useRef, useState } from 'react';
import { useCloseOnBack } from '../../../shared/hooks/closing';
import { trapFocusOn } from '../../../shared/util/focusTrap';
import { useServices } from '../../../shell/services';
import { MobileBarState } from './mobileBarState';

/**
 * Returns the state of the mobile bar and a ref for the header. The header traps the focus while the search is open.
 */
export function useMobileBar<Header extends HTMLElement>() {
  const services = useServices();
  const { cartService } = services;
  const header = useRef<Header>(null);
  const [bar] = useState(() => new MobileBarState(services));

  useEffect(() => bar.start(), [bar]);
  useEffect(() => {
    if (!cartService.cart && !cartService.isFetching) cartService.fetch().catch(() => {});
  }, [cartService]);
  useEffect(() => {
    if (bar.searching && bar.focusSearchBar && header.current) return trapFocusOn(header.current);
  }, [bar.searching, bar.focusSearchBar]);
  useCloseOnBack(bar.searching, () => bar.focusSearch());
  return { bar, header };
}
