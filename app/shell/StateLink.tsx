import type { RawParams, TransitionOptions } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import type { ComponentProps, MouseEvent } from 'react';
import { hasPage, prefetchPage } from './page';
import { useServices } from './services';

export interface StateLinkProps extends Omit<ComponentProps<'a'>, 'href'> {
  to: string;
  params?: RawParams;
  options?: TransitionOptions;
}

/**
 * Link to a state of the router. Renders nothing if the shop has no such page. Prefetches the page's chunk on hover.
 */
export const StateLink = observer(function StateLink({ to, params, options, onClick, ...anchor }: StateLinkProps) {
  const services = useServices();
  const { router } = services;

  function handleClick(event: MouseEvent<HTMLAnchorElement>) {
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
      onClick={handleClick}
    />
  );
});

/**
 * True for a plain left click, which the router may handle. The browser handles new tabs, downloads and other targets.
 */
export function isPlainLinkClick(event: MouseEvent<HTMLAnchorElement>) {
  const { target } = event.currentTarget;
  return (
    !event.defaultPrevented &&
    event.button === 0 &&
    !(event.metaKey || event.ctrlKey || event.shiftKey || event.altKey) &&
    (!target || target === '_self')
  );
}
