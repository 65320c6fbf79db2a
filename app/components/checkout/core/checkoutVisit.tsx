/*
 * Guards and prepares the pages of the checkout. `open` comes first: it either asks for a hand-off
 * to a hosted checkout or loads the cart and upsell products. `enter` relies on what `open` left
 * behind and lets the transition pass, diverts it or hands the shopper over. `leave` and `enter`
 * share a timer, so both must run on the same instance for a step between two pages not to count
 * as an exit. Meanwhile `Frame` renders the pages and leads away when the intent turns to
 * in-store.
 */
import { type Transition, UIView } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import { AuthApi, type HandOff } from '../../../platform/session/authApi';
import { OneCartService } from '../../../platform/session/oneCartService';
import type { StoreProduct } from '../../../shared/records/product';
import { withFallback } from '../../../shared/util/withFallback';
import { hasPage, pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { replaceUrl } from '../../../shell/urls';
import { RegularCart } from '../../cart/flows/regularCart';
import { OrderSubmission } from '../placing/orderSubmission';
import { ManualUpsellService } from '../upsell/manualUpsellService';
import { texts } from './texts';

/** A segment of the progress bar in the old checkout. */
export interface ProgressSegment {
  id: string;
  label: string;
  /** Target state of the link. */
  sref: string | null;
}

/** Returns the view declaration of a page within the checkout. */
export const checkoutPage = <Props extends object>(
  Page: Parameters<typeof pageView<Props>>[0],
  data?: Parameters<typeof pageView<Props>>[1],
) => pageView(Page, data, 'checkout@main.checkout');

/** State that shows the in-store list. */
const getListState = (services: Services) =>
  hasPage(services, 'main.inStoreList.review') ? 'main.inStoreList.review' : 'main.home';

const CONFIRMATION_STATES = ['main.checkout.confirmation', 'main.checkout.tlExpressOrderConfirmation'];

/** Lives from entering the checkout until leaving it, across all its pages. */
export class CheckoutVisit {
  /**
   * Set by `open` and read by `enter`; undefined means that the checkout runs here.
   */
  private redirect: HandOff | undefined;
  private exitTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly services: Services) {}

  /**
   * Created once per visit: a component made anew on each render would remount the whole checkout.
   */
  readonly Frame = observer(() => {
    const { auth, rootScope, router } = this.services;
    // Another tab or device may have switched to an in-store list, which can't be ordered. Confirmation pages stay
    // open.
    const staysOpen = rootScope.requestedTransition || CONFIRMATION_STATES.includes(router.globals.current.name ?? '');
    const isInStoreList = auth.intent.inStore() && !staysOpen;
    // Navigating has to wait until after rendering, and the boolean dependency makes it happen
    // when the value turns true, not on every render.
    useEffect(() => {
      if (isInStoreList) void router.stateService.go(getListState(this.services));
    }, [isInStoreList]);
    return (
      <div className="checkout">
        <UIView name="checkout" />
      </div>
    );
  });

  /** Loads the data that all checkout pages need. */
  async open() {
    const { cartService, config, get } = this.services;
    // An answer from an earlier `open` must not linger, or `enter` would still follow it once the
    // setting is off.
    this.redirect = undefined;
    if (config.oneCart.enabled) this.redirect = await this.fetchHostedCheckoutRedirect();
    else {
      const submission = get(OrderSubmission);
      // Started before the cart is fetched and not awaited here. A failure becomes undefined
      // inside the promise, so it can't reject unhandled.
      const latestOrderId = submission.fetchLatestOrderId();
      const { enableCheckoutManualUpsell, newCheckoutFlow } = config;
      const hasUpsell = enableCheckoutManualUpsell || newCheckoutFlow.upsellPage.enabled;
      await Promise.all([
        hasUpsell ? withFallback(get(ManualUpsellService).getUpsellProducts(), []) : undefined,
        cartService.syncing ? undefined : cartService.fetch(),
      ]);
      // Stored only once the cart has loaded. If loading rejects, the earlier promise stays with
      // the earlier cart.
      submission.latestOrderId = latestOrderId;
    }
    return this;
  }

  private async fetchHostedCheckoutRedirect(): Promise<HandOff | undefined> {
    const { get, router } = this.services;
    try {
      // The `await` matters: a bare returned promise would reject past this `catch`.
      return await get(AuthApi).getOneCartCheckoutRedirect();
    } catch {
      void router.stateService.go('main.home');
      return undefined;
    }
  }

  get upsellProducts(): StoreProduct[] {
    return this.services.get(ManualUpsellService).manualUpsellProducts ?? [];
  }

  /**
   * Four segments, or five when there are upsell products, which come second. Payment and
   * confirmation have no link, so the bar can't jump ahead to them.
   */
  get progressSegments(): ProgressSegment[] {
    const { confirmation, manualUpsell, payment, reservation, reviewCart } = texts.checkoutProgress;
    const upsell = { id: 'checkout-manual-upsell', label: manualUpsell, sref: 'main.checkout.manualUpsell' };
    return [
      { id: 'checkout-cart', label: reviewCart, sref: 'main.checkout.cart' },
      ...(this.upsellProducts.length ? [upsell] : []),
      { id: 'checkout-reservation', label: reservation, sref: 'main.checkout.reservation.confirmation' },
      { id: 'checkout-payment', label: payment, sref: null },
      { id: 'checkout-confirmation', label: confirmation, sref: null },
    ];
  }

  /**
   * The result steers the router: true goes on, a target diverts, false cancels. The hand-off is
   * checked first, so it wins over an in-store intent.
   */
  enter(transition: Transition) {
    const { auth, kovraCommService, router } = this.services;
    if (this.redirect?.location) return this.redirectToHostedCheckout(this.redirect, transition);
    if (auth.intent.inStore()) {
      // Who comes from the list goes home, since sending him back to it would lead nowhere new.
      const isFromList = transition.from().name?.includes('main.inStoreList');
      return router.stateService.target(isFromList ? 'main.home' : getListState(this.services));
    }
    // From cart to payment, `leave` has just set this timer; clearing it before it fires keeps the
    // visit going.
    clearTimeout(this.exitTimer);
    kovraCommService.clearGlobalCachedListeners();
    this.setTitle(transition);
    return true;
  }

  /**
   * Makes the browser's Back button lead to the previous page, or to the home page after a direct visit, instead of
   * redirecting again.
   */
  private async redirectToHostedCheckout({ auth_token, location }: HandOff, transition: Transition) {
    const { get, router } = this.services;
    // The router's initial state has an empty name, so nothing was open before.
    const isDirectVisit = !transition.from().name;
    if (isDirectVisit) replaceUrl(router, router.stateService.href('main.home') ?? '/');
    get(RegularCart).markEndedHere();
    await get(OneCartService).redirectToPBT(location, auth_token, 'checkout');
    // After a direct visit there is no page to stay on, hence home; otherwise false keeps the
    // previous one.
    return isDirectVisit ? router.stateService.target('main.home') : false;
  }

  setTitle(transition: Transition) {
    this.services.titleService.setTitle(transition.to().data?.title);
  }

  /** Analytics get the exit only if no other checkout page is entered. */
  leave() {
    const { get, titleService } = this.services;
    const checkoutAnalytics = get(CheckoutAnalytics);
    titleService.resetTitle();
    // Even without a delay the callback waits for the running task to end, which gives `enter` its
    // chance to cancel.
    this.exitTimer = setTimeout(() => checkoutAnalytics.exitCheckoutFlow());
  }
}
