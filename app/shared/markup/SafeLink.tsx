/*
 * Renders an anchor and decides on each click who navigates. `handleClick` runs the caller's
 * `onClick` first and then asks `findPage` for a path; only if there is one does it cancel the
 * browser's navigation and push the path to the history.
 */
import { observer } from 'mobx-react-lite';
import type { ComponentProps, MouseEvent } from 'react';
import { isPlainLinkClick } from '../../shell/StateLink';
import { type Services, useServices } from '../../shell/services';
import { isSafeLinkUrl } from '../../shell/urls';
import { parseUrl } from '../util/text';

/** Link with a URL from data. Drops unsafe URLs. The router opens pages of the shop, the browser all others. */
export const SafeLink = observer(function SafeLink({ href, onClick, ...anchor }: ComponentProps<'a'>) {
  const services = useServices();

  function handleClick(event: MouseEvent<HTMLAnchorElement>) {
    onClick?.(event);
    const page = href && isPlainLinkClick(event) && findPage(href, services);
    if (!page) return;
    event.preventDefault();
    services.getHistory().push(page);
  }

  return (
    <a
      {...anchor}
      href={href && isSafeLinkUrl(href) ? services.utilService.getPrependHashIfNeeded(href) : undefined}
      rel={anchor.target ? 'noopener noreferrer' : undefined}
      onClick={handleClick}
    />
  );
});

function findPage(href: string, { utilService }: Services) {
  // Relative URLs are resolved against the current address. Those that start with `#` are left to
  // the browser.
  const url = href.startsWith('#') ? undefined : parseUrl(href, window.location.href);
  const isPage = url && utilService.isLinkInternal(url.href) && utilService.getStateFromPath(url.pathname);
  return isPage ? url.pathname + url.search + url.hash : undefined;
}
