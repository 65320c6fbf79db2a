import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useState } from 'react';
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
import { formatLimits, formatCustomEndDate } from '../progress/offerValidity';
import { texts } from './texts';
import './OfferCell.css';

interface OfferCellProps {
  offer: Offer;
  promotedMedia?: PromotedMedia;
  /** What analytics call the place. */
  location?: string;
}

/** One offer or coupon in a grid. Only its button follows the shopper: a clip leaves the other cells as they are. */
export const OfferCell = observer(function OfferCell({ offer, promotedMedia, location = '' }: OfferCellProps) {
  const { analytics, config, get, lang, rootScope } = useServices();
  const { click } = useAnalyticsProps();
  const [isReported] = useState(!rootScope.modifyingOrder);
  const logImpression = useEffectEvent(() => {
    if (isReported) analytics.logOfferImpression(offer, location);
  });
  useEffect(() => logImpression(), []);

  const report = isReported && click('promo collection cell', 'click');
  // Who starts a card of stamps hasn't pressed its cell.
  const hasStartButton = offer.offer_type === 'continuity';
  const facts = [formatCustomEndDate(offer, 'DD MMM', config, lang), ...formatLimits(offer, lang).reverse()].filter(Boolean);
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

function OfferBadge({ offer, location }: { offer: Offer; location: string }) {
  if (offer.offer_type === 'coupon') return <CouponClipper coupon={offer} location={location} />;
  if (offer.offer_type === 'continuity') return <ContinuityProgress offer={offer} />;
  return (
    <span className="cell-badge offer-badge" aria-hidden="true">
      <FontIcon className="icon-offer" />
    </span>
  );
}
