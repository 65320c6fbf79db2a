/*
 * Shows a coupon's name as a link to its details page, followed by the button that clips it.
 */
import { AnalyticsLink } from '../../../shared/kit/AnalyticsLink';
import { Markup } from '../../../shared/markup/Markup';
import type { Offer } from '../../../shared/records/offer';
import { CouponClipper } from './CouponClipper';

/** Link to a product's coupon, with a button to clip it. */
export function RelatedCoupon({ coupon }: { coupon: Offer }) {
  // The offer id becomes a string for the route parameter. The name is rendered as markup here,
  // whereas the clipper reduces it to plain text for its label.
  return (
    <>
      <AnalyticsLink
        to="main.offers.details"
        params={{ offerId: String(coupon.id) }}
        clickAnalytics={{ category: 'coupon overlay link' }}
      >
        <Markup html={coupon.name} />
      </AnalyticsLink>
      <CouponClipper coupon={coupon} className="coup-offer-page" />
    </>
  );
}
