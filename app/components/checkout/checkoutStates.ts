import type { ReactStateDeclaration, Transition } from '@uirouter/react';
import type { HandOff } from '../../platform/session/authApi';
import { showAddress } from '../../shell/addresses';
import type { Services } from '../../shell/services';

/** The steps of the checkout by their addresses. */
const stepsOf = ({ configConstants }: Services) => ({
  cart: '/cart',
  cartV2: '/v2/cart',
  manualUpsell: '/get-more',
  reservation: '/reservation',
  'reservation.address': '/address',
  'reservation.confirmation': '/confirmation',
  payment: '/payment',
  confirmation: '/confirmation/:orderId',
  customUpsell: `/v2/${configConstants.newCheckoutFlow.upsellPage.routeName}`,
  checkoutPage: '/v2/review',
  tlExpressOrderConfirmation: '/order/:orderId/subscription',
});

/** Where the maker hosts the checkout, every address of it leads there. */
export const checkoutStates = (services: Services): ReactStateDeclaration[] => [
  {
    name: 'main.checkout',
    url: '/checkout',
    params: { cart_type: null },
    resolve: [{ token: 'oneCartCheckoutRedirect', resolveFn: () => askForHostedCheckout(services) }],
    onEnter: (transition) => handOver(services, transition),
  },
  ...Object.entries(stepsOf(services)).map(([name, url]) => ({ name: `main.checkout.${name}`, url })),
];

async function askForHostedCheckout({ authModule, config, router }: Services): Promise<HandOff | undefined> {
  if (!config.oneCart.enabled) return undefined;
  try {
    return await authModule.api.auth.getOneCartCheckoutRedirect();
  } catch {
    void router.stateService.go('main.home');
    return undefined;
  }
}

/** Back from the hosted checkout the shopper finds the page that he came from, or the first one: never his way out. */
async function handOver({ oneCartService, router }: Services, transition: Transition) {
  const redirect: HandOff | undefined = transition.injector().get('oneCartCheckoutRedirect');
  if (!redirect?.location) return true;
  const isFirst = !transition.from().name;
  if (isFirst) showAddress(router, router.stateService.href('main.home') ?? '/');
  await oneCartService.redirectToPBT(redirect.location, redirect.auth_token, 'checkout');
  return isFirst ? router.stateService.target('main.home') : false;
}
