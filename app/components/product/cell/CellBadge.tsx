/*
 * Shows one of three badges: loyalty points, the text of a custom offer or a plain offer icon.
 * Points are tested first, so they win over a custom offer, and all three take their class from
 * `getProductCellBadge`. The badge fetches nothing itself: `useCustomOffer` produces the value
 * that a caller can pass as `customOffer`.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { FontIcon } from '../../../shared/kit/Icon';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { getOfferPoints, getProductCellBadge } from '../record/cellHelpers';
import { type CustomOffer, getCustomOffer, getIntegrationBadge, hasOfferBadge } from './cellBadges';
import { texts } from './texts';

interface CellBadgeProps {
  product: StoreProduct;
  customOffer?: CustomOffer;
  /** Hides the offer icon from screen readers. */
  isDecorative?: boolean;
}

/** Badge for a product's offers, or for the loyalty points that it earns. */
export const CellBadge = observer(function CellBadge({ product, customOffer, isDecorative }: CellBadgeProps) {
  const { config } = useServices();
  const { hasLoyaltyPoints, enableCustomOfferInsideBadge, enableIntegrationOfferBadges } = config;
  const { aria } = texts;
  const { offers } = product;
  const points = getOfferPoints(offers);
  const integrationBadge = enableIntegrationOfferBadges ? getIntegrationBadge(offers) : undefined;
  // A custom offer takes precedence over the integration badge here, as it does in the rendering
  // below.
  const className = getProductCellBadge({
    customBadge: customOffer ? 'custom-offer' : integrationBadge,
    hasOffer: Boolean(offers),
    hasOfferPoints: points !== null,
    hasLoyaltyPoints,
    enableCustomOfferInsideBadge,
  });

  // Compared with `null` instead of tested for truth, so 0 points would still be shown.
  if (hasLoyaltyPoints && points !== null)
    return (
      <span className={`cell-badge ${className}`}>
        {points} {texts.points} <FontIcon className="icon-rewards" />
      </span>
    );
  if (!hasOfferBadge(product, config)) return null;
  if (customOffer)
    return (
      <span className={`cell-badge ${className}`}>
        <CustomOfferText {...customOffer} />
      </span>
    );
  // "hidden" isn't read out as a name: the label is then the general one, as it is without an
  // integration badge.
  const isNamed = integrationBadge && integrationBadge !== 'hidden';
  return (
    <span
      className={`cell-badge ${className}`}
      {...(!isDecorative && { role: 'img', 'aria-label': isNamed ? `${integrationBadge} offer` : aria.offerBadge })}
    >
      <FontIcon className="icon-offer" />
    </span>
  );
});

/**
 * Builds all forms and picks one by `offerType`. A reward of 20 becomes "20%" and the `off` text
 * for `percentReward`, but has no percent sign for `amountReward`.
 */
const CustomOfferText = observer(function CustomOfferText({ offerType, rewardAmount, conditionAmount }: CustomOffer) {
  const { bmsm, buy, get, off } = texts;
  const forms = {
    bmsm,
    amountReward: `${rewardAmount} ${off}`,
    percentReward: `${rewardAmount}% ${off}`,
    buyX: (
      <>
        {buy} {conditionAmount}
        <br />
        {get} {rewardAmount}
      </>
    ),
  };
  return forms[offerType];
});

/** Fetches the offer of a product that has exactly one. `undefined` until then, and for offers without a badge text. */
export function useCustomOffer({ offers }: StoreProduct) {
  const { config, offersService } = useServices();
  const [fetched, setFetched] = useState<{ id: number; offer?: CustomOffer }>();
  // Stays undefined when the setting is off or the product has no offer or several; the effect
  // then requests nothing.
  const id = config.enableCustomOfferBadges && offers?.length === 1 ? offers[0]?.id : undefined;
  useEffect(() => {
    if (id === undefined) return;
    // The id is stored with the offer, to tell later which product's offer it belongs to. A failed
    // request leaves the state as it was.
    offersService.getOffer(id).then(
      (offer) => setFetched({ id, offer: offer && getCustomOffer(offer, config) }),
      () => {},
    );
  }, [id, config, offersService]);
  // With offer 7 stored and 8 current, this returns `undefined` instead of showing the previous
  // product's offer.
  return fetched?.id === id ? fetched?.offer : undefined;
}
