/*
 * Builds a strip of links from `useShopMenu`: configured links first, then a link to the whole
 * level, the entries, and more configured links. The strip scrolls to the current entry.
 */
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import type { TextLink } from '../../../shell/config/builtin/catalog';
import { useServices } from '../../../shell/services';
import { MenuLink } from './MenuLink';
import { useScrollToCurrent } from './useScrollToCurrent';
import { type ShopMenuProps, useShopMenu } from './useShopMenu';
import './MobileShopMenu.css';
import { texts } from './texts';

/** Scrollable menu on phones with the entries below the page or, if there are none, its siblings. */
export const MobileShopMenu = observer(function MobileShopMenu(props: ShopMenuProps) {
  const { config } = useServices();
  const { click } = useAnalyticsProps();
  const { children, siblings, showSiblings, isCurrent, getId } = useShopMenu(props);
  const { parents, current } = props.tree;
  const strip = useRef<HTMLUListElement>(null);
  const entries = showSiblings ? siblings : children;
  // The page whose children are listed: the last parent if siblings are shown, otherwise the
  // current page. It names the menu and is the target of the first entry link. On a page without
  // parents it can be undefined, and the link is then omitted.
  const all = showSiblings ? parents.at(-1) : current;

  // Must stay above the early return, because React needs the same hooks in each render.
  useScrollToCurrent(strip, entries.length);

  if (!entries.length) return null;

  // The second parameter replaces the entry's name. Callers that use `map` must therefore wrap
  // this function, or the array index would be passed as the name.
  const entryLink = (entry: ShopNavItem, name = entry.name) => (
    <li key={`${entry.name} ${entry.id}`}>
      <MenuLink entry={entry} id={getId(entry)} isCurrent={isCurrent(entry)}>
        {name}
        {isCurrent(entry) && <span className="visually-hidden">{texts.current}</span>}
      </MenuLink>
    </li>
  );
  // Positions start at 0 in both lists; the category tells prepended and appended links apart.
  const links = (list: TextLink[], category: string) =>
    list.map(({ href, text }, position) => (
      <li key={href}>
        <a href={href} {...click(category, 'click', String(position))}>
          {text}
        </a>
      </li>
    ));
  const { appendedLinks, prependedLinks } = config.categoriesMenuAdditionalLinks;
  return (
    <nav className="shop-menu mobile-shop-menu" aria-label={all?.name}>
      <ul ref={strip} className="js-mobile-shop-menu">
        {links(prependedLinks, 'category menu prepended link')}
        {all && !('main.shop.flyer' in config.internalRedirects) && entryLink(all, texts.allEntries)}
        {entries.map((entry) => entryLink(entry))}
        {links(appendedLinks, 'category menu appended link')}
      </ul>
    </nav>
  );
});
