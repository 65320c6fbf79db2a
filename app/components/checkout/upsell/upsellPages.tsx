import type { ReactStateDeclaration, Transition } from '@uirouter/react';
import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import { page } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { CheckoutVisit, checkoutPage } from '../core/checkoutVisit';
import { tell } from '../core/entering';
import { texts } from './texts';

/** What a shopper may want besides, on a page of its own. */
const upsellPages = (services: Services): ReactStateDeclaration[] => {
  const { cartService, get } = services;
  const checkoutAnalytics = get(CheckoutAnalytics);
  const { upsellProducts } = get(CheckoutVisit);
  const data = { requireRegistered: true, title: texts.upsellTitle };
  const enter = (checkout: CheckoutAnalytics) => {
    checkout.enterCheckoutFlow();
    checkout.enterCheckoutUpsell({ upsellProducts });
  };
  const onExit = (_: Transition) =>
    checkoutAnalytics.exitCheckoutUpsell({ upsellProducts: cartService.getUpSellProductsInCart(upsellProducts) });
  return [
    {
      name: 'main.checkout.manualUpsell',
      data,
      ...checkoutPage(() => null),
      onEnter: () => tell(services, enter),
      onExit,
    },
    {
      name: 'main.checkout.customUpsell',
      data,
      ...page(() => null, {}, 'fixed-content@'),
      onEnter: () => enter(checkoutAnalytics),
      onExit,
    },
  ];
};

export default upsellPages;
