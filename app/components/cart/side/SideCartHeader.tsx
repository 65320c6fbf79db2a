/*
 * Renders the top bar of the side cart with its title, a menu of cart actions and the controls for
 * closing. With the hosted checkout there is a separate close button; without it the title itself
 * is a button that opens and closes the panel. On the side cart's own page both are left out.
 * Sorting is reported through `onSort`, as the chosen order is kept by the parent.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { DropdownMenu, type MenuItem } from '../../../shared/kit/DropdownMenu';
import { FontIcon } from '../../../shared/kit/Icon';
import { type Services, useServices } from '../../../shell/services';
import { ListPrintService } from '../../lists/print/listPrintService';
import type { ListSort } from '../core/listSorts';
import { texts } from './texts';

/**
 * `SideCartPanel` builds a selector from this class for its focus trap, so it is more than a
 * styling hook.
 */
export const CLOSE_BUTTON = 'side-cart-close-button';

/** Title and accessible name of the side cart. */
export function getSideCartLabel({ auth, config }: Services) {
  const { cart, sideCartTitleLabel } = texts;
  const { shortTitle, title } = config.shoppingSelector.instore as { shortTitle?: string; title: string };
  // A configured side cart title wins over everything else. Otherwise an in-store list uses its
  // short title, or the full title if there is no short one, and an order uses the general cart
  // text.
  return sideCartTitleLabel || (auth.getContext().intent === 'instore' ? shortTitle || title : cart);
}

interface SideCartHeaderProps {
  onSort: (sort: ListSort) => void;
  /** The side cart is a page of its own, which can't be opened or closed. */
  isPage?: boolean;
}

/** Title, menu and close button of the side cart. */
export const SideCartHeader = observer(function SideCartHeader({ onSort, isPage }: SideCartHeaderProps) {
  const services = useServices();
  const { auth, cartService, config, mobileService, rootScope, sideCartService } = services;
  const { emptyCart, emptyList, print, sortByAisle, sortByDepartment } = texts;
  const { isMobile } = mobileService;
  const isList = auth.getContext().intent === 'instore';
  const label = getSideCartLabel(services);

  // Passes on the same label that the header shows, so the printed list and the screen agree on
  // the title.
  function printCart() {
    services.analytics.logEvent('side cart print button', 'click');
    void services.get(ListPrintService).printList(cartService.shownItems, label);
  }

  // Entries whose condition fails become `false` and are filtered out before the menu gets them.
  // An in-store list on a larger screen with aisles enabled has four entries; a cart for an order
  // on mobile has just the one for emptying it. `disableAisles` removes both sort entries, not
  // only the one by aisle.
  const items: (MenuItem | false)[] = [
    { label: isList ? emptyList : emptyCart, icon: 'icon-delete', onSelect: () => void cartService.clear() },
    !isMobile && { label: print, icon: 'icon-print', onSelect: printCart },
    isList && !config.disableAisles && { label: sortByAisle, icon: 'icon-sort', onSelect: () => onSort('aisle') },
    isList &&
      !config.disableAisles && { label: sortByDepartment, icon: 'icon-sort', onSelect: () => onSort('category') },
  ];

  // `false` on a page of its own, which React renders as nothing. On mobile the button precedes
  // the title as a back arrow, elsewhere it comes last in the bar.
  const close = !isPage && (
    <Button
      className={CLOSE_BUTTON}
      variant="plain"
      round
      iconBefore={isMobile ? 'icon-chevron-left' : 'icon-close'}
      aria-label={texts.aria.closeCart}
      onClick={() => rootScope.broadcast('sideCart', 'close')}
    />
  );

  return (
    <div className="side-cart-header">
      {config.oneCart.enabled || isPage ? (
        <>
          {isMobile && close}
          <h2 className="title">{label}</h2>
        </>
      ) : (
        <h2 className="title">
          <button
            type="button"
            aria-expanded={rootScope.isSideCartOpen}
            onClick={() =>
              rootScope.isSideCartOpen ? sideCartService.closeSideCart() : sideCartService.openSideCart()
            }
          >
            <FontIcon className={rootScope.isSideCartOpen ? 'icon-chevron-right' : 'icon-chevron-left'} />
            {label}
          </button>
        </h2>
      )}
      <DropdownMenu
        align="end"
        items={items.filter((item) => item !== false)}
        trigger={(props) => (
          <Button {...props} variant="plain" round iconBefore="icon-more" aria-label={texts.aria.moreCartOptions} />
        )}
      />
      {config.oneCart.enabled && !isMobile && close}
    </div>
  );
});
