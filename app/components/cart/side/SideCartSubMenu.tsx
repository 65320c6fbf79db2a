/*
 * Draws the heading of the cart or in-store list on phones, and a bottom panel with actions for
 * the whole list. The actions come in as props; the code here decides which of them apply, from
 * the page, the shopper's intent and the configuration. `isOpen` links the two halves: the menu
 * button sets it, and a chosen entry, the close button, the panel or a click on the mobile header
 * clears it.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { FontIcon, type IconClass } from '../../../shared/kit/Icon';
import { Panel } from '../../../shared/kit/Panel';
import type { CartItem } from '../../../shared/records/cart';
import { useServices } from '../../../shell/services';
import { ShareListButton } from '../../lists/print/ShareListButton';
import './SideCartSubMenu.css';
import { texts } from './texts';

interface SideCartSubMenuProps {
  /** Opens the dialog for the sort order. */
  sortList: () => void;
  /** Name of the current sort order. */
  currentSortType?: string;
  emptyList: () => void;
  /** True while the caller shows its view for notes and substitutions. */
  showNotesSubstitutions?: boolean;
  /**
   * Without this callback the entry for notes and substitutions is left out. It receives the
   * opposite of `showNotesSubstitutions`.
   */
  onShowNotesSubstitutionsChange?: (isShown: boolean) => void;
  /**
   * Read, like `sortedProducts`, only for the share button.
   */
  sortedCategories: readonly string[];
  sortedProducts: Record<string, CartItem[]>;
  uncheckAllItems: () => void;
  deleteCheckedItems: () => void;
  /**
   * Above zero, it adds two entries to the menu of an in-store list, one of them with the count in
   * its label.
   */
  checkedItemsCount: number;
}

interface MenuConfig {
  /**
   * When false, the button is a round icon with a fixed label, and the other fields are ignored.
   */
  useCustomMenu: boolean;
  /** Text key of the button. */
  labelKey?: string;
  icon?: IconClass;
  isUppercase?: boolean;
}

/** Title of the list, with a menu of actions for all its items. Only on phones. */
export const SideCartSubMenu = observer(function SideCartSubMenu(props: SideCartSubMenuProps) {
  const { checkedItemsCount, onShowNotesSubstitutionsChange, showNotesSubstitutions = false } = props;
  const { auth, cartService, config, mobileService, rootScope, router } = useServices();
  const { click } = useAnalyticsProps();
  // The initializer runs once, so this stays the page at mount, even if the route changes while
  // the component remains.
  const [page] = useState(() => router.globals.current.name);
  // Also fixed at mount. It decides only whether the entry for emptying carries click analytics.
  const [wasModifyingOrder] = useState(() => rootScope.modifyingOrder);
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  useEffect(() => rootScope.on('MOBILE_HEADER_CLICKED', () => setOpen(false)), [rootScope]);
  // Has to stay below the hooks: React needs the same hooks in the same order at each render, even
  // if `isMobile` changes.
  if (!mobileService.isMobile) return null;

  const { cart, deleteCheckedItems, empty, list, notesOnSubstitution, sortBy, uncheckAllItems } = texts;
  const { inStoreList, reviewCart } = texts;
  const isInStoreList = auth.getContext().intent === 'instore';
  const isList = page === 'main.inStoreList.review' || page === 'offlineList';
  const isOnListPage = isList || page === 'main.sideCart';
  const isClassicCartPage = page === 'main.checkout.cart' && !config.newCheckoutFlow.cartReviewPage.enabled;
  // `isList` leaves out `main.sideCart`, so the share entry does not appear on that page, although
  // the sort entry can.
  const canShare = mobileService.isMobileApp() && config.shoppingSelector.instore.exists && isList;
  const menu = (isInStoreList ? config.userList : config.cartReview).mobile.menu as MenuConfig;

  // Builds a menu entry that runs its action first and then closes the panel. A promise returned
  // by the action is not awaited, so the panel closes while a request may still be under way.
  const renderEntry = (text: ReactNode, run: () => void, analytics = {}) => (
    <li>
      <Button
        variant="plain"
        fullWidth
        {...analytics}
        onClick={() => {
          run();
          close();
        }}
      >
        {text}
      </Button>
    </li>
  );

  return (
    <>
      {!showNotesSubstitutions && (
        <div className="side-sub-menu-bar">
          <h2>
            {isClassicCartPage && <FontIcon className="icon-note" />}{' '}
            {isList && isInStoreList ? inStoreList : reviewCart}
          </h2>
          <MenuButton menu={menu} isOpen={isOpen} onClick={() => setOpen(true)} />
        </div>
      )}
      <Panel side="bottom" open={isOpen} onClose={close} label={texts.cartActions}>
        <Button
          className="side-sub-menu-close-button"
          variant="plain"
          round
          iconBefore="icon-close"
          aria-label={texts.aria.modalClose}
          onClick={close}
        />
        <ul className="side-sub-menu">
          {isOnListPage &&
            isInStoreList &&
            !config.disableAisles &&
            renderEntry(
              `${sortBy}: ${props.currentSortType ?? ''}`,
              props.sortList,
              click('side cart sub menu sort cart modal button', 'click'),
            )}
          {!isList &&
            onShowNotesSubstitutionsChange &&
            renderEntry(notesOnSubstitution, () => onShowNotesSubstitutionsChange(!showNotesSubstitutions))}
          {renderEntry(
            `${empty} ${isInStoreList ? list : cart}`,
            props.emptyList,
            wasModifyingOrder ? {} : click('side cart sub menu empty cart button', 'click'),
          )}
          {canShare && (
            <li>
              <ShareListButton
                customItems={cartService.getCustomItems()}
                sortedProducts={props.sortedProducts}
                sortedCategories={props.sortedCategories}
              />
            </li>
          )}
          {checkedItemsCount > 0 && isInStoreList && (
            <>
              {renderEntry(uncheckAllItems, props.uncheckAllItems)}
              {renderEntry(`${deleteCheckedItems} (${checkedItemsCount})`, props.deleteCheckedItems)}
            </>
          )}
        </ul>
      </Panel>
    </>
  );
});

const MenuButton = observer(function MenuButton({
  menu,
  isOpen,
  onClick,
}: {
  menu: MenuConfig;
  isOpen: boolean;
  onClick: () => void;
}) {
  const { lang } = useServices();
  const { icon, isUppercase, labelKey = '', useCustomMenu } = menu;
  // `as const` keeps the literal types, so that the spread fits the props of `Button` instead of
  // widening `variant` to any string.
  const button = { variant: 'plain', 'aria-expanded': isOpen, 'aria-haspopup': 'dialog', onClick } as const;
  if (!useCustomMenu)
    return (
      <Button
        {...button}
        round
        iconBefore="icon-more"
        aria-label={`${texts.aria.openModal} ${texts.aria.cartActions}`}
      />
    );
  // If the lookup gives null or undefined, the label is empty rather than the word "undefined".
  const label = String(lang.getValue(labelKey) ?? '');
  return (
    <Button {...button} iconBefore={icon}>
      {isUppercase ? label.toUpperCase() : label}
    </Button>
  );
});
