import { accountLinks } from './accounts/accountLinks';
import { addresses } from './accounts/addresses';
import { auth } from './accounts/auth';
import { passwords } from './accounts/passwords';
import { profile } from './accounts/shopperProfile';
import { users } from './accounts/users';
import { cartRouteModules } from './cart';
import { contentRouteModules } from './content';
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
import { productRouteModules } from './products';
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
  ...cartRouteModules,
  savedLists,
  hostedPageLinks,
  ...productRouteModules,
  ...contentRouteModules,
];
