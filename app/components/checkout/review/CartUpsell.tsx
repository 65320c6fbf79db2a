/*
 * Fetches a few suggested products and lists them under a heading, or renders nothing while there
 * are none. The result is tied to a key made of the configured collection and the session context,
 * so a change of the store leads to new suggestions with the right prices.
 */
import { observer } from 'mobx-react-lite';
import { getContextKey } from '../../../platform/session/contextCache';
import { useFetched } from '../../../shared/hooks/useFetched';
import { useServices } from '../../../shell/services';
import { RelatedProduct } from '../../product/related/RelatedProduct';
import { texts } from './texts';

const MAX_PRODUCTS = 4;

/** Product suggestions for the cart. */
export const CartUpsell = observer(function CartUpsell() {
  const services = useServices();
  const { config, productsService } = services;
  // Works as a switch here: without a collection, the fetch below resolves to an empty list and
  // the service isn't called.
  const { cartUpsellCollection: path } = config;
  const { value: products = [] } = useFetched(`${path} ${getContextKey(services)}`, async () =>
    path ? productsService.getSuggested(MAX_PRODUCTS) : [],
  );
  // Covers loading, a missing collection and an empty answer alike, so the heading never stands
  // above an empty list.
  if (!products.length) return null;
  return (
    <section className="cart-upsell">
      <h2>{texts.areYouForgettingSomething}</h2>
      <ul>
        {products.map((product, index) => (
          <li key={product.id}>
            <RelatedProduct product={product} index={index} location="Cart Item Upsell" />
          </li>
        ))}
      </ul>
    </section>
  );
});
