/*
 * Shows the cart as a checkout step without a form: a row of small product images and a link back
 * to the cart page. The items come from the parent, are reduced to available products and cut to
 * one row, and end up in the summary of the frame. The title is passed in separately, so a count
 * in it may be higher than the number of images.
 */
import { observer } from 'mobx-react-lite';
import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import { plainText } from '../../../shared/markup/plainText';
import type { CartItem } from '../../../shared/records/cart';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { isProductAvailable } from '../../product/record/products';
import { StepFrame } from '../core/StepFrame';
import { CHECKOUT_STEPS } from '../core/steps';
import './CartForm.css';
import { texts } from './texts';

interface CartFormProps {
  items: readonly CartItem[];
  title: string;
}

/** One row of images. */
const [MAX_IMAGES_MOBILE, MAX_IMAGES_DESKTOP] = [5, 10];

/** Read-only step: images of the ordered products and a link to the cart. */
export const CartForm = observer(function CartForm({ items, title }: CartFormProps) {
  const { cartService, config, get, imageURLService, mobileService } = useServices();
  // Filters before cutting, so that entries without a product, of another type or unavailable
  // don't use up a place. If 3 of 12 items are dropped, a phone shows the first 5 of the remaining
  // 9, and a desktop shows all 9.
  const displayItems = items
    .filter(({ store_product: product }) => product?.product_type === 'product' && isProductAvailable(product, config))
    .slice(0, mobileService.isMobile ? MAX_IMAGES_MOBILE : MAX_IMAGES_DESKTOP);
  return (
    <StepFrame
      step={CHECKOUT_STEPS.CART}
      className="cart-form"
      icon="icon-cart"
      title={title}
      summary={
        <>
          {displayItems.map((item) => (
            <img
              key={item.id}
              src={imageURLService.getProductImageURL(item, 'small')}
              alt={plainText(item.store_product?.name ?? '')}
            />
          ))}
          <StateLink
            to="main.checkout.cart"
            params={{ cart_type: cartService.getCurrentCartType() }}
            aria-label={`${texts.edit} ${title}`}
            onClick={() => get(CheckoutAnalytics).clickEditCart()}
          >
            {texts.edit}
          </StateLink>
        </>
      }
    />
  );
});
