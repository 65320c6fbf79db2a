import type { ReactStateDeclaration } from '@uirouter/react';
import { accountPages } from './components/account/frame/accountPages';
import { callbackState } from './components/account/login/callback';
import { entryRoutes, formRoutes } from './components/account/login/routes';
import { checkoutPages } from './components/checkout/checkoutPages';
import { homePages } from './components/content/home/homePages';
import { membershipRoutes } from './components/membership/routes';
import { subscriptionRoutes } from './components/membership/subscriptions/routes';
import { vantivPages } from './components/payment/gateways/vantiv/vantivPages';
import { catalogRoutes } from './components/shop/states/routes';
import { builtInConfig } from './shell/config/builtin/builtin';
import { demoRoutes } from './shell/demoRoutes';
import { errorPages } from './shell/errors/errorPages';
import { lazyPages, type PageGroup } from './shell/lazyLoading';
import { mainState } from './shell/mainState';
import { idParam } from './shell/page';
import type { Services } from './shell/services';

/** Lazy-loaded pages: routes and chunk of each group. */
const groups: PageGroup[] = [
  [catalogRoutes, () => import('./components/shop/states/catalogPages')],
  [entryRoutes, () => import('./components/account/login/entryPages')],
  [formRoutes, () => import('./components/account/login/formPages')],
  [
    [
      { name: 'main.timeslot', url: '/timeslot?redirect' },
      { name: 'cartCompare', url: '/cart_compare?initialStoreId&updatedStoreId&session-token&redirect' },
      { name: 'cartListTransfer', url: '/cart_transfer?initialContext&updatedContext&redirect' },
    ],
    () => import('./components/context/contextPages'),
  ],
  [
    [
      {
        name: 'orderAddOn',
        url: '/order-add-on?search_term&page',
        // Dynamic: a search doesn't reload the page.
        params: { order: {}, search_term: { value: null, dynamic: true }, page: { value: null, dynamic: true } },
      },
    ],
    () => import('./components/cart/addOn/addOnPages'),
  ],
  [
    [
      { name: 'main.offers.details', url: `/${idParam('offerId')}` },
      { name: 'main.offers.details.conditions', url: '/condition_products?page' },
      { name: 'main.offers.details.rewards', url: '/reward_products?page' },
    ],
    () => import('./components/offers/details/offerPages'),
  ],
  [
    [
      {
        name: 'main.recipes.details',
        url: `/${idParam('recipeId')}/{name}?categoryIds`,
        params: { name: { value: null, squash: true }, index: null },
      },
    ],
    () => import('./components/content/recipes/recipePages'),
  ],
  [[{ name: 'main.sideCart', url: '/side-cart' }], () => import('./components/cart/side/SideCartPage')],
  [[{ name: 'main.inStoreList.review', url: '/review' }], () => import('./components/lists/review/reviewPages')],
  [
    [
      { name: 'main.scanBarcode', url: '/scan-barcode' },
      { name: 'main.barcodeNotFound', url: '/scan-not-found' },
    ],
    () => import('./shared/display/scannerPages'),
  ],
  [
    [
      { name: 'main.faq', url: '/faq' },
      { name: 'main.customTerms', url: '/terms' },
      { name: 'main.privacyPolicy', url: '/privacy' },
    ],
    () => import('./retailer/footerPages'),
  ],
  [[{ name: 'main.linkaccount', url: '/link-account' }], () => import('./components/membership/link/linkPages')],
  [
    [{ name: 'main.externalPage', url: `/external/${idParam('id')}` }],
    () => import('./components/content/media/externalPages'),
  ],
  [[{ name: 'offline', url: '/offline' }], () => import('./components/lists/offline/OfflinePage')],
  [[{ name: 'offlineList', url: '/offline/list' }], () => import('./components/lists/offline/OfflineListPage')],
  [demoRoutes, () => import('./components/demo/demoPages')],
];

/** All states of the shop. */
export const pages = (services: Services): ReactStateDeclaration[] => [
  mainState(services),
  { name: 'main.inStoreList', abstract: true, url: '/list' },
  ...errorPages,
  ...homePages(services),
  callbackState,
  { name: 'main.offers', url: '/offers', abstract: true },
  { name: 'main.recipes', url: '/recipes', abstract: true },
  ...accountPages(services),
  ...checkoutPages(services),
  ...[...groups, ...membershipRoutes(services), ...subscriptionRoutes(services)].flatMap((group) =>
    lazyPages(services, group),
  ),
  ...(builtInConfig.optionalComponents.includes('Vantiv') ? lazyPages(services, vantivPages) : []),
];
