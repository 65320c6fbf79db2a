/*
 * Renders the foot of the side cart and decides what a press of its button does. An in-store list
 * gets only the passed notices and, on larger screens, an optional button for ordering online.
 * Otherwise the button leads to the checkout, or back to the shop while a minimum alert is passed
 * in. A press travels in two steps: pointer or key down stores the action shown at that moment,
 * and the wrapper's capturing click handler takes over if the cart has changed or is synchronizing
 * since. In other cases the click reaches the button's own handler.
 */
import { when } from 'mobx';
import { observer } from 'mobx-react-lite';
import { type MouseEvent, type ReactNode, useRef, useState } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { Markup } from '../../../shared/markup/Markup';
import { hasPage } from '../../../shell/page';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { getShownDiscounts } from '../../checkout/money/cartTotalsLines';
import { getMinCartAlertMessage } from './sideCartCheckout';
import { texts } from './texts';

interface SideCartBottomButtonsProps {
  closeSideCart: () => void;
  /**
   * The button shows its loading state until this promise settles, so it should settle only when
   * the attempt to check out has ended.
   */
  handleCheckoutClick: () => Promise<unknown>;
  inStoreIntent: boolean;
  /** Message about the amount needed to reach the order minimum, as markup. */
  cartMinimumAlert?: string;
  /**
   * Has an effect only together with `inStoreIntent`, and not on mobile.
   */
  showOrderOnlineButton: boolean;
  /** Further notices. */
  children?: ReactNode;
}

/** Analytics events of the button. */
const CLICK_EVENTS = { checkout: 'side cart checkout button', shop: 'cart continue shopping link' };

/** Bottom of the side cart: notices and the button to the checkout or, below the order minimum, back to the shop. */
export const SideCartBottomButtons = observer(function SideCartBottomButtons(props: SideCartBottomButtonsProps) {
  const { cartMinimumAlert, children, closeSideCart, handleCheckoutClick, inStoreIntent, showOrderOnlineButton } =
    props;
  const services = useServices();
  const { analytics, cartService, config, lang, mobileService, router, shoppingSelectorService } = services;
  const { click } = useAnalyticsProps();
  // True while a click waits for the cart or the checkout is starting. It keeps the button loading
  // and stops `runPressedAction` from taking over a second click.
  const [isLeaving, setLeaving] = useState(false);
  /**
   * The button's action at pointer or key down. Leaving a quantity field or a note updates the cart, which can change
   * the button before `click`.
   */
  const pressedAction = useRef<keyof typeof CLICK_EVENTS>(undefined);
  const shownAction = cartMinimumAlert ? 'shop' : 'checkout';
  const { checkoutLink, continueShopping, orderOnline } = texts;

  // The hooks above must stay before this return, because React needs the same hooks in the same
  // order on each render.
  if (inStoreIntent)
    return (
      <div className="side-cart-bottom">
        {children}
        {!mobileService.isMobile && showOrderOnlineButton && (
          <Button fullWidth onClick={() => void shoppingSelectorService.open('shoppingContext')}>
            {orderOnline}
          </Button>
        )}
      </div>
    );

  const { catering, delivery, pickup } = config.shoppingSelector;
  // One existing mode is enough. If none exists, the alert, the discounts and the button are left
  // out and only `children` remain.
  const canOrder = [delivery, pickup, catering].some((mode) => mode.exists);

  // `finally` ends the loading state after a failure too, so the customer can try again. The
  // rejection itself is passed on.
  async function checkOut() {
    setLeaving(true);
    await handleCheckoutClick().finally(() => setLeaving(false));
  }

  function storeAction() {
    // A shop press during synchronization isn't stored, since the alert behind it may be outdated.
    // `runPressedAction` then finds no action and returns.
    if (shownAction === 'checkout' || !cartService.syncing) pressedAction.current = shownAction;
  }

  // Runs in the capture phase, before the button's `storeAction`, so a press elsewhere in this
  // area clears an action left from an earlier press.
  function resetAction() {
    pressedAction.current = undefined;
  }

  /** Runs the action that the button had when it was pressed. The checkout waits until the cart is synchronized. */
  async function runPressedAction(event: MouseEvent) {
    // Read and cleared at once, so that one press serves one click. A click without a preceding
    // press, as assistive technology may send, has no action and goes to the button's `onClick`.
    const action = pressedAction.current;
    resetAction();
    // Example: the button says "shop", and leaving a quantity field lifts the cart over the
    // minimum. At the click the alert is gone, yet the customer still goes to the shop, as the
    // button promised when pressed.
    const hasChanged = cartService.syncing || (action === 'shop' && !cartMinimumAlert);
    if (!action || !hasChanged || isLeaving) return;
    // Keeps the click from the button's own `onClick`, which would run the new action as well. It
    // has to come before the first `await`, while the event is still being dispatched.
    event.stopPropagation();
    analytics.logEvent(CLICK_EVENTS[action], 'click');
    if (action === 'shop') return goToShop();
    setLeaving(true);
    await when(() => !cartService.syncing);
    // Asks again instead of using `cartMinimumAlert`, which still holds the value from the render
    // in which the click happened. If the minimum is now missed, the customer stays in the cart
    // and sees the alert.
    if (getMinCartAlertMessage(services)) setLeaving(false);
    else await checkOut();
  }

  function goToShop() {
    void router.stateService.go('main.shop');
    closeSideCart();
  }

  return (
    <div
      className="side-cart-bottom"
      onPointerDownCapture={resetAction}
      onKeyDownCapture={resetAction}
      onClickCapture={(event) => void runPressedAction(event)}
    >
      <div className="side-cart-notices">
        {canOrder && <p role="status">{cartMinimumAlert && <Markup html={cartMinimumAlert} />}</p>}
        {canOrder && cartMinimumAlert && <EbtNotice closeSideCart={closeSideCart} />}
        {children}
      </div>
      {canOrder && <Discounts />}
      {canOrder && (
        <Button
          fullWidth
          size="large"
          variant={cartMinimumAlert && !cartService.syncing ? 'outline' : 'filled'}
          loading={cartService.syncing || isLeaving}
          iconAfter={cartMinimumAlert ? undefined : 'icon-chevron-right'}
          {...click(CLICK_EVENTS[shownAction], 'click')}
          onPointerDown={storeAction}
          onKeyDown={storeAction}
          onClick={cartMinimumAlert ? goToShop : checkOut}
        >
          {cartMinimumAlert
            ? continueShopping
            : lang.templateAsString(checkoutLink, { subtotal: formatCurrency(cartService.shownTotal) })}
        </Button>
      )}
    </div>
  );
});

/** Discounts that the total on the checkout button includes. */
const Discounts = observer(function Discounts() {
  // The label serves as the key, so the labels of the shown discounts have to differ.
  return getShownDiscounts(useServices()).map(({ label, value }) => (
    <dl key={label} className="side-cart-discount">
      <dt>{label}</dt>
      <dd>{formatCurrency(value)}</dd>
    </dl>
  ));
});

/**
 * Used for both the page check and the link, which must agree. For trial users, or if the page
 * doesn't exist, the word stays plain text.
 */
const EBT_CARD_STATE = 'main.account.snapEBT';

/** Notice that the order minimum doesn't apply to EBT cards. */
const EbtNotice = observer(function EbtNotice({ closeSideCart }: { closeSideCart: () => void }) {
  const services = useServices();
  const { auth, config } = services;
  const { click } = useAnalyticsProps();
  const { account, end, start } = texts.cartMinimum.noEBTMinimum;
  // All three conditions are needed; a user without a store counts as not eligible.
  if (!config.oneCart.enabled || !config.ebt.enabled || !auth.user?.store?.ebt_enabled_in_state) return null;
  return (
    <Alert type="info" closeable smallText rememberCloseStatusById="sidecart_noEBTMinimumText">
      {start}{' '}
      {auth.user.status === 'trial' || !hasPage(services, EBT_CARD_STATE) ? (
        account
      ) : (
        <StateLink
          to={EBT_CARD_STATE}
          {...click('side cart ebt account button', 'click', texts.ebt.EBTSNAP)}
          onClick={closeSideCart}
        >
          {account}
        </StateLink>
      )}{' '}
      {end}
    </Alert>
  );
});
