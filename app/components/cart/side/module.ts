/*
 * Registers the side cart with the shell: its page, its frame view, its event handling and the
 * service for the hosted checkout. The page and the service are loaded through dynamic imports, so
 * their code is fetched only when needed. At start, `oneCartModule` also listens for returns
 * through the browser's history and waits for a user before it preloads the checkout.
 */
import { when } from 'mobx';
import { type Late, lateService } from '../../../shell/late';
import { page } from '../../../shell/page';
import type { FeatureModule } from '../../../shell/services';
import { listPrintModule } from '../../lists/print/module';
import type { OneCartService } from './oneCartService';
import { SideCart } from './SideCart';
import { followSideCartEvents } from './sideCartState';

declare module '../../../shell/services' {
  interface Services {
    oneCartService: Late<OneCartService>;
  }
}

/** Milliseconds that the first page has the connection to itself. */
const PRELOAD_DELAY = 2000;

const oneCartModule: FeatureModule = {
  name: 'oneCartModule',
  services: { oneCartService: lateService(() => import('./oneCartService').then((code) => code.OneCartService)) },
  run(services) {
    const { auth, config, oneCartService } = services;
    // The browser's Back shows the page as it was left for the checkout.
    window.addEventListener('pageshow', ({ persisted }) => persisted && oneCartService.catchUp().catch(() => {}));

    const preload = () => import('./preloadCheckout').then((code) => code.preloadOneCartCheckoutBundle(services));
    // `when` runs its effect once and then disposes of itself, so a later change of user starts no
    // second preload. Preloading only saves time, so a failure is ignored.
    when(
      () => Boolean(auth.user) && config.oneCart.enabled,
      () => setTimeout(() => preload().catch(() => {}), PRELOAD_DELAY),
    );
  },
};

export const sideCartModule: FeatureModule = {
  name: 'app.component.sideCartModule',
  requires: [oneCartModule, listPrintModule],
  states: () => [
    {
      name: 'main.sideCart',
      url: '/side-cart',
      ...page(() => import('./SideCartPage').then((code) => code.SideCartPage)),
    },
  ],
  frameViews: { sideCart: SideCart },
  run: followSideCartEvents,
};
