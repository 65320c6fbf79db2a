import type { CartItem, ShoppingList } from '../../shared/records/cart';
import type { Offer } from '../../shared/records/offer';
import type { Order } from '../../shared/records/order';
import type { StoreProduct } from '../../shared/records/product';
import type { Recipe } from '../../shared/records/recipe';
import type { UserInfo } from '../providers/userInfo';

export type EventFields = Record<string, unknown>;

/** What one event tells. Which fields it has depends on the event; back ends leave out those that lack what they need. */
export interface EventData {
  category?: string;
  action?: string;
  label?: unknown;
  value?: unknown;
  name?: string;
  page?: string;
  title?: string;
  segmentName?: string;
  segmentData?: {
    /** Absolute addresses, without secrets. */
    page?: string;
    title?: string;
    referrer?: string;
    name?: string;
    segmentArgs?: EventFields;
    /** Added for the back ends. */
    preprocessedData?: EventFields;
  };
  product?: StoreProduct;
  offer?: Offer;
  recipe?: Recipe;
  location?: string;
  logLocation?: string;
  extData?: unknown;
  cart?: ShoppingList;
  order?: Partial<Order>;
  step?: number;
  option?: string | null;
  products?: readonly CartItem[];
  term?: unknown;
  results?: unknown;
  /** Who the shopper is from now on. */
  identifiableID?: string;
  anonymousID?: string;
  /** Added for the back ends: what is known of the shopper and the platform… */
  preprocessedData?: EventFields;
  /** …and, where an event says who the shopper is, his record. */
  userInfo?: Promise<UserInfo>;
}

/** What happens to a product, an offer or a recipe, in the checkout, or on a page. */
export interface AnalyticsEvent {
  event:
    | 'impression'
    | 'detail'
    | 'click'
    | 'add'
    | 'remove'
    | 'checkout'
    | 'login'
    | 'pageview'
    | 'screen'
    | 'search'
    | 'event'
    | 'identify';
  subject?: string;
  data?: EventData;
}
