/*
 * Declares the two router states of the upsell step. They share the title, the registration
 * requirement and the exit handler. Both report the suggested products on entry and, on exit,
 * those of them that are in the cart.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import { trackCheckout } from '../../../analytics/flows/trackCheckout';
import { pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { CheckoutVisit, checkoutPage } from '../core/checkoutVisit';
import { CustomUpsellPage } from './CustomUpsellPage';
import { texts } from './texts';
import { UpsellPage } from './UpsellPage';

const upsellPages = (services: Services): ReactStateDeclaration[] => {
  const { cartService, get } = services;
  const data = { requireRegistered: true, title: texts.upsellTitle };
  const enter = (checkout: CheckoutAnalytics) => {
    checkout.enterCheckoutFlow();
    checkout.enterCheckoutUpsell({ upsellProducts: get(CheckoutVisit).upsellProducts });
  };
  // The cart is read when the shopper leaves, so products added on the page are included.
  const onExit = () => {
    const upsellProducts = cartService.getUpSellProductsInCart(get(CheckoutVisit).upsellProducts);
    get(CheckoutAnalytics).exitCheckoutUpsell({ upsellProducts });
  };
  return [
    {
      name: 'main.checkout.manualUpsell',
      data,
      ...checkoutPage(UpsellPage),
      // Goes through `trackCheckout`, whereas the other state calls `enter` directly; a change
      // there affects only this page.
      onEnter: () => trackCheckout(services, enter),
      onExit,
    },
    {
      name: 'main.checkout.customUpsell',
      data,
      ...pageView(CustomUpsellPage, {}, 'fixed-content@'),
      onEnter: () => enter(get(CheckoutAnalytics)),
      onExit,
    },
  ];
};

export default upsellPages;
