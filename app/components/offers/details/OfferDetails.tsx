/*
 * Renders an offer from two sources: the record passed as a prop and the live data that
 * `offersService` keeps under the same ID. The live data feeds the coupon button, the progress bar
 * and the fallback titles, while name, description and terms come from the prop. Products arrive
 * separately through `fetchOfferProducts`, so the text can be read before the previews appear
 * below it. The page and both modal variants share this component, and `isModal` adjusts the
 * heading level, the breadcrumbs and a styling attribute.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent } from 'react';
import { useFetched } from '../../../shared/hooks/useFetched';
import { Markup } from '../../../shared/markup/Markup';
import { plainText } from '../../../shared/markup/plainText';
import type { Offer } from '../../../shared/records/offer';
import { useServices } from '../../../shell/services';
import { Breadcrumbs, type Crumb } from '../../nav/pageHeader/Breadcrumbs';
import { CouponClipper } from '../clip/CouponClipper';
import { ContinuityProgress } from '../progress/ContinuityProgress';
import { OfferIcon } from '../progress/OfferIcon';
import { OfferProgressBar } from '../progress/OfferProgressBar';
import { formatValidity } from '../progress/offerValidity';
import { getEarnedReward, RewardButton } from '../progress/RewardButton';
import { fetchOfferProducts } from './fetchOfferProducts';
import { OfferProductPreview } from './OfferProductPreview';
import { getProductTitles } from './offerTitles';
import { texts } from './texts';
import './OfferDetails.css';

interface OfferDetailsProps {
  /**
   * The record to show. Its `id` also selects the fetched products and the live data.
   */
  offer: Offer;
  isModal?: boolean;
}

/** Details of an offer, for its page and its dialog. */
export const OfferDetails = observer(function OfferDetails({ offer, isModal = false }: OfferDetailsProps) {
  // The whole object is kept besides the parts taken from it, because `fetchOfferProducts` and
  // `getProductTitles` pick their own services from it.
  const services = useServices();
  const { analytics, config, lang, mobileService, offersService } = services;
  const { isMobile } = mobileService;
  const { value: products } = useFetched(offer.id, () => fetchOfferProducts(services, offer));
  // May be undefined, so the coupon below falls back to the `offer` prop. Reading it inside
  // `observer` lets a clip or new progress re-render the details.
  const data = offersService.observeData(offer.id);
  const titles = getProductTitles(services, offer, data);
  const validity = formatValidity(offer, config, lang);
  // On phones the dialog's header has the `h1`.
  const Title = isMobile && isModal ? 'h2' : 'h1';
  // An effect event reads the current `offer` without being a dependency. With the empty
  // dependency list, the view is logged on mounting, and not again when the dialog swaps a cached
  // record for the fetched one.
  const logView = useEffectEvent(() => analytics.logOfferDetailsView(offer));
  useEffect(() => logView(), []);

  // A part's own collection title goes before the shared one from `getProductTitles`. Conditions
  // of type `cart` and rewards other than `products` get no preview. The parts have no ID that is
  // used here, so their index is the key.
  return (
    <article className="offer-details" data-modal={isModal || undefined}>
      {!isMobile && <Breadcrumbs crumbs={getBreadcrumbs(offer)} isOverlay={isModal} />}
      <div className="offer-details-main">
        <OfferIcon offer={offer} />
        <div className="offer-details-about">
          {validity && <small>{validity}</small>}
          <Title>
            <Markup html={offer.name} />
          </Title>
          <p>
            <Markup html={offer.description} />
          </p>
          {offer.offer_type === 'coupon' && <CouponClipper coupon={data?.offer ?? offer} location="Offer Details" />}
          {offer.offer_type === 'continuity' ? (
            <>
              <ContinuityProgress offer={offer} />
              {getEarnedReward(offer) === null ? (
                <small>{config.continuityOffers.progressDisclaimer}</small>
              ) : (
                <RewardButton offer={offer} />
              )}
            </>
          ) : (
            <OfferProgressBar offerProgressData={data} />
          )}
        </div>
      </div>
      {products?.conditions.map(
        ({ part, ...group }, index) =>
          part.type !== 'cart' && (
            <OfferProductPreview
              key={index}
              {...group}
              title={part.cdn_collection_title || titles.condition}
              side="conditions"
              offerId={offer.id}
            />
          ),
      )}
      {products?.rewards.map(
        ({ part, ...group }, index) =>
          part.type === 'products' && (
            <OfferProductPreview
              key={index}
              {...group}
              title={part.rwd_collection_title || titles.reward}
              side="rewards"
              offerId={offer.id}
            />
          ),
      )}
      {offer.terms && (
        <section className="offer-details-terms">
          <h2>{texts.termsAndConditions}</h2>
          <p>{offer.terms}</p>
        </section>
      )}
    </article>
  );
});

/** Breadcrumbs of the lists of offers. Continuity offers have none. */
const LIST_CRUMBS: Partial<Record<Offer['offer_type'], () => Crumb>> = {
  // The entries are functions, so a text is read when the breadcrumbs are built and not while the
  // module loads.
  coupon: () => ({ label: texts.coupons, state: 'main.shop.coupons' }),
  offer: () => ({ label: texts.offers, state: 'main.shop.offers' }),
};

/**
 * A coupon gets three crumbs: ways to shop, coupons and its own name. A type without an entry in
 * `LIST_CRUMBS` gets two. The name can hold markup, which a label can't show, hence `plainText`.
 */
const getBreadcrumbs = ({ id, name, offer_type }: Offer): Crumb[] => [
  { label: texts.waysToShop, state: 'main.shop' },
  ...(LIST_CRUMBS[offer_type] ? [LIST_CRUMBS[offer_type]()] : []),
  { label: plainText(name), state: 'main.offers.details', params: { offerId: String(id) } },
];
