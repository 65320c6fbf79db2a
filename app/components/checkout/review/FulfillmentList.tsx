import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../../cart/core/cartReview';
import { DesktopFulfillment } from './DesktopFulfillment';
import { MobileFulfillment } from './MobileFulfillment';

/** How the order or the list will be filled, beside its lines, and the way on. */
export const FulfillmentList = observer(({ review }: { review: CartReview }) =>
  useServices().mobileService.isMobile ? <MobileFulfillment /> : <DesktopFulfillment review={review} />,
);
