import { PurchasesCategoriesService } from '../categories/menuEntries';
import { entryOf, listPage, type ShopContext } from './shopState';

/** What the shopper has bought before. */
export function purchaseStates(context: ShopContext) {
  const { services, entries } = context;
  const page = () => ({
    ...entries.previousPurchases,
    sort: true,
    tags: services.tagsService.tags({ id: 'purchased' }),
  });
  const below = async (purchases = services.get(PurchasesCategoriesService).fetch()) => [
    ...services.config.shopCollections.purchases,
    ...(await purchases),
  ];

  return [
    {
      name: 'main.shop.purchases',
      data: { section: 'purchases', requireRegistered: true },
      ...listPage(context, 'main.shop.purchases', {
        src: () => ({ endpoint: ['store_products'], params: { tags: ['purchased'] } }),
        tree: async () => ({ current: page(), parents: [entries.waysToShop], children: await below() }),
      }),
    },
    {
      name: 'main.shop.purchases.collection',
      ...listPage(context, 'main.shop.purchases.collection', {
        src: (transition) => ({ endpoint: ['collections', transition.params().collection_id] }),
        async tree(transition) {
          const { purchases } = services.config.shopCollections;
          const { sort, tags } = page();
          return {
            current: { ...entryOf(purchases, 'collection_id', transition, page()), sort, tags },
            parents: [entries.waysToShop, page()],
            children: [],
            siblings: await below(),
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
          const siblings = await below(services.get(PurchasesCategoriesService).fetchAll());
          return {
            current: entryOf(siblings, 'purchase_id', transition, page()),
            parents: [entries.waysToShop, page()],
            children: [],
            siblings,
          };
        },
      }),
    },
  ];
}
