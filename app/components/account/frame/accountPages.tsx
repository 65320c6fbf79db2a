/*
 * Declares the account section as one parent state, which renders the frame, and groups of child
 * states that share the dynamic import of their page module. `accountPages` wraps each import so
 * that the frame is fetched alongside, and hands the groups to `lazyPages`. Most children name
 * their parent by the dots in their name, whereas `lists` and `list` use `parentName`.
 */
import type { ReactStateDeclaration, Transition } from '@uirouter/react';
import type { ComponentType } from 'react';
import { lazyPages, loadOnce, type PageGroup } from '../../../shell/lazyLoading';
import { idParam, pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';

/** Routes of the account pages, grouped by chunk. */
const groups = ({ configConstants }: Services): PageGroup[] => [
  [
    [
      { name: 'main.account.profile', url: '/profile' },
      { name: 'main.account.addressBook', url: '/delivery-address' },
      { name: 'main.account.credits', url: '/credits' },
      { name: 'main.account.substitutions', url: '/substitutions' },
      { name: 'main.account.subscription', url: '/subscription?subscription_code' },
    ],
    () => import('../person/personPages'),
  ],
  [
    [
      {
        name: 'main.account.orderHistory',
        url: '/order-history?selectedRange&selectedType',
        // Dynamic, so that the page keeps its controls when a filter changes.
        params: {
          selectedRange: { value: '30-days', squash: true, dynamic: true },
          selectedType: { value: null, dynamic: true },
          cursor: { value: '', dynamic: true },
        },
      },
      {
        name: 'main.account.orderHistory.order',
        url: `/order/${idParam('id')}`,
        params: { message: null, error: null },
      },
      { name: 'main.account.orderHistory.order.edit', url: '/edit' },
      {
        name: 'main.account.orderHistory.order.edit.append',
        url: '/append?search_term&page',
        params: { search_term: { value: null, dynamic: true }, page: { value: null, dynamic: true } },
      },
      { name: 'main.account.orderHistory.purchase', url: `/purchase/${idParam('id')}` },
      { name: 'main.account.ordertl', url: `/order/tl/${idParam('id')}?add_to_order` },
    ],
    () => import('../orders/orderPages'),
  ],
  [
    [
      { name: 'lists', parentName: 'main.account', url: '/lists' },
      { name: 'list', parentName: 'lists', url: `/${idParam('list_id')}` },
    ],
    () => import('../../lists/saved/listPages'),
  ],
  [
    [
      {
        name: 'main.account.loyalty',
        url: `${configConstants.loyaltyVanityUrl || '/loyalty'}?enterPromoCode`,
        params: { enterPromoCode: { value: null, dynamic: true } },
      },
    ],
    () => import('../../loyalty/page/loyaltyPages'),
  ],
  [[{ name: 'main.account.notifications', url: '/notifications' }], () => import('../notifications/notificationPages')],
  [[{ name: 'main.account.passwordChange', url: '/password' }], () => import('../forms/passwordPages')],
  [[{ name: 'main.account.priceAlerts', url: '/price-alerts' }], () => import('../priceAlerts/priceAlertPages')],
  [[{ name: 'main.account.rateProducts', url: '/rate-products' }], () => import('../ratings/ratingPages')],
  [[{ name: 'main.account.snapEBT', url: '/snap-ebt' }], () => import('../../payment/ebt/ebtPages')],
];

/** Loaded in parallel with the first account page. */
const loadFrame = loadOnce(() => import('./AccountFrame'));

/** States of the account, for registered shoppers only. */
export function accountPages(services: Services): ReactStateDeclaration[] {
  const { titleService } = services;
  // Reads the title from the target of the transition, so one handler serves the child pages as
  // well. Child states inherit `data` from their parent in UI-Router, so it exists even for a page
  // that declares none.
  const showTitle = (transition: Transition) => void titleService.setTitle(transition.to().data.title);
  // `onEnter` runs when the shopper comes into the section, `onRetain` when a transition stays
  // inside, such as from the profile to the credits. Without `onRetain` the title would still name
  // the previous page. The children inherit `requireRegistered` through `data`.
  const account: ReactStateDeclaration = {
    name: 'main.account',
    url: '/account',
    data: { requireRegistered: true, fetch: loadFrame },
    onEnter: showTitle,
    onRetain: showTitle,
    // Moves between child states retain this state, so the title is reset only when the whole
    // section is left.
    onExit: () => void titleService.resetTitle(),
    ...pageView(({ Frame }: { Frame: ComponentType }) => <Frame />, {
      // Uses the same loader as `data.fetch` and `loadBoth`, and picks the component from the
      // module.
      Frame: async () => (await loadFrame()).AccountFrame,
    }),
  };
  // `loyaltyVanityUrl` is read at this moment; if it is empty or missing, the loyalty page gets
  // `/loyalty`.
  const pages = groups(services).flatMap(([routes, load]) => {
    // Starts both imports at once and passes on only the page module, at index 0. If either import
    // fails, loading the group fails.
    const loadBoth = async () => (await Promise.all([load(), loadFrame()]))[0];
    return lazyPages(services, [routes, loadBoth]);
  });
  return [account, ...pages];
}
