import { useFetched } from '../../../shared/hooks/useFetched';
import { useServices } from '../../../shell/services';
import { RelatedProduct } from '../../product/related/RelatedProduct';
import { fetchSuggested } from '../upsell/upsellApi';
import { texts } from './texts';

/** What goes with the cart. */
export function CartUpsell() {
  const services = useServices();
  const { cartUpsellCollection: path } = services.config;
  const { value: upsell } = useFetched(path, async () => (path ? fetchSuggested(services, path) : undefined));
  if (!upsell?.items.length) return null;
  return (
    <section className="cart-upsell">
      <h2>{texts.areYouForgettingSomething}</h2>
      <ul>
        {upsell.items.map((product, index) => (
          <li key={product.id}>
            <RelatedProduct product={product} index={index} location="Cart Item Upsell" />
          </li>
        ))}
      </ul>
    </section>
  );
}
