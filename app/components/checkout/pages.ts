import type { Transition } from '@uirouter/react';
import type { HandOff } from '../../platform/session/authApi';
import { showAddress } from '../../shell/addresses';
import type { FeatureModule, Services } from '../../shell/services';

/** The pages of the checkout, all behind its first. */
export const checkoutPagesModule: FeatureModule = {
  name: 'checkoutPages',
  states: (services) => [
    {
      name: 'main.checkout',
      resolve: [{ token: 'oneCartCheckoutRedirect', resolveFn: () => askForHostedCheckout(services) }],
      onEnter: (transition) => handOver(services, transition),
    },
  ],
};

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
