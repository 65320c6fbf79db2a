import { UIView } from '@uirouter/react';
import { reaction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useServices } from '../../../../shell/services';
import { CheckoutVisit } from '../../core/checkoutVisit';
import { OrderPlacing } from '../../core/orderPlacing';
import { ProgressIndicator } from '../../core/ProgressIndicator';
import { CartTotals } from '../../money/CartTotals';
import '../../core/checkoutBottom.css';
import './ReservationPage.css';

/** Where and when an order comes, in two steps, with what it costs under them. */
export const ReservationPage = observer(function ReservationPage() {
  const { cartService, get } = useServices();
  useEffect(
    () =>
      reaction(
        () => cartService.items,
        (items, before) => {
          if (before.length && !items.length) void get(OrderPlacing).tellOrdered(before);
        },
      ),
    [cartService, get],
  );
  return (
    <div className="reservation-page">
      <ProgressIndicator segments={get(CheckoutVisit).progressSegments} currentSegment="checkout-reservation" />
      <UIView name="reservation" />
      <CartTotals
        cssClass="totals"
        cartTotals={{ ...cartService.cart, ...cartService.getCartTotals() }}
        showFees={false}
      />
    </div>
  );
});
