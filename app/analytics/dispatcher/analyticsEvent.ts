import type { CartItem, ShoppingList } from '../../shared/records/cart';
import type { Offer } from '../../shared/records/offer';
import type { Order } from '../../shared/records/order';
import type { StoreProduct } from '../../shared/records/product';
import type { Recipe } from '../../shared/records/recipe';
import type { UserInfo } from './userInfo';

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
    /** Added by the dispatcher. */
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
  /** Added by the dispatcher: what it knows of the shopper and the platform… */
  preprocessedData?: EventFields;
  /** …and, where an event says who the shopper is, his record. */
  userInfo?: Promise<UserInfo>;
}

/** The method of a back end for each event, by its subject where it has one. */
const ROUTES = {
  impression: { product: 'logProductImpression', offer: 'logOfferImpression' },
  detail: { product: 'logProductDetailsView', offer: 'logOfferDetailsView', recipe: 'logRecipeDetailsView' },
  click: { product: 'logProductClick', offer: 'logOfferClick' },
  add: { product: 'logProductAddToCart' },
  remove: { product: 'logProductRemoveFromCart' },
  checkout: {
    step: 'logCheckoutStep',
    option: 'logCheckoutOption',
    completion: 'logCheckoutCompletion',
    start: 'logBeginCheckout',
  },
  login: 'logUserLogin',
  pageview: 'logPageView',
  screen: 'logScreen',
  search: 'logSearch',
  event: 'logEvent',
} as const;

type Routes = typeof ROUTES;
type Method<Route> = Route extends string ? Route : Route[keyof Route];
export type BackEndMethod = { [Event in keyof Routes]: Method<Routes[Event]> }[keyof Routes];

export interface AnalyticsEvent {
  event: keyof Routes;
  subject?: string;
  data?: EventData;
}

/** An outside party, which takes the events that it has a method for. */
export type BackEnd = { [Name in BackEndMethod | 'identify']?: (data: EventData) => unknown };

export function methodOf({ event, subject = '' }: AnalyticsEvent): BackEndMethod | undefined {
  const route: string | Record<string, string> | undefined = ROUTES[event];
  return (typeof route === 'string' ? route : route?.[subject]) as BackEndMethod | undefined;
}
