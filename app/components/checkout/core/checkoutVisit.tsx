import { type Transition, UIView } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import type { HandOff } from '../../../platform/session/authApi';
import { OneCartService } from '../../../platform/session/oneCartService';
import type { StoreProduct } from '../../../shared/records/product';
import { replaceUrl } from '../../../shell/urls';
import { hasPage, pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { LastSeenCart } from '../../cart/flows/lastSeenCart';
import { ManualUpsellService } from '../upsell/manualUpsellService';
import { OrderSubmission } from './orderSubmission';
import { texts } from './texts';

/** A stage of the way to an order, as the bar over the older pages shows it. */
export interface ProgressSegment {
  id: string;
  label: string;
  /** Where a press leads. */
  sref: string | null;
}

/** The part of a state's record that shows a page within the checkout. */
export const checkoutPage = <Props extends object>(
  Page: Parameters<typeof pageView<Props>>[0],
  data?: Parameters<typeof pageView<Props>>[1],
) => pageView(Page, data, 'checkout@main.checkout');

/** Where a list for the store is looked over. */
const getListState = (services: Services) =>
  hasPage(services, 'main.inStoreList.review') ? 'main.inStoreList.review' : 'main.home';

/** What they show is ordered already. */
const CONFIRMATION_STATES = ['main.checkout.confirmation', 'main.checkout.tlExpressOrderConfirmation'];

/** A shopper's way through the checkout, from when he comes until he goes elsewhere. */
export class CheckoutVisit {
  /** What he may want besides. */
  upsellProducts: StoreProduct[] = [];
  private redirect: HandOff | undefined;
  private exitTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly services: Services) {}

  readonly Frame = observer(() => {
    const { auth, rootScope, router } = this.services;
    // Another tab or device may have begun a list for the store, and nobody orders that. A confirmation may be on its way.
    const isLeft = rootScope.requestedTransition || CONFIRMATION_STATES.includes(router.globals.current.name ?? '');
    const isForStore = auth.intent.inStore() && !isLeft;
    useEffect(() => {
      if (isForStore) void router.stateService.go(getListState(this.services));
    }, [isForStore]);
    return (
      <div className="checkout">
        <UIView name="checkout" />
      </div>
    );
  });

  /** Everything that its pages start from. */
  async open() {
    const { cartService, config, get } = this.services;
    this.redirect = undefined;
    if (config.oneCart.enabled) this.redirect = await this.fetchHostedCheckoutRedirect();
    else {
      const placing = get(OrderSubmission);
      const newest = placing.fetchLatestOrderId();
      const { enableCheckoutManualUpsell, newCheckoutFlow } = config;
      const hasUpsell = enableCheckoutManualUpsell || newCheckoutFlow.upsellPage.enabled;
      const [products] = await Promise.all([
        hasUpsell ? get(ManualUpsellService).getUpsellProducts() : [],
        cartService.syncing ? undefined : cartService.fetch(),
      ]);
      placing.latestOrderId = newest;
      this.upsellProducts = products;
    }
    return this;
  }

  private async fetchHostedCheckoutRedirect(): Promise<HandOff | undefined> {
    const { authModule, router } = this.services;
    try {
      return await authModule.api.auth.getOneCartCheckoutRedirect();
    } catch {
      void router.stateService.go('main.home');
      return undefined;
    }
  }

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

  enter(transition: Transition) {
    const { auth, kovraCommService, router } = this.services;
    if (this.redirect?.location) return this.redirectToHostedCheckout(this.redirect, transition);
    if (auth.intent.inStore()) {
      const isFromList = transition.from().name?.includes('main.inStoreList');
      return router.stateService.target(isFromList ? 'main.home' : getListState(this.services));
    }
    clearTimeout(this.exitTimer);
    kovraCommService.clearGlobalCachedListeners();
    this.setTitle(transition);
    return true;
  }

  /** Back from the hosted checkout the shopper finds the page that he came from, or the first one: never his way out. */
  private async redirectToHostedCheckout({ auth_token, location }: HandOff, transition: Transition) {
    const { get, router } = this.services;
    const isFirst = !transition.from().name;
    if (isFirst) replaceUrl(router, router.stateService.href('main.home') ?? '/');
    get(LastSeenCart).markEndedHere();
    await get(OneCartService).redirectToPBT(location, auth_token, 'checkout');
    return isFirst ? router.stateService.target('main.home') : false;
  }

  setTitle(transition: Transition) {
    this.services.titleService.setTitle(transition.to().data?.title);
  }

  /** Whoever only goes to another of its pages doesn't leave. */
  leave() {
    const { get, titleService } = this.services;
    const checkoutAnalytics = get(CheckoutAnalytics);
    titleService.resetTitle();
    this.exitTimer = setTimeout(() => checkoutAnalytics.exitCheckoutFlow());
  }
}
