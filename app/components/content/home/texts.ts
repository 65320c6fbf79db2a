import { texts as above } from '../../../shell/texts';
import { wording } from '../../../shell/wording';

export const texts = wording(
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
  above,
);
