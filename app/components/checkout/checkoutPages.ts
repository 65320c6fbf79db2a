import type { ReactStateDeclaration, Transition } from '@uirouter/react';
import type { HandOff } from '../../platform/session/authApi';
import { OneCartService } from '../../platform/session/oneCartService';
import { showAddress } from '../../shell/addresses';
import type { Services } from '../../shell/services';

/** The pages of the checkout, all behind its first. */
const checkoutPages = (services: Services): ReactStateDeclaration[] => [
  {
    name: 'main.checkout',
    resolve: [{ token: 'oneCartCheckoutRedirect', resolveFn: () => askForHostedCheckout(services) }],
    onEnter: (transition) => handOver(services, transition),
  },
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
async function handOver({ get, router }: Services, transition: Transition) {
  const redirect: HandOff | undefined = transition.injector().get('oneCartCheckoutRedirect');
  if (!redirect?.location) return true;
  const isFirst = !transition.from().name;
  if (isFirst) showAddress(router, router.stateService.href('main.home') ?? '/');
  await get(OneCartService).redirectToPBT(redirect.location, redirect.auth_token, 'checkout');
  return isFirst ? router.stateService.target('main.home') : false;
}

export default checkoutPages;
