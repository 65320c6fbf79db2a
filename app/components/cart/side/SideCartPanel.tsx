import { observer } from 'mobx-react-lite';
import { type KeyboardEvent, type MouseEvent, useEffect, useMemo, useState } from 'react';
import { useCloseOnBack } from '../../../shared/hooks/closing';
import { useTrapFocus } from '../../../shared/hooks/focus';
import { useSticky } from '../../../shared/hooks/useSticky';
import { focusWithin } from '../../../shared/util/focusTrap';
import { useServices } from '../../../shell/services';
import { texts as modifyTexts } from '../../checkout/modify/texts';
import type { ListSort } from '../core/listSorts';
import { hasOrderedLines } from '../flows/orderEditTab';
import { getOpenHandlers, useBump, useDelayedFalse, usePageClass } from './panelHooks';
import { SideCartContent } from './SideCartContent';
import { CLOSE_BUTTON, getSideCartLabel, SideCartHeader } from './SideCartHeader';
import './SideCart.css';
import { texts } from './texts';

/** Duration of the closing animation in milliseconds. */
const CLOSE_DURATION = 750;
const BUMP_DURATION = 200;

/**
 * Fits the permanent panel between the page's header and the lower edge of the window. The negative margin keeps it
 * from adding to the height of the page.
 */
function fitHeight(panel: HTMLElement) {
  // A short page ends above the lower edge.
  const end = Math.min(window.innerHeight, panel.parentElement?.getBoundingClientRect().bottom ?? Infinity);
  const height = end - Math.max(0, panel.getBoundingClientRect().top);
  Object.assign(panel.style, { height: `${height}px`, marginBottom: `${-height}px` });
}

interface SideCartPanelProps {
  /** True if the current page has a side cart. */
  isShown: boolean;
  isOpen: boolean;
}

/** Panel with the cart. Without the hosted checkout its edge is always visible. */
export const SideCartPanel = observer(function SideCartPanel({ isShown, isOpen }: SideCartPanelProps) {
  const services = useServices();
  const { cartService, config, eComLightService, mobileService, sideCartService } = services;
  const { isMobile } = mobileService;
  const hasOneCart = config.oneCart.enabled;
  const [sort, setSort] = useState<ListSort>('category');
  const sticky = useSticky({ offset: 113, minWidth: 1250, onCheck: hasOneCart ? undefined : fitHeight });
  const panel = sticky.ref;
  // While the panel is hidden, it can't be measured.
  useEffect(() => {
    if (isShown && !hasOneCart && panel.current) fitHeight(panel.current);
  }, [isShown, hasOneCart, panel]);
  const isVisible = useDelayedFalse(isOpen, CLOSE_DURATION);
  const isBumped = useBump(BUMP_DURATION);
  useTrapFocus(panel, isOpen && hasOneCart, `.${CLOSE_BUTTON}`);
  useCloseOnBack(isOpen && hasOneCart, () => sideCartService.closeSideCart());
  usePageClass('side-cart-is-open', hasOneCart && isVisible);
  const hasPageScrollbar = useMemo(() => isOpen && window.innerWidth > document.documentElement.clientWidth, [isOpen]);
  usePageClass('side-cart-holds-page', hasOneCart && isOpen, document.documentElement);
  usePageClass('side-cart-holds-width', hasOneCart && hasPageScrollbar, document.documentElement);

  const classes = {
    'show-full-height': isShown && hasOneCart,
    show: isShown && !hasOneCart,
    slideInRight: Boolean(cartService.cart),
    hover: isOpen,
    bump: isBumped && !hasOneCart,
    'ecom-light-mode': eComLightService.inEComLightMode,
    'non-sticky-height': hasOneCart,
    'over-chat': config.chatIntegration.enabled,
  };

  function closeOnEscape(event: KeyboardEvent) {
    // Menus inside the panel handle Escape themselves.
    if (event.key !== 'Escape' || event.defaultPrevented) return;
    event.preventDefault();
    sideCartService.closeSideCart();
  }

  const panelProps = {
    'aria-label': getSideCartLabel(services),
    onKeyDown: closeOnEscape,
    ...(hasOneCart
      ? { role: 'dialog', 'aria-modal': true, 'aria-hidden': isVisible ? undefined : true }
      : {
          role: 'region',
          style: isShown ? { ...sticky.style, bottom: 'auto' } : {},
          ...getOpenHandlers(services, panel),
        }),
  };

  return (
    <div
      ref={panel}
      id="side-cart-container"
      data-test="side-cart-sticky-container"
      className={`side-cart ${Object.keys(classes)
        .filter((name) => classes[name as keyof typeof classes])
        .join(' ')}`}
      {...panelProps}
    >
      {(isVisible || (isShown && !hasOneCart)) && (
        <>
          {!isMobile && <SkipLink to="#content" label={texts.aria.skipSideCart} text={texts.skipSideCart} />}
          <SideCartHeader onSort={setSort} />
          {hasOneCart && <EditedOrderNotice />}
          <SideCartContent sort={sort} onSort={setSort} />
          {!isMobile && (
            <SkipLink to="#side-cart-container" label={texts.aria.reviewSideCart} text={texts.reviewSideCart} />
          )}
        </>
      )}
    </div>
  );
});

/**
 * Says that the items belong to an order in edit mode, possibly on another device. The open panel covers the banner
 * with this message.
 */
const EditedOrderNotice = observer(function EditedOrderNotice() {
  const { auth, cartService, lang } = useServices();
  const order = cartService.fields?.order;
  if (!order) return null;
  // While another page adds items to the order, the checkout would end that edit.
  const isReadyForCheckout = hasOrderedLines(auth.getContext().isTemporaryModify);
  const { addingItemsElsewhere, modifyingOrderInstructions, ownCartReturns } = modifyTexts;
  return (
    <p className="side-cart-order">
      <strong>{lang.templateAsString(modifyTexts.modifyingOrderNumber, { orderId: String(order.id) })}</strong>
      {order.can_modify && <span>{isReadyForCheckout ? modifyingOrderInstructions : addingItemsElsewhere}</span>}
      <span>{ownCartReturns}</span>
    </p>
  );
});

/** Visible on keyboard focus only. */
const SkipLink = observer(function SkipLink({ to, label, text }: { to: string; label: string; text: string }) {
  const { rootScope } = useServices();

  function skip(event: MouseEvent) {
    event.preventDefault();
    const target = document.querySelector(to);
    if (to === '#content') rootScope.broadcast('sideCart', 'close');
    // Waits until the closing panel has restored the focus.
    setTimeout(() => target && focusWithin(target, 0));
  }

  return (
    <a className="side-cart-skip" href={to} aria-label={label} onClick={skip}>
      {text}
    </a>
  );
});
