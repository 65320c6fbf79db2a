import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { StateLink, type StateLinkProps } from '../../shell/StateLink';
import { useServices } from '../../shell/services';
import { useAnalyticsProps } from '../hooks/useAnalyticsProps';
import { SafeLink } from '../markup/SafeLink';

/** What analytics are told of a click. */
export interface ClickAnalytics {
  category: string;
  label?: string;
  value?: unknown;
}

/** To a state with `to` and `params`, or to an address of the shop with `href`. */
type AnalyticsLinkProps = { clickAnalytics?: ClickAnalytics } & (
  | StateLinkProps
  | (ComponentProps<'a'> & { href: string; to?: undefined })
);

/** A link to a page of the shop that tells analytics of clicks. */
export function AnalyticsLink({ clickAnalytics, ...props }: AnalyticsLinkProps) {
  const { click } = useAnalyticsProps();
  const { category, label, value } = clickAnalytics ?? {};
  const link = { ...props, ...(category && click(category, 'click', label, value)), 'data-bypass': true };
  return link.to === undefined ? <SafeLink {...link} /> : <StateLink {...link} />;
}

/** The same for menus: it shows whether its page is open. */
export const AnalyticsNavLink = observer(function AnalyticsNavLink({ className = '', ...props }: AnalyticsLinkProps) {
  const { getHistory, router } = useServices();
  // Read in any case: with it the link follows every change of page.
  const { pathname } = getHistory().location;
  const isActive =
    props.to === undefined ? leadsTo(props.href, pathname) : router.stateService.includes(props.to, props.params);
  return (
    <AnalyticsLink
      {...props}
      className={isActive ? `${className} active` : className}
      aria-current={isActive ? 'page' : undefined}
    />
  );
});

/** Whether the page stands at the address or under it. Every page stands under the first one. */
function leadsTo(href: string, pathname: string) {
  const path = href.replace(/[?#].*|\/$/g, '');
  return path ? `${pathname}/`.startsWith(`${path}/`) : pathname === '/';
}
