/*
 * Renders the button that switches a coupon between clipped and unclipped. The state isn't kept
 * here but read from `offersService`, so the text, icon and accessible label change together once
 * the service reports the new state. A click passes through `requireRegistered` first and reaches
 * `clipCoupon` only for registered shoppers.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { useRequireRegisteredUser } from '../../../shared/hooks/useRequireRegisteredUser';
import { ariaDisabled } from '../../../shared/kit/ariaDisabled';
import { Button } from '../../../shared/kit/Button';
import { plainText } from '../../../shared/markup/plainText';
import type { Offer } from '../../../shared/records/offer';
import { useServices } from '../../../shell/services';
import { clipCoupon } from './clipCoupon';
import { texts } from './texts';
import './CouponClipper.css';

interface CouponClipperProps {
  coupon: Offer;
  /** Location for analytics. */
  location?: string;
  isDisabled?: boolean;
  className?: string;
}

/** Button that clips a coupon. Asks guests to log in. */
export const CouponClipper = observer(function CouponClipper(props: CouponClipperProps) {
  const { coupon, location = '', isDisabled, className = '' } = props;
  const services = useServices();
  const { cartService, config, offersService, rootScope } = services;
  const requireRegistered = useRequireRegisteredUser();
  const { click } = useAnalyticsProps();
  const isClipped = offersService.isClipped(coupon);
  // An unclipped coupon stays clickable when unclipping is disabled; only the way back is barred.
  // `clipCoupon` checks the same rule again before it changes anything.
  const isDeactivated = cartService.syncing || isDisabled || (isClipped && config.disableCouponUnclipping);
  const { clipCouponFor, clippedCouponFor } = texts.aria;
  // `undefined` leaves `data-toggled` off altogether, where `false` would be written out as an
  // attribute value. The name is stripped of markup for the label, since attributes hold plain
  // text.
  return (
    <Button
      size="small"
      className={`coupon-clipper ${className}`}
      data-toggled={isClipped || undefined}
      iconBefore={isClipped ? 'icon-checkmark' : undefined}
      aria-label={(isClipped ? clippedCouponFor : clipCouponFor) + plainText(coupon.name)}
      onClick={requireRegistered({ ifRegistered: () => clipCoupon(services, coupon, location) })}
      {...(!rootScope.modifyingOrder && click(`coupon ${isClipped ? 'unclip' : 'clip'} button`, 'click'))}
      {...ariaDisabled(isDeactivated)}
    >
      {isClipped ? texts.clipped : texts.clip}
    </Button>
  );
});
