/*
 * Builds the three router states of the previous purchases: the full list, one collection and one
 * purchase. In each, `src` names the list endpoint and `tree` places the page in the menu below
 * the ways to shop. The trees share two local helpers, one for the entry of the main purchases
 * page and one for the entries below it.
 */
import { PurchasesCategoriesService } from '../categories/menuEntries';
import { findEntry, listPage, type ShopContext } from './shopState';

/** States of previous purchases. */
export function purchaseStates(context: ShopContext) {
  const { services, entries } = context;
  // A function, so that the tags are asked for whenever a tree is resolved and not once when the
  // states are declared.
  const getPageEntry = () => ({
    ...entries.previousPurchases,
    sort: true,
    tags: services.tagsService.tags({ id: 'purchased' }),
  });
  const getChildren = async (purchases = services.get(PurchasesCategoriesService).fetch()) => [
    ...services.config.shopCollections.purchases,
    ...(await purchases),
  ];

  return [
    {
      name: 'main.shop.purchases',
      data: { section: 'purchases', requireRegistered: true },
      ...listPage(context, 'main.shop.purchases', {
        src: () => ({ endpoint: ['store_products'], params: { tags: ['purchased'] } }),
        tree: async () => ({ current: getPageEntry(), parents: [entries.waysToShop], children: await getChildren() }),
      }),
    },
    {
      name: 'main.shop.purchases.collection',
      ...listPage(context, 'main.shop.purchases.collection', {
        src: (transition) => ({ endpoint: ['collections', transition.params().collection_id] }),
        async tree(transition) {
          const { purchases } = services.config.shopCollections;
          // Laid over the entry that was found, because an entry from the config need not carry
          // them.
          const { sort, tags } = getPageEntry();
          return {
            current: { ...findEntry(purchases, 'collection_id', transition, getPageEntry()), sort, tags },
            parents: [entries.waysToShop, getPageEntry()],
            children: [],
            siblings: await getChildren(),
          };
        },
      }),
    },
    {
      name: 'main.shop.purchases.purchase',
      ...listPage(context, 'main.shop.purchases.purchase', {
        src: (transition) => ({
          endpoint: ['store_products'],
          params: { purchase_id: transition.params().purchase_id },
        }),
        async tree(transition) {
          // Serves as menu and as lookup table. An id that isn't in it gets the name of the
          // purchases page from `findEntry`.
          const siblings = await getChildren(services.get(PurchasesCategoriesService).fetchAll());
          return {
            current: findEntry(siblings, 'purchase_id', transition, getPageEntry()),
            parents: [entries.waysToShop, getPageEntry()],
            children: [],
            siblings,
          };
        },
      }),
    },
  ];
}
