/*
 * Supplies the English wording of the home content and passes it, together with the texts of the
 * shell, to `defineTexts`, whose result is exported.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../../shell/texts';

export const texts = defineTexts(
  {
    homeOrdersHeader: 'My Orders',
    loginToViewOrders: 'Log in to view your orders',
    metaTagDescription: '',
    noOrders: 'You have no orders',
    quickLink: 'Quick Link',
    quickLinks: 'Quick Links',
    shopBy: 'Shop By',
    shopByAisle: 'Shop By Aisle',
    tag: 'Tag',
    viewAll: 'View All',
  },
  parentTexts,
);
