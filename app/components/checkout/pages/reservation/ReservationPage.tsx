/*
 * Provides the frame around the reservation steps: progress at the top, the cart totals at the
 * bottom and between them a router view named `reservation`, into which the router puts the
 * current step. The frame thus stays the same while the steps change, and the totals are shown
 * without fees.
 */
import { UIView } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../../shell/services';
import { CheckoutVisit } from '../../core/checkoutVisit';
import { ProgressIndicator } from '../../core/ProgressIndicator';
import { CartTotals } from '../../money/CartTotals';
import { getCartAmounts } from '../../money/cartTotalsLines';
import '../../core/checkoutBottom.css';
import './ReservationPage.css';

/** Reservation page of the old checkout: address step, timeslot step and totals. */
export const ReservationPage = observer(function ReservationPage() {
  const services = useServices();
  return (
    <div className="reservation-page">
      <ProgressIndicator
        segments={services.get(CheckoutVisit).progressSegments}
        currentSegment="checkout-reservation"
      />
      <UIView name="reservation" />
      <CartTotals cssClass="totals" cartTotals={getCartAmounts(services)} showFees={false} />
    </div>
  );
});
