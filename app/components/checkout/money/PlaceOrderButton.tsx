import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import './PlaceOrderButton.css';

export interface PlaceOrderButtonProps {
  /** True if all steps are complete and the cart is validated. */
  isPlaceOrderEnabled: boolean;
  isPlacingOrder: boolean;
  onPlaceOrder: () => void;
  /** Only for the first button of the page: ids have to be unique. */
  id?: string;
}

export const PLACE_ORDER_ID = 'checkout-place-order-button';

/** Loading while the cart is saved or validated. */
export const PlaceOrderButton = observer(function PlaceOrderButton(props: PlaceOrderButtonProps) {
  const { id, isPlaceOrderEnabled, isPlacingOrder, onPlaceOrder } = props;
  const { cartService } = useServices();
  return (
    <Button
      id={id}
      className="place-order"
      size="large"
      fullWidth
      loading={isPlacingOrder || cartService.syncing || Boolean(cartService.isValidatingCart)}
      disabled={!isPlaceOrderEnabled || cartService.isCartBelowMin()}
      onClick={onPlaceOrder}
    >
      {cartService.getPlaceOrderButtonText()}
    </Button>
  );
});
