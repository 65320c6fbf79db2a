/*
 * Places a page's content beside its menu, or below a collapsible one if space is short.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Disclosure } from '../../../shared/kit/Disclosure';
import { useMediaQuery } from '../../../shared/kit/useMediaQuery';
import { useServices } from '../../../shell/services';
import './Columns.css';
import { texts } from './texts';

interface ColumnsProps {
  view: 'shop' | 'search';
  /**
   * A falsy menu, such as the `false` that `ShopLayout` passes on mobile, removes the whole side
   * column.
   */
  menu?: ReactNode;
  children: ReactNode;
}

/** Layout with an optional side menu. In narrow windows or with large text, the menu is collapsed above the content. */
export const Columns = observer(function Columns({ view, menu, children }: ColumnsProps) {
  // Used as a key, so a new path remounts the menu collapsed, while a change of only the query
  // leaves it open.
  const { pathname } = useServices().getHistory().location;
  // In media queries, rem follows the browser's font size: 40rem is 640px at 16px, but 960px at
  // 24px.
  const isNarrow = useMediaQuery('(width < 40rem)');
  return (
    <div className="shop-layout" data-menu={Boolean(menu) || undefined}>
      {menu && (
        <aside>
          {isNarrow ? (
            <Disclosure key={pathname} label={texts.foldedMenu}>
              {menu}
            </Disclosure>
          ) : (
            menu
          )}
        </aside>
      )}
      <div className={`view ${view}`}>{children}</div>
    </div>
  );
});
