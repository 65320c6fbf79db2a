import type { Profile } from './profile';

/** The category of what is made to order. */
const params = { category_id: 17 };

/** Catering has a shop of its own, to which a link of the header leads. */
export const cateringShop: Profile = {
  config: {
    shoppingSelector: { catering: { exists: true, redirectParams: params } },
    eComLight: {
      enabled: true,
      fulfillmentType: 'pickup',
      homeRedirect: { sref: 'main.shop.category', params },
      headerLinkTo: 'Order Catering',
      headerLinkFrom: 'Back to Groceries',
    },
    isDedicatedCateringExperienceSupported: true,
  },
};
