import type { Transition } from '@uirouter/react';
import { readApiError } from '../../../platform/http/apiFailure';
import { plainText } from '../../../shared/markup/plainText';
import { sameId } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import { getResolved, pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { setMetaDescription } from '../../content/seo/metaDescription';
import { removeJsonLdScript, setProductJsonLd } from '../../content/seo/structuredData';
import { showMissing } from '../../shop/states/showMissing';
import { ProductPage } from './ProductPage';
import { texts } from './texts';

export const productState = (services: Services) => ({
  name: 'main.product',
  ...pageView(ProductPage, {
    product: (transition) => fetchProduct(services, transition.params().id),
    placement: (transition) => transition.params().placement,
    tree: async (transition) => switchToCatering(services, await getResolved(transition, 'product')),
  }),
  onEnter(transition: Transition) {
    const product: StoreProduct = transition.injector().get('product');
    setProductJsonLd(product, texts.clientName);
    setMetaDescription(plainText(product.description));
  },
  onExit: () => removeJsonLdScript(),
});

/** Nothing for a product that the shop doesn't have: its page is the one for what is missing. */
async function fetchProduct(services: Services, id: string) {
  try {
    return await services.productsService.getProduct(id);
  } catch (reason) {
    if (readApiError(reason).status !== 404) throw reason;
    showMissing(services);
    return undefined;
  }
}

/** A product that only the shop for catering sells brings the shopper there first. */
async function switchToCatering({ auth, eComLightService }: Services, product?: StoreProduct) {
  const { eComLightCategory: home, switchesOnCateringPages } = eComLightService;
  if (!switchesOnCateringPages || !product?.categories?.some(({ id }) => sameId(id, home))) return;
  eComLightService.setMode(true);
  // The shopper hears when it is refused; the product shows all the same.
  await auth.setIntent('catering').catch(() => {});
}
