/*
 * Maps shop events to the methods of the phone app's analytics plug-in. Impressions and detail
 * views share one function for products and one for offers, and clicks on either share a third.
 * Each function returns the plug-in's result, so that `AnalyticsProviders` can also catch a
 * rejected promise.
 */
import type { EventData } from '../dispatcher/analyticsEvent';
import { getCategoryName, getOfferName, getPrice } from './productFields';
import type { AnalyticsProvider } from './providerMethods';

type PluginMethod =
  | 'logViewItem'
  | 'logSelectContent'
  | 'logAddToCart'
  | 'logRemoveFromCart'
  | 'logPresentOffer'
  | 'logBeginCheckout'
  | 'logSetCheckoutOption'
  | 'logEcommercePurchase';
/**
 * Every method is required, so calls need no check, unlike those of `AttributionPlugin`.
 */
export type MobileAnalyticsPlugin = Record<PluginMethod, (values?: object) => unknown>;

/** Native analytics plug-in of the phone app. */
export function createMobileAnalytics(plugin: MobileAnalyticsPlugin): AnalyticsProvider {
  const viewItem = ({ product }: EventData) =>
    product &&
    plugin.logViewItem({
      item_id: product.id,
      item_name: product.name,
      price: getPrice(product),
      item_category: getCategoryName(product),
    });
  const presentOffer = ({ offer }: EventData) =>
    offer &&
    plugin.logPresentOffer({
      item_id: offer.id,
      item_category: '',
      item_name: getOfferName(offer),
      quantity: 1,
    });
  // The place of the click serves as the content type: offer 7 clicked in the cart gives {
  // content_type: 'Cart', item_id: 7 }.
  const select = (item: { id: unknown } | undefined, location?: string) =>
    item && plugin.logSelectContent({ content_type: location, item_id: item.id });
  return {
    logProductImpression: viewItem,
    logProductDetailsView: viewItem,
    logProductClick: ({ product, location }) => select(product, location),
    // The quantity is fixed at 1, whatever the event contains.
    logProductAddToCart: ({ product }) =>
      product &&
      plugin.logAddToCart({
        item_id: product.id,
        item_name: product.name,
        item_category: getCategoryName(product),
        quantity: 1,
      }),
    logProductRemoveFromCart: ({ product }) =>
      product &&
      plugin.logRemoveFromCart({
        item_id: product.id,
        item_name: product.name,
        item_category: getCategoryName(product),
      }),
    logOfferImpression: presentOffer,
    logOfferDetailsView: presentOffer,
    logOfferClick: ({ offer, location }) => select(offer, location),
    logBeginCheckout: () => plugin.logBeginCheckout(),
    // A missing step or step 0 is not sent. The option stays empty even if the event has one, such
    // as 'review'.
    logCheckoutStep: ({ step }) => step && plugin.logSetCheckoutOption({ checkout_step: step, checkout_option: '' }),
    logCheckoutCompletion: ({ order }) => order && plugin.logEcommercePurchase({ value: order.id }),
  };
}
