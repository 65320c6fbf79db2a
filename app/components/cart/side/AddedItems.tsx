/*
 * Draws a status box with one row per item that `cartOverlayService` holds, and renders nothing
 * while that list is empty. It keeps no state or timer of its own, so how long a row stays depends
 * on the service's list.
 */
import { observer } from 'mobx-react-lite';
import { Image } from '../../../shared/kit/Image';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import './AddedItems.css';

/** Shows recently added items below the cart button of the desktop header. */
export const AddedItems = observer(function AddedItems() {
  const { cartOverlayService, imageURLService } = useServices();
  const { items } = cartOverlayService;
  if (!items.length) return null;
  // A row by weight reads like `2 lb`, other rows like `2 x 12 oz`; a missing size leaves the text
  // after the `x` empty.
  return (
    <div className="cart-overlay" role="status" aria-atomic="false">
      {items.map((item) => (
        <div key={item.id}>
          <Image src={imageURLService.getProductImageURL(item, 'small')} alt="" aria-hidden />
          <p>
            <Markup html={item.name} />
            <span>
              {item.order_by_weight
                ? `${item.quantity} ${item.ordering_parameters.display_name}`
                : `${item.quantity} x ${item.size_string ?? ''}`}
            </span>
          </p>
        </div>
      ))}
    </div>
  );
});
