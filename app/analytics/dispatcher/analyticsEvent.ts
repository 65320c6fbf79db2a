import type { CartItem, ShoppingList } from '../../shared/records/cart';
import type { Offer } from '../../shared/records/offer';
import type { Order } from '../../shared/records/order';
import type { StoreProduct } from '../../shared/records/product';
import type { Recipe } from '../../shared/records/recipe';
import type { UserInfo } from '../providers/userInfo';

export type EventFields = Record<string, unknown>;

/** The event determines which fields are set. Providers skip an event that lacks a field they need. */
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
    /** Absolute URL without secrets. `referrer`, too. */
    page?: string;
    title?: string;
    referrer?: string;
    name?: string;
    segmentArgs?: EventFields;
    /** Added before the event is sent. */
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
  /** Id of the current user. */
  identifiableID?: string;
  anonymousID?: string;
  /** User ids and platform. Added before the event is sent. */
  preprocessedData?: EventFields;
  /** Added if `segmentData` is set. */
  userInfo?: Promise<UserInfo>;
}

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
