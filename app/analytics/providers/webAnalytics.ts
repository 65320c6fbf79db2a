/*
 * Translates analytics events into `ga` commands. Page views and general events are sent at once.
 * Product, offer and checkout methods only add e-commerce data, so that data leaves the page with
 * a later page view or event.
 */
import type { StoreProduct } from '../../shared/records/product';
import { toProductFields } from './productFields';
import type { AnalyticsProvider } from './providerMethods';

/**
 * Looks up the global at each call, so commands do nothing while `window.ga` is missing and work
 * as soon as it exists.
 */
const ga = (...command: unknown[]) => window.ga?.(...command);

function sendProductAction(product: StoreProduct | undefined, action: string, ...more: unknown[]) {
  if (!product) return;
  // The product has to be added before the action is set, as the action describes the products
  // added so far.
  ga('ec:addProduct', toProductFields(product));
  ga('ec:setAction', action, ...more);
}

/** Calls `window.ga`. `ec:` commands add data to the next `send`. */
export const webAnalytics: AnalyticsProvider = {
  logPageView({ page, title }) {
    if (page && title) ga('send', { hitType: 'pageview', page, title });
  },
  logEvent({ category: eventCategory, action: eventAction, label: eventLabel, value: eventValue }) {
    if (eventCategory && eventAction)
      ga('send', { hitType: 'event', eventCategory, eventAction, eventLabel, eventValue });
  },
  logProductImpression({ product, location: list }) {
    if (product) ga('ec:addImpression', { ...toProductFields(product), list });
  },
  logProductDetailsView: ({ product }) => sendProductAction(product, 'detail'),
  logProductClick: ({ product, location: list }) => sendProductAction(product, 'click', { list }),
  logProductAddToCart: ({ product, logLocation: list }) => sendProductAction(product, 'add', { list }),
  logProductRemoveFromCart: ({ product, logLocation: list }) => sendProductAction(product, 'remove', { list }),
  logOfferImpression({ offer, location: list }) {
    // Offers use the same impression command as products, but without price and category.
    if (offer) ga('ec:addImpression', { id: offer.id, name: offer.name, list });
  },
  logOfferDetailsView({ offer }) {
    if (!offer) return;
    ga('ec:addOffer', { id: offer.id, name: offer.name });
    ga('ec:setAction', 'detail');
  },
  logOfferClick({ offer, location: list }) {
    if (!offer) return;
    ga('ec:addOffer', { id: offer.id, name: offer.name });
    ga('ec:setAction', 'click', { list });
  },
  logCheckoutStep({ step, option }) {
    // Needs an option too: step 2 with the option null sets no action here, though the tag manager
    // still gets a record for it if there are products.
    if (step && option) ga('ec:setAction', 'checkout', { step, option });
  },
  logCheckoutOption({ step, option }) {
    if (step && option) ga('ec:setAction', 'checkoutOption', { step, option });
  },
  logCheckoutCompletion({ order }) {
    // Passes only the order's id, without revenue, tax or items.
    if (order) ga('ec:setAction', 'purchase', { id: order.id });
  },
};
