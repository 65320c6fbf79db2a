import type { RawParams, TransitionOptions } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import type { ComponentProps, MouseEvent } from 'react';
import { hasPage, prefetchPage } from './page';
import { useServices } from './services';

export interface StateLinkProps extends Omit<ComponentProps<'a'>, 'href'> {
  /** Name of the state that the link opens. */
  to: string;
  params?: RawParams;
  options?: TransitionOptions;
}

/**
 * A link to a page of the shop; nothing while the shop has no such page. It has an address, so that it opens in another
 * tab as well. The page's code is fetched as soon as the pointer is over it.
 */
export const StateLink = observer(function StateLink({ to, params, options, onClick, ...anchor }: StateLinkProps) {
  const services = useServices();
  const { router } = services;

  function follow(event: MouseEvent<HTMLAnchorElement>) {
    onClick?.(event);
    if (!isPlainLinkClick(event)) return;
    event.preventDefault();
    router.stateService.go(to, params, options);
  }

  if (!hasPage(services, to)) return null;
  return (
    <a
      onPointerEnter={() => prefetchPage(services, to)}
      {...anchor}
      href={router.stateService.href(to, params, options) ?? undefined}
      onClick={follow}
    />
  );
});

/** Whether a click on a link is meant for this page; the others belong to the browser. */
export function isPlainLinkClick(event: MouseEvent<HTMLAnchorElement>) {
  const { target } = event.currentTarget;
  return (
    !event.defaultPrevented &&
    event.button === 0 &&
    !(event.metaKey || event.ctrlKey || event.shiftKey || event.altKey) &&
    (!target || target === '_self')
  );
}
