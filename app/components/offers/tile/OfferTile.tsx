/*
 * Shows an offer as a tile with name, end date, limits and progress, plus a clip control for
 * coupons. `OfferTile` decides where the data comes from: either the caller passes it, or
 * `CartOfferTile` observes it in `offersService` by ID and requests the offer if needed. Both ways
 * end in `Tile`, which renders the data and logs the impression. If the offer has details, a click
 * opens the details dialog and then logs the view once the whole offer is loaded.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent } from 'react';
import { OfferAnalytics } from '../../../analytics/flows/offerAnalytics';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Markup } from '../../../shared/markup/Markup';
import type { Id } from '../../../shared/records/common';
import type { Offer } from '../../../shared/records/offer';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { CouponClipper } from '../clip/CouponClipper';
import { OfferDetailsModalService } from '../details/offerDetailsModalService';
import type { OfferData } from '../offersService';
import { ContinuityProgress } from '../progress/ContinuityProgress';
import { OfferIcon } from '../progress/OfferIcon';
import { OfferProgressBar } from '../progress/OfferProgressBar';
import { formatEndDate, formatLimits } from '../progress/offerValidity';
import './OfferTile.css';

interface TileContext {
  /** The product on whose page the offer is shown. */
  offerOrigin?: StoreProduct;
  /** Location for analytics. */
  location?: string;
  disableCouponClipping?: boolean;
}

interface OfferTileProps extends TileContext {
  /** Offer data of an order. Without it the cart's data for the ID in `offerData` is shown. */
  offer?: OfferData;
  /**
   * Ignored if `offer` is given.
   */
  offerData?: { id: Id };
}

/** Tile of an offer with its progress. */
export function OfferTile({ offer, offerData, ...context }: OfferTileProps) {
  if (offer) return <Tile data={offer} {...context} />;
  return offerData && <CartOfferTile id={offerData.id} {...context} />;
}

/** Observes one offer only, so that a cart update re-renders just the affected tiles. */
const CartOfferTile = observer(function CartOfferTile({ id, ...context }: TileContext & { id: Id }) {
  const { offersService } = useServices();
  // Undefined as long as the service has no data for this ID, and then the tile renders nothing.
  const data = offersService.observeData(id);
  // For continuity offers the cart knows only the progress of its own items.
  const isComplete = data && data.offer.offer_type !== 'continuity';
  // Requests the offer if there is no data yet or if it is a continuity offer. Other offers that
  // are already known cause no request.
  useEffect(() => {
    // A failed request is ignored, and the tile keeps showing what the service already has.
    if (!isComplete) offersService.getOffer(id).catch(() => {});
  }, [id, isComplete, offersService]);
  return data && <Tile data={data} {...context} />;
});

const Tile = observer(function Tile({
  data,
  offerOrigin,
  location = '',
  disableCouponClipping,
}: TileContext & { data: OfferData }) {
  const services = useServices();
  const { analytics, lang, offersService, offline, rootScope } = services;
  const { click } = useAnalyticsProps();
  const { offer } = data;
  const { name, offer_type } = offer;
  // Details have to be loaded, so they aren't offered while offline. The name is then plain text
  // and the progress bar gets no click handler.
  const hasDetails = offer.has_details && !offline.isOffline;

  // An effect event reads the current offer and location without making them dependencies, so
  // later changes don't log another impression.
  const logImpression = useEffectEvent(() => {
    if (name && !rootScope.modifyingOrder) analytics.logOfferImpression(offer, location);
  });
  useEffect(() => logImpression(), []);
  // Has to stay below the hooks, because React requires the same hooks on each render.
  if (!name) return null;

  function open() {
    // Opens the dialog before the request, so that the shopper doesn't wait for the response.
    services.get(OfferDetailsModalService).open(offer.id);
    // The dialog shows the error.
    offersService.getOffer(offer.id).then(logOpened, () => {});
  }
  // Receives the loaded offer rather than the tile's data. `open` can refer to it although it is
  // defined later, because a click happens after the render has assigned it.
  const logOpened = (whole: Offer) =>
    services.get(OfferAnalytics).viewOffers({
      offers: [whole],
      offerPageMeta: { count: 1 },
      offerOrigin: offerOrigin && { ...offerOrigin, store_product: offerOrigin },
      is_modal: true,
    });
  const end = formatEndDate(offer, 'MMM D', lang);
  // Leaves out empty parts, so a lone end date or limit has no dash: "Ends Mar 4 - Limit 1 per
  // customer, Limit 2 per cart".
  const facts = [end, formatLimits(offer, lang).join(', ')].filter(Boolean).join(' - ');

  return (
    <div className="offer-tile">
      <OfferIcon offer={offer} />
      <div className="offer-tile-head">
        {hasDetails ? (
          <button type="button" className="offer-tile-name" {...click('offer tile button', 'click')} onClick={open}>
            <Markup html={name} />
          </button>
        ) : (
          <span className="offer-tile-name">
            <Markup html={name} />
          </span>
        )}
        {facts && <small>{facts}</small>}
      </div>
      {offer_type === 'coupon' && (
        <CouponClipper coupon={offer} location={location} isDisabled={disableCouponClipping} />
      )}
      {offer_type === 'continuity' ? (
        <ContinuityProgress offer={offer} />
      ) : (
        <div className="offer-tile-progress" {...(hasDetails && click('offer tile button', 'click'))}>
          <OfferProgressBar offerProgressData={data} openOfferDetailsModal={hasDetails ? open : undefined} />
        </div>
      )}
    </div>
  );
});
