import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { StateLink, type StateLinkProps } from '../../shell/StateLink';
import { useServices } from '../../shell/services';
import { useAnalyticsProps } from '../hooks/useAnalyticsProps';
import { SafeLink } from '../markup/SafeLink';

/** Fields of the analytics event. */
export interface ClickAnalytics {
  category: string;
  label?: string;
  value?: unknown;
}

/** A link to a state (`to`, `params`) or a URL (`href`). */
type AnalyticsLinkProps = { clickAnalytics?: ClickAnalytics } & (
  | StateLinkProps
  | (ComponentProps<'a'> & { href: string; to?: undefined })
);

/** Link that logs clicks to analytics. */
export function AnalyticsLink({ clickAnalytics, ...props }: AnalyticsLinkProps) {
  const { click } = useAnalyticsProps();
  const { category, label, value } = clickAnalytics ?? {};
  const link = { ...props, ...(category && click(category, 'click', label, value)), 'data-bypass': true };
  return link.to === undefined ? <SafeLink {...link} /> : <StateLink {...link} />;
}

/** Like `AnalyticsLink`, but marks the link of the current page. For menus. */
export const AnalyticsNavLink = observer(function AnalyticsNavLink({ className = '', ...props }: AnalyticsLinkProps) {
  const { getHistory, router } = useServices();
  // Always read, because it makes the component observe transitions.
  const { pathname } = getHistory().location;
  const isActive =
    props.to === undefined ? isCurrentPath(props.href, pathname) : router.stateService.includes(props.to, props.params);
  return (
    <AnalyticsLink
      {...props}
      className={isActive ? `${className} active` : className}
      aria-current={isActive ? 'page' : undefined}
    />
  );
});

/** True if the current path equals `href` or is below it. "/" only matches itself. */
function isCurrentPath(href: string, pathname: string) {
  const path = href.replace(/[?#].*|\/$/g, '');
  return path ? `${pathname}/`.startsWith(`${path}/`) : pathname === '/';
}
