/*
 * Renders a menu entry as a plain anchor or as a router link, with the same analytics and
 * attributes for both. The menus decide which entry is current and whether its `link` may be used.
 */
import { observer } from 'mobx-react-lite';
import type { ComponentProps, MouseEvent } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import { cleanShopParams } from '../../../shared/util/values';
import { StateLink } from '../../../shell/StateLink';

interface MenuLinkProps extends ComponentProps<'a'> {
  entry: ShopNavItem;
  isCurrent?: boolean;
  /** Uses the entry's `link` instead of its state, if available. */
  useLink?: boolean;
}

/** Link of the shop menus. Keeps the selected tags and resets the page number. */
export const MenuLink = observer(function MenuLink({
  entry,
  isCurrent,
  useLink,
  children = entry.name,
  ...anchor
}: MenuLinkProps) {
  const { click } = useAnalyticsProps();
  const { link, state = '', params } = entry;
  const props = {
    ...anchor,
    'aria-current': isCurrent ? ('page' as const) : undefined,
    ...click('catalog menu link', 'click'),
    // Comes after `...anchor`, so it replaces an `onClick` of the caller. The class goes straight
    // to the menu's DOM node, without a render, and is skipped for the current page.
    onClick: (event: MouseEvent<HTMLAnchorElement>) => {
      if (!isCurrent) event.currentTarget.closest('.shop-menu')?.classList.add('going');
    },
    children,
  };
  // Paths must start at the root to work on any page: 'stores/5' becomes '/stores/5', while
  // '/stores/5' and 'https:' links stay unchanged.
  if (useLink && link) return <a {...props} href={/^(\/|https?:)/.test(link) ? link : `/${link}`} />;
  return <StateLink {...props} to={state} params={cleanShopParams(params)} />;
});
