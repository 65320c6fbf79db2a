import { accountLinks } from './accountLinks';
import { addresses } from './addresses';
import { auth } from './auth';
import { cartAreas } from './cart';
import { checkout } from './checkout';
import { contentAreas } from './content';
import { ebt } from './ebt';
import { goodsAreas } from './goods';
import { handOff } from './handOff';
import { loyalty } from './loyalty';
import { membership } from './membership';
import { orderChanges } from './orderChanges';
import { orders } from './orders';
import { passwords } from './passwords';
import { payments } from './payments';
import { reminders } from './reminders';
import { savedLists } from './savedLists';
import { settings } from './settings';
import { profile } from './shopperProfile';
import { storesArea } from './stores';
import { subscriptions } from './subscriptions';
import { timeslots } from './timeslots';
import { users } from './users';
import type { Area } from './world';

/** Every area of the storefront server. An earlier one wins where two know the same route. */
export const areas: Area[] = [
  users,
  profile,
  auth,
  passwords,
  addresses,
  loyalty,
  settings,
  storesArea,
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
  ...cartAreas,
  savedLists,
  handOff,
  ...goodsAreas,
  ...contentAreas,
];
