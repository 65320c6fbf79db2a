/*
 * Offers a button to the details of the reward that a continuity offer has earned, and renders
 * nothing until there is one.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import type { Offer } from '../../../shared/records/offer';
import { useServices } from '../../../shell/services';
import { OfferDetailsModalService } from '../details/offerDetailsModalService';

/** ID of the offer that was earned with a continuity offer; `null` if there is none. */
export const getEarnedReward = ({ continuity }: Offer) => (continuity?.rwd_count && continuity.rwd_offer_id) || null;

export const RewardButton = observer(function RewardButton({ offer }: { offer: Offer }) {
  const { config, get } = useServices();
  // Both a nonzero `rwd_count` and an ID are needed: a count of 0 with ID 7 gives `0 || null`, so
  // `null`. Falsy values all become `null`, which is why the strict comparison below is enough.
  const reward = getEarnedReward(offer);
  if (reward === null) return null;
  return (
    <Button
      id={`kovra-loyalty-offer-start-button-${offer.id}`}
      size="small"
      variant="outline"
      onClick={() => get(OfferDetailsModalService).open(reward)}
    >
      {config.continuityOffers.viewReward}
    </Button>
  );
});
