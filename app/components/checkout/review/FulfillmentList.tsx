import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../../cart/core/cartReview';
import { DesktopFulfillment } from './DesktopFulfillment';
import { MobileFulfillment } from './MobileFulfillment';

/** Fulfillment settings, totals and the continue button. */
export const FulfillmentList = observer(({ review }: { review: CartReview }) =>
  useServices().mobileService.isMobile ? <MobileFulfillment /> : <DesktopFulfillment review={review} />,
);
