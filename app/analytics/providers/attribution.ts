/*
 * Translates shop events into the event names and 'af_' fields of the attribution plug-in. Each
 * method picks its values from the event data and passes them to `send`, the only place that calls
 * the plug-in. Events whose main record is missing are skipped.
 */
import { getCategoryName, getPrice } from './productFields';
import type { AnalyticsProvider } from './providerMethods';

/** Plug-in of the phone app that finds out which ad led to the installation. The method name depends on its version. */
export type AttributionPlugin = Partial<Record<'trackEvent' | 'logEvent', (name: string, values: object) => unknown>>;

export function createAttributionProvider(plugin: AttributionPlugin): AnalyticsProvider {
  // Calls whichever of the two methods the plug-in has. The default gives events without values,
  // such as a login, an empty object.
  function send(name: string, values: object = {}) {
    plugin.trackEvent?.(name, values);
    plugin.logEvent?.(name, values);
  }
  return {
    logUserLogin: () => send('af_login'),
    logProductAddToCart: ({ product }) =>
      product &&
      send('af_add_to_cart', {
        af_price: getPrice(product),
        af_content_type: getCategoryName(product),
        af_content_id: product.id,
        af_currency: 'USD',
        af_quantity: 1,
      }),
    logProductRemoveFromCart: ({ product }) => product && send('remove_from_cart', { af_content_id: product.id }),
    // A term of 5 is skipped, but an empty text is sent. Results that are not a list become null.
    logSearch: ({ term, results }) =>
      typeof term === 'string' &&
      send('af_search', { af_search_string: term, af_content_list: Array.isArray(results) ? results : null }),
    logProductDetailsView: ({ product }) =>
      product &&
      send('af_content_view', { af_price: getPrice(product), af_content_type: 'Product', af_content_id: product.id }),
    logRecipeDetailsView: ({ recipe }) =>
      recipe && send('af_content_view', { af_content_type: 'Recipe', af_content_id: recipe.id }),
    // Ids and quantities are parallel lists in the order of the cart.
    logBeginCheckout: ({ cart }) =>
      cart &&
      send('af_initiated_checkout', {
        af_content_id: cart.items.map(({ id }) => id),
        af_currency: 'USD',
        af_price: cart.product_total,
        af_quantity: cart.items.map(({ quantity }) => quantity),
      }),
    logCheckoutCompletion({ order }) {
      if (!order) return;
      const { id, estimated_totals, order_items = [] } = order;
      // With 2 of product 1 and an item 5 that has no product, the quantities are [2, 1] and the
      // ids [1, 5].
      send('af_purchase', {
        af_revenue: estimated_totals?.total,
        af_order_id: id,
        af_receipt_id: id,
        af_quantity: order_items.map(({ quantity }) => quantity),
        af_content_id: order_items.map((item) => item.store_product?.id ?? item.id),
        af_currency: 'USD',
      });
    },
  };
}
