import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import './PlaceOrderButton.css';

export interface PlaceOrderButtonProps {
  /** Nothing is missing. */
  isPlaceOrderEnabled: boolean;
  isPlacingOrder: boolean;
  onPlaceOrder: () => void;
  /** A page has one element with it: the first of its buttons. */
  id?: string;
}

export const PLACE_ORDER_ID = 'checkout-place-order-button';

/** It works while the server is done with the cart, and nothing is missing. */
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
