/*
 * Defines the router state of the product page. Before the page opens, the product is fetched and,
 * if it belongs to the catering category, the shop is switched to catering. Entering the state
 * then publishes the structured data and the meta description, and leaving it removes the
 * structured data. A product that does not exist leads to the "not found" page instead of a failed
 * transition.
 */
import type { Transition } from '@uirouter/react';
import { readApiError } from '../../../platform/http/apiFailure';
import { plainText } from '../../../shared/markup/plainText';
import { sameId } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import { pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { setMetaDescription } from '../../content/seo/metaDescription';
import { removeJsonLdScript, setProductJsonLd } from '../../content/seo/structuredData';
import { handleMissingItem } from '../../shop/states/handleMissingItem';
import { ProductDetails } from './ProductDetails';
import { texts } from './texts';

export const productState = (services: Services) => ({
  name: 'main.product',
  ...pageView(ProductDetails, {
    async product(transition) {
      const product = await fetchProduct(services, transition.params().id);
      // Awaited before the product is returned, so the page is first rendered in the right mode.
      // It accepts the `undefined` of an unknown product.
      await switchToCatering(services, product);
      return product;
    },
    placement: (transition) => transition.params().placement,
  }),
  onEnter(transition: Transition) {
    // The name must be the same as the key of the resolved value above.
    const product: StoreProduct = transition.injector().get('product');
    setProductJsonLd(product, texts.clientName);
    setMetaDescription(plainText(product.description));
  },
  onExit: () => removeJsonLdScript(),
});

/** For an unknown product it shows the "not found" page and resolves to `undefined`. */
async function fetchProduct(services: Services, id: string) {
  try {
    return await services.productsService.getProduct(id);
  } catch (reason) {
    // Only a 404 means an unknown product. Other failures are thrown again, so that the transition
    // fails and they are not mistaken for a missing page.
    if (readApiError(reason).status !== 404) throw reason;
    handleMissingItem(services);
    return undefined;
  }
}

/** Switches to the catering mode if the product belongs to the catering category. */
async function switchToCatering({ auth, eComLightService }: Services, product?: StoreProduct) {
  const { eComLightCategory: home, switchesOnCateringPages } = eComLightService;
  // Nothing changes when the store does not switch on catering pages, when there is no product, or
  // when none of its categories is the catering one.
  if (!switchesOnCateringPages || !product?.categories?.some(({ id }) => sameId(id, home))) return;
  // The mode is set before the intent and is not taken back if setting the intent fails.
  eComLightService.setMode(true);
  // `setIntent` shows an error message itself. The product page opens anyway.
  await auth.setIntent('catering').catch(() => {});
}
