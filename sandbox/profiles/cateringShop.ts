import type { Profile } from './profile';

/** Id of the catering category. */
const params = { category_id: 17 };

/** Catering is a separate shop, linked in the header. */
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
