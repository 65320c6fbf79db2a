/*
 * Declares the routes for coupons, coupon categories, offers and a page with previews of both. The
 * list routes describe their request in `src` and pass along `callback`, which reports the shown
 * offers to analytics. The preview page has no `src`: its `collections` resolve fetches both lists
 * and calls `callback` itself.
 */
import type { RawParams } from '@uirouter/react';
import { OfferAnalytics } from '../../../analytics/flows/offerAnalytics';
import type { Offer } from '../../../shared/records/offer';
import { pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { toList } from '../../filters/filterOptions';
import { CouponsCategoriesService } from '../categories/menuEntries';
import { CollectionPreviewsPage } from '../home/CollectionPreviewsPage';
import type { ShownOffers } from './shopSource';
import { CONTENT_VIEW, combineParts, findEntry, listPage, type ShopContext } from './shopState';
import { texts } from './texts';

/** The first offers or coupons, with the state that lists all of them. */
export interface CollectionPreview {
  name: string;
  items: Offer[];
  /**
   * Name of a router state, not a URL.
   */
  sref: string;
}

const ONLINE_COUPONS = 'trellisco_online_coupon';

export function offerStates(context: ShopContext) {
  const { services, entries } = context;
  // Read on each call, so the states use the configuration as it is at navigation time.
  const queries = () => services.config.offersAndCoupons.queries;
  const callback = (shown: ShownOffers) => services.get(OfferAnalytics).viewOffers({ ...shown });

  // The configured coupon query is spread last, so it can override `type` and `source`. When
  // coupons are shown together it is left out, and only the type and a possible source remain.
  function getCouponParams({ tags }: RawParams) {
    const source = toList(tags).includes(ONLINE_COUPONS) ? { source: 'trellisco' } : {};
    const showsTogether = services.config.offersAndCoupons.showCouponsTogether;
    return { type: 'coupon', ...source, ...(!showsTogether && queries().coupons) };
  }

  async function collections(): Promise<CollectionPreview[]> {
    const { offersService } = services;
    // Both requests run side by side and both must succeed: if one fails, the resolve rejects and
    // nothing is reported.
    const [offers, coupons] = await Promise.all([
      offersService.getOffers(queries().offers),
      offersService.getOffers(queries().coupons),
    ]);
    callback({ offers: [...offers, ...coupons], offerPageMeta: queries(), offerOrigin: null });
    return [
      { name: texts.offers, items: offers, sref: 'main.shop.offers' },
      { name: texts.coupons, items: coupons, sref: 'main.shop.coupons' },
    ];
  }

  return [
    {
      name: 'main.shop.coupons',
      data: { section: 'coupons' },
      ...reloadOnLogin(services),
      ...listPage(context, 'main.shop.coupons', {
        src: (transition) => ({ endpoint: ['offers'], callback, params: getCouponParams(transition.params()) }),
        tree: async () => ({
          current: { ...entries.coupons, tags: services.tagsService.couponTags },
          parents: [entries.waysToShop],
          children: await services.get(CouponsCategoriesService).fetch(),
        }),
      }),
    },
    {
      name: 'main.shop.coupons.category',
      ...listPage(context, 'main.shop.coupons.category', {
        // Takes only the category from the URL; the tags and the configured coupon query play no
        // part here.
        src: (transition) => ({
          endpoint: ['offers'],
          callback,
          params: { type: 'coupon', category_id: transition.params().category_id },
        }),
        async tree(transition) {
          // Fetched before the tree is built, because the current entry is looked up in this list.
          const siblings = await services.get(CouponsCategoriesService).fetch();
          return {
            current: findEntry(siblings, 'category_id', transition, entries.coupons),
            parents: [entries.waysToShop, entries.coupons],
            children: [],
            siblings,
          };
        },
      }),
    },
    {
      name: 'main.shop.offers',
      data: { section: 'offers' },
      ...listPage(context, 'main.shop.offers', {
        // As with coupons, the configured query comes last and can override `type`.
        src: () => ({ endpoint: ['offers'], callback, params: { type: 'offer', ...queries().offers } }),
        tree: () => ({
          current: { ...entries.offers, tags: services.tagsService.offerTags },
          parents: [entries.waysToShop],
          children: [],
        }),
      }),
    },
    {
      name: 'main.shop.offersAndCoupons',
      ...combineParts([pageView(CollectionPreviewsPage, undefined, CONTENT_VIEW)], {
        collections,
        tree: () => ({ current: entries.offersAndCoupons, parents: [entries.waysToShop], children: [] }),
      }),
    },
  ];
}

/** Coupons are personal: reloads the page after a login. */
function reloadOnLogin(services: Services) {
  // Starts as a function that does nothing, so `onExit` can call it even if no listener was added.
  // Entering the state replaces it with the function that removes the listener.
  let stop = () => {};
  return {
    onEnter() {
      stop = services.rootScope.on('auth', (...[event]) => {
        if (event === 'userLoggedIn') void services.router.stateService.reload();
      });
    },
    // The arrow function looks up `stop` at exit time; passing `stop` directly would bind the
    // empty function. Without the removal, a login on another page would reload that page too.
    onExit: () => stop(),
  };
}
