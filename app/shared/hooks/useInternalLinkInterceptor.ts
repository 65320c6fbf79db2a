import { useEffect } from 'react';
import type { ShopHistory } from '../../shell/history';
import { useServices } from '../../shell/services';

/**
 * Opens the shop's pages in place when a plain link leads to them. Links that have been followed by then, those for
 * another window and those marked with `data-bypass` stay the browser's, as do files and other addresses of the host.
 */
export function useInternalLinkInterceptor(history: ShopHistory) {
  const { utilService } = useServices();
  useEffect(() => {
    function follow(event: MouseEvent) {
      // Also in the header of the retailer's web site, which has a tree of its own.
      const [pressed] = event.composedPath();
      const link = pressed instanceof Element ? pressed.closest('a') : null;
      const address = link?.getAttribute('href');
      if (!link || !address || !/^\/(?!\/)/.test(address) || link.matches('[ui-sref], [data-bypass], [download]'))
        return;
      const opensElsewhere = event.button || event.metaKey || event.ctrlKey || event.shiftKey || event.altKey;
      if (event.defaultPrevented || opensElsewhere || (link.target && link.target !== '_self')) return;
      if (!utilService.getStateFromPath(address.replace(/[?#].*/, ''))) return;
      event.preventDefault();
      history.push(address);
    }
    document.addEventListener('click', follow);
    return () => document.removeEventListener('click', follow);
  }, [history, utilService]);
}
