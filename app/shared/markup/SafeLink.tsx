import { observer } from 'mobx-react-lite';
import type { ComponentProps, MouseEvent } from 'react';
import { isSafeLinkUrl } from '../../shell/urls';
import { isPlainLinkClick } from '../../shell/StateLink';
import { type Services, useServices } from '../../shell/services';
import { parseUrl } from '../util/text';

/** A link whose address comes from data. A page of the shop opens in place, everything else as the browser does it. */
export const SafeLink = observer(function SafeLink({ href, onClick, ...anchor }: ComponentProps<'a'>) {
  const services = useServices();

  function follow(event: MouseEvent<HTMLAnchorElement>) {
    onClick?.(event);
    const page = href && isPlainLinkClick(event) && pageOf(href, services);
    if (!page) return;
    event.preventDefault();
    services.getHistory().push(page);
  }

  return (
    <a
      {...anchor}
      href={href && isSafeLinkUrl(href) ? services.utilService.getPrependHashIfNeeded(href) : undefined}
      rel={anchor.target ? 'noopener noreferrer' : undefined}
      onClick={follow}
    />
  );
});

function pageOf(href: string, { utilService }: Services) {
  const url = href.startsWith('#') ? undefined : parseUrl(href, window.location.href);
  const isPage = url && utilService.isLinkInternal(url.href) && utilService.getStateFromPath(url.pathname);
  return isPage ? url.pathname + url.search + url.hash : undefined;
}
