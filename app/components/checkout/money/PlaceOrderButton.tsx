import { observer } from 'mobx-react-lite';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { Markup } from '../../../shared/markup/Markup';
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

/** Says what a cart lacks to the minimum of an order, and leads to more goods. */
export const MinimumNotice = observer(function MinimumNotice() {
  const { cartService, config, lang, shoppingListUtils } = useServices();
  if (!cartService.isCartBelowMin()) return null;
  const amount = formatCurrency(shoppingListUtils.getMinimumCartSpend() ?? 0);
  return (
    <Alert type="warn-light" smallText>
      <Markup html={lang.template(config.cartMinimum.alertText, { amount })} />
    </Alert>
  );
});
