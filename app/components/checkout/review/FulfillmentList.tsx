import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import type { UserAddress } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../../cart/core/cartReview';
import { CheckoutService } from '../core/checkoutService';
import { DesktopFulfillment } from './DesktopFulfillment';
import { MobileFulfillment } from './MobileFulfillment';

/** How the order or the list will be filled, beside its lines, and the way on. */
export const FulfillmentList = observer(function FulfillmentList({ review }: { review: CartReview }) {
  const { auth, get, mobileService } = useServices();
  const [selected, setSelected] = useState<UserAddress>();
  const { deliveryPostalCode, intent } = auth.getContext();
  useEffect(() => {
    if (intent !== 'delivery') return;
    get(CheckoutService)
      .getSelectedDeliveryAddress()
      .then(setSelected, () => {});
  }, [get, intent, deliveryPostalCode]);
  if (mobileService.isMobile) return <MobileFulfillment />;
  return (
    <DesktopFulfillment
      review={review}
      deliveryAddress={selected ?? { postal_code: deliveryPostalCode ?? undefined }}
    />
  );
});
