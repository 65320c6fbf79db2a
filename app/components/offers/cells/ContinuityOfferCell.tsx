/*
 * Shows a continuity offer with its end date, a button for the details, the progress and the
 * reward button. It first exchanges the given offer for the latest one from `offersService`, and
 * all parts work with that record, so they agree with each other. As an observer, the cell renders
 * again when observable state that it reads changes.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { plainText } from '../../../shared/markup/plainText';
import type { Offer } from '../../../shared/records/offer';
import { useServices } from '../../../shell/services';
import { OfferDetailsModalService } from '../details/offerDetailsModalService';
import { ContinuityProgress } from '../progress/ContinuityProgress';
import { OfferIcon } from '../progress/OfferIcon';
import { formatEndDate } from '../progress/offerValidity';
import { RewardButton } from '../progress/RewardButton';
import { texts } from './texts';
import './ContinuityOfferCell.css';

/** Cell of a continuity offer, which is earned over several purchases, with its progress. */
export const ContinuityOfferCell = observer(function ContinuityOfferCell({ offer: given }: { offer: Offer }) {
  const { config, get, lang, offersService } = useServices();
  const { click } = useAnalyticsProps();
  const offer = offersService.getLatest(given);
  const { id, name, continuity } = offer;
  // An earned reward replaces the date. With a `rwd_count` of 0 or none at all, the end date is
  // shown, and `||` also turns an empty result of the formatter into the text for offers without
  // an end.
  const end = continuity?.rwd_count
    ? config.continuityOffers.rewardComplete
    : formatEndDate(offer, 'DD MMM', lang) || texts.noEndDate;
  return (
    <div className="continuity-offer-cell">
      <OfferIcon offer={offer} />
      <small id={`kovra-loyalty-offer-expiry-${id}`}>{end}</small>
      <button
        type="button"
        id={`kovra-loyalty-offer-title-${id}`}
        {...click('promo collection cell', 'click')}
        onClick={() => get(OfferDetailsModalService).open(offer)}
      >
        {plainText(name)}
      </button>
      <ContinuityProgress offer={offer} />
      <RewardButton offer={offer} />
    </div>
  );
});
