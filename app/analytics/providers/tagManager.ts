/*
 * Translates analytics events into records for the tag manager's data layer. Each method checks
 * that the data it needs is present, builds a payload and hands it to `push`, which adds the event
 * name and the preprocessed fields. Product and offer records come from small converters, while
 * cart and order items go through `toTagManagerProducts`. Events with missing data are dropped
 * silently.
 */
import type { Offer } from '../../shared/records/offer';
import type { StoreProduct } from '../../shared/records/product';
import type { EventData } from '../dispatcher/analyticsEvent';
import { getOfferName, toProductFields, toTagManagerProducts } from './productFields';
import type { AnalyticsProvider } from './providerMethods';

/**
 * `ext_id` is added only if it has a value, so other records lack the key instead of containing an
 * empty one.
 */
const toProduct = ({ ext_id, ...product }: StoreProduct) => ({
  ...toProductFields(product),
  ...(ext_id && { ext_id }),
});
const toOffer = ({ id, name }: Offer) => ({ id, name });
/**
 * Falls back to the name in the nested original offer, where `toOffer` would leave the name
 * undefined.
 */
const toNamedOffer = (offer: Offer) => ({ id: offer.id, name: getOfferName(offer) });

/**
 * `preprocessedData` is spread last, so its keys replace equal keys of the payload and even
 * `event`. If `window.dataLayer` doesn't exist, the record is lost, not queued.
 */
const push = (event: string, payload: object, { preprocessedData }: EventData) =>
  window.dataLayer?.push({ event, ...payload, ...preprocessedData });

const logFirstOrder = (data: EventData) => data.order?.customer_first_order && push('firstOrder', {}, data);

/** Pushes records to `window.dataLayer`. */
export const tagManager: AnalyticsProvider = {
  logPageView(data) {
    const { page, title } = data;
    if (page && title) push('pageview', { page, title }, data);
  },
  logEvent(data) {
    const { category: eventCategory, action: eventAction, label: eventLabel, value: eventValue } = data;
    // Category and action are required. Label and value are passed on as they are, so a value of 0
    // is kept.
    if (eventCategory && eventAction) push('event', { eventCategory, eventAction, eventLabel, eventValue }, data);
  },
  logProductImpression(data) {
    // Impressions and clicks take the list name from `location`, cart changes from `logLocation`.
    const { product, location: list } = data;
    if (product) push('productImpressions', { ecommerce: { impressions: [{ ...toProduct(product), list }] } }, data);
  },
  logProductDetailsView(data) {
    const { product } = data;
    if (product) push('productDetail', { ecommerce: { detail: { products: [toProduct(product)] } } }, data);
  },
  logProductClick(data) {
    const { product, location: list, extData } = data;
    if (!product) return;
    push(
      'productClick',
      { ecommerce: { click: { actionField: { list }, products: [toProduct(product)] } }, extData },
      data,
    );
  },
  logProductAddToCart(data) {
    const { product, logLocation: list } = data;
    if (!product) return;
    // The tag manager merges records, so `purchase` of an earlier record has to be cleared.
    const add = { actionField: { list }, products: [toProduct(product)] };
    push('productAddToCart', { ecommerce: { add, purchase: undefined } }, data);
  },
  logProductRemoveFromCart(data) {
    const { product, logLocation: list } = data;
    if (!product) return;
    push(
      'productRemoveFromCart',
      { ecommerce: { remove: { actionField: { list }, products: [toProduct(product)] } } },
      data,
    );
  },
  logOfferImpression(data) {
    const { offer } = data;
    if (!offer) return;
    push(
      'offerImpressions',
      { ecommerce: { promoView: { offers: [toNamedOffer(offer)], promotions: [toNamedOffer(offer)] } } },
      data,
    );
  },
  logOfferDetailsView(data) {
    const { offer } = data;
    if (!offer) return;
    push('offerDetail', { ecommerce: { detail: { offers: [toOffer(offer)], promotions: [toOffer(offer)] } } }, data);
  },
  logOfferClick(data) {
    const { offer, location: list } = data;
    if (!offer) return;
    const click = { actionField: { list }, offers: [toOffer(offer)], promotions: [toNamedOffer(offer)] };
    push('offerClick', { ecommerce: { click } }, data);
  },
  logCheckoutStep(data) {
    const { step, option, products } = data;
    // Step 0 counts as missing, so steps have to start at 1. An empty product array passes and
    // gives an empty `products`.
    if (!step || !products) return;
    const checkout = { actionField: { step, option }, products: toTagManagerProducts(products) };
    push('checkoutStep', { ecommerce: { checkout } }, data);
  },
  logCheckoutCompletion(data) {
    const { order } = data;
    if (!order) return;
    const { id, estimated_totals: totals, order_items: items } = order;
    const purchase = {
      actionField: { id, revenue: totals?.total, tax: totals?.tax_total },
      products: toTagManagerProducts(items),
    };
    // Counterpart of the add-to-cart record: the `checkout` of earlier steps is cleared, or it
    // would be merged into the purchase.
    push('checkoutCompletion', { ecommerce: { purchase, checkout: undefined } }, data);
    // A customer's first order gives a second record after the purchase, with no order data of its
    // own.
    logFirstOrder(data);
  },
};
