import type { AnalyticsEvent, EventData } from '../dispatcher/analyticsEvent';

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
  identify: 'identify',
} as const satisfies Record<AnalyticsEvent['event'], string | Record<string, string>>;

type Routes = typeof ROUTES;
type Method<Route> = Route extends string ? Route : Route[keyof Route];
type BackEndMethod = { [Event in keyof Routes]: Method<Routes[Event]> }[keyof Routes];

/** An outside party, which takes the events that it has a method for. */
export type BackEnd = { [Name in BackEndMethod]?: (data: EventData) => unknown };

export function methodOf({ event, subject = '' }: AnalyticsEvent): BackEndMethod | undefined {
  const route: string | Record<string, string> | undefined = ROUTES[event];
  return (typeof route === 'string' ? route : route?.[subject]) as BackEndMethod | undefined;
}
