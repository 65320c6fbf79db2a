/*
 * Maps an analytics event to the name of the provider method that handles it. The method names in
 * the table also form the provider type, so a name added there becomes an optional method that
 * providers can implement. At run time the lookup returns one of these names, or undefined if the
 * event has no route.
 */
import type { AnalyticsEvent, EventData } from '../dispatcher/analyticsEvent';

/** Provider method for each event, or for each subject of an event. */
const METHODS = {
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
  identify: 'identify',
} as const satisfies Record<AnalyticsEvent['event'], string | Record<string, string>>;

type Methods = typeof METHODS;
type Method<Route> = Route extends string ? Route : Route[keyof Route];
type ProviderMethod = { [Event in keyof Methods]: Method<Methods[Event]> }[keyof Methods];

/** Receives the events that it has a method for. */
export type AnalyticsProvider = { [Name in ProviderMethod]?: (data: EventData) => unknown };

/**
 * A plain route ignores the subject: `login` gives 'logUserLogin'. A nested route needs a matching
 * one: `add` with `product` gives 'logProductAddToCart', `add` with `offer` gives undefined.
 */
export function getMethodName({ event, subject = '' }: AnalyticsEvent): ProviderMethod | undefined {
  const route: string | Record<string, string> | undefined = METHODS[event];
  return (typeof route === 'string' ? route : route?.[subject]) as ProviderMethod | undefined;
}
