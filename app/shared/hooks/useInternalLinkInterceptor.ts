import { useEffect } from 'react';
import type { ShopHistory } from '../../shell/history';
import { useServices } from '../../shell/services';

/**
 * Handles clicks on plain links to the shop's pages with the router instead of a page load. Ignores links that are
 * already handled, open a new tab, download, or are marked with `data-bypass`.
 */
export function useInternalLinkInterceptor(history: ShopHistory) {
  const { utilService } = useServices();
  useEffect(() => {
    function handleClick(event: MouseEvent) {
      // `composedPath` also finds links in the shadow DOM of the retailer's header.
      const [target] = event.composedPath();
      const link = target instanceof Element ? target.closest('a') : null;
      const url = link?.getAttribute('href');
      if (!link || !url || !/^\/(?!\/)/.test(url) || link.matches('[ui-sref], [data-bypass], [download]')) return;
      const opensElsewhere = event.button || event.metaKey || event.ctrlKey || event.shiftKey || event.altKey;
      if (event.defaultPrevented || opensElsewhere || (link.target && link.target !== '_self')) return;
      if (!utilService.getStateFromPath(url.replace(/[?#].*/, ''))) return;
      event.preventDefault();
      history.push(url);
    }
    document.addEventListener('click', handleClick);
    return () => document.removeEventListener('click', handleClick);
  }, [history, utilService]);
}
