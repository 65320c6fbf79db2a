/*
 * Translates shop events into calls of the phone's analytics plug-in. Impressions and detail views
 * share one helper per subject, and clicks on products and offers share select. A handler whose
 * product, offer, step or order is missing ends without a call, so callers needn't check the data
 * first.
 */
import type { EventData } from '../dispatcher/analyticsEvent';
import { categoryOf, ownOrNestedName, priceOf } from './goods';
import type { BackEnd } from './routes';

type Operation =
  | 'logViewItem'
  | 'logSelectContent'
  | 'logAddToCart'
  | 'logRemoveFromCart'
  | 'logPresentOffer'
  | 'logBeginCheckout'
  | 'logSetCheckoutOption'
  | 'logEcommercePurchase';
export type MobileAnalyticsPlugin = Record<Operation, (values?: object) => unknown>;

/** The phone's own analytics. */
export function mobileAnalytics(plugin: MobileAnalyticsPlugin): BackEnd {
  const viewItem = ({ product }: EventData) =>
    product &&
    plugin.logViewItem({
      item_id: product.id,
      item_name: product.name,
      price: priceOf(product),
      item_category: categoryOf(product),
    });
  const presentOffer = ({ offer }: EventData) =>
    offer &&
    plugin.logPresentOffer({
      item_id: offer.id,
      item_category: '',
      item_name: ownOrNestedName(offer),
      quantity: 1,
    });
  // Needs no more than an id, which is why products and offers both fit. Without a location,
  // content_type is undefined.
  const select = (thing: { id: unknown } | undefined, location?: string) =>
    thing && plugin.logSelectContent({ content_type: location, item_id: thing.id });
  return {
    logProductImpression: viewItem,
    logProductDetailsView: viewItem,
    logProductClick: ({ product, location }) => select(product, location),
    // One event stands for one piece: the quantity is fixed at 1 and isn't read from the data.
    logProductAddToCart: ({ product }) =>
      product &&
      plugin.logAddToCart({
        item_id: product.id,
        item_name: product.name,
        item_category: categoryOf(product),
        quantity: 1,
      }),
    logProductRemoveFromCart: ({ product }) =>
      product &&
      plugin.logRemoveFromCart({ item_id: product.id, item_name: product.name, item_category: categoryOf(product) }),
    logOfferImpression: presentOffer,
    logOfferDetailsView: presentOffer,
    logOfferClick: ({ offer, location }) => select(offer, location),
    logBeginCheckout: () => plugin.logBeginCheckout(),
    // A step of 0 is skipped like a missing one, so step numbers have to start at 1.
    logCheckoutStep: ({ step }) => step && plugin.logSetCheckoutOption({ checkout_step: step, checkout_option: '' }),
    logCheckoutCompletion: ({ order }) => order && plugin.logEcommercePurchase({ value: order.id }),
  };
}
