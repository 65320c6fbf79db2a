import { useEffect, useRef, useState } from 'react';
import { useCloseOnBack } from '../../../shared/hooks/closing';
import { useServices } from '../../../shell/services';
import { MobileBarState } from './mobileBarState';

/**
 * Returns the state of the mobile bar and a ref for the header. The header traps the focus while the search is open.
 */
export function useMobileBar<Header extends HTMLElement>() {
  const services = useServices();
  const { cartService, utilService } = services;
  const header = useRef<Header>(null);
  const [bar] = useState(() => new MobileBarState(services));

  useEffect(() => bar.start(), [bar]);
  useEffect(() => {
    if (!cartService.cart && !cartService.isFetching) cartService.fetch().catch(() => {});
  }, [cartService]);
  useEffect(() => {
    if (bar.searching && bar.focusSearchBar && header.current) return utilService.trapFocusOn(header.current);
  }, [bar.searching, bar.focusSearchBar, utilService]);
  useCloseOnBack(bar.searching, () => bar.focusSearch());
  return { bar, header };
}
