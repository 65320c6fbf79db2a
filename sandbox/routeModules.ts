import { accountLinks } from './accounts/accountLinks';
import { addresses } from './accounts/addresses';
import { auth } from './accounts/auth';
import { passwords } from './accounts/passwords';
import { profile } from './accounts/shopperProfile';
import { users } from './accounts/users';
import { cart } from './cart/cart';
import { inStoreList } from './cart/inStoreList';
import { banners } from './content/banners';
import { collections } from './content/collections';
import { flyer } from './content/flyer';
import { offers } from './content/offers';
import { placements } from './content/placements';
import { recipes } from './content/recipes';
import { loyalty } from './membership/loyalty';
import { membership } from './membership/membership';
import { subscriptions } from './membership/subscriptions';
import { checkout } from './orders/checkout';
import { hostedPageLinks } from './orders/hostedPageLinks';
import { orderChanges } from './orders/orderChanges';
import { orders } from './orders/orders';
import { timeslots } from './orders/timeslots';
import { ebt } from './payment/ebt';
import { payments } from './payment/payments';
import { pictures } from './products/pictures';
import { productRoutes } from './products/products';
import { createReviewRoutes, ratings } from './products/reviews';
import { reminders } from './reminders';
import { savedLists } from './savedLists';
import { settings } from './settings';
import { storeRoutes } from './stores';
import type { RouteModule } from './world';

/** Routes of the storefront API. The first match wins. */
export const routeModules: RouteModule[] = [
  users,
  profile,
  auth,
  passwords,
  addresses,
  loyalty,
  settings,
  storeRoutes,
  timeslots,
  orders,
  orderChanges,
  checkout,
  payments,
  ebt,
  membership,
  subscriptions,
  accountLinks,
  reminders,
  cart,
  inStoreList,
  savedLists,
  hostedPageLinks,
  ratings,
  createReviewRoutes('store_products'),
  productRoutes,
  pictures,
  banners,
  offers,
  collections,
  flyer,
  placements,
  recipes,
];
