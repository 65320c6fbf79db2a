/*
 * Draws one offer as a grid cell: a button with image, name and facts that opens the details, and
 * below it a badge that depends on the type of offer. An impression is logged after mounting, and
 * clicks are reported from either the whole cell or just the details button. Both kinds of report
 * are left out while the shopper modifies an order. The badge for coupons and continuity offers
 * brings its own behaviour from `CouponClipper` and `ContinuityProgress`.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { FontIcon } from '../../../shared/kit/Icon';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import { Markup } from '../../../shared/markup/Markup';
import type { Offer } from '../../../shared/records/offer';
import type { PromotedMedia } from '../../../shared/records/placement';
import { useServices } from '../../../shell/services';
import { CellImage } from '../../product/layout/CellImage';
import { CouponClipper } from '../clip/CouponClipper';
import { OfferDetailsModalService } from '../details/offerDetailsModalService';
import { ContinuityProgress } from '../progress/ContinuityProgress';
import { getOfferIconName } from '../progress/OfferIcon';
import { formatCustomEndDate, formatLimits } from '../progress/offerValidity';
import { texts } from './texts';
import './OfferCell.css';

interface OfferCellProps {
  offer: Offer;
  promotedMedia?: PromotedMedia;
  /** Location for analytics. */
  location?: string;
}

/**
 * Grid cell of an offer or coupon. Only its button observes the clipped state, so clipping doesn't re-render other
 * cells.
 */
export const OfferCell = observer(function OfferCell({ offer, promotedMedia, location = '' }: OfferCellProps) {
  const { analytics, config, get, lang, rootScope } = useServices();
  const { click } = useAnalyticsProps();
  const isReported = !rootScope.modifyingOrder;
  // An effect event reads the current offer and location without making them dependencies of the
  // effect below.
  const logImpression = useEffectEvent(() => {
    if (isReported) analytics.logOfferImpression(offer, location);
  });
  // The empty list ties the impression to mounting. With the offer as a dependency, every new
  // offer object would log another one.
  useEffect(() => logImpression(), []);

  // May be `false`, and spreading `false` adds no props, so the markup below needs no further
  // check.
  const report = isReported && click('promo collection cell', 'click');
  // The button that starts a continuity offer must not log a click on the cell.
  const hasStartButton = offer.offer_type === 'continuity';
  // The end date comes first, then the limits in reverse order. Empty entries are dropped, so they
  // leave no blank lines, and the remaining texts serve as keys.
  const facts = [formatCustomEndDate(offer, 'DD MMM', config, lang), ...formatLimits(offer, lang).reverse()].filter(
    Boolean,
  );
  // For a continuity offer the report moves from the cell to the inner button, which keeps clicks
  // within the badge out of it.
  return (
    <div className="offer-cell" {...(!hasStartButton && report)}>
      <VisuallyHidden>
        <h2>{texts.aria.couponGroup}</h2>
      </VisuallyHidden>
      <button type="button" {...(hasStartButton && report)} onClick={() => get(OfferDetailsModalService).open(offer)}>
        <CellImage
          promotedMedia={promotedMedia}
          defaultImage={offer.images?.tile.medium ?? undefined}
          fallbackImage={`offer-${getOfferIconName(offer, config)}.svg`}
          useImageTag
          lazyLoadImage
        />
        <strong>
          <Markup html={offer.name} />
        </strong>
        {facts.map((fact) => (
          <small key={fact}>{fact}</small>
        ))}
      </button>
      <OfferBadge offer={offer} location={location} />
    </div>
  );
});

/**
 * Only coupons and continuity offers have something to operate or follow here. The other types get
 * a mere icon, hidden from screen readers because it adds no information.
 */
function OfferBadge({ offer, location }: { offer: Offer; location: string }) {
  if (offer.offer_type === 'coupon') return <CouponClipper coupon={offer} location={location} />;
  if (offer.offer_type === 'continuity') return <ContinuityProgress offer={offer} />;
  return (
    <span className="cell-badge offer-badge" aria-hidden="true">
      <FontIcon className="icon-offer" />
    </span>
  );
}
