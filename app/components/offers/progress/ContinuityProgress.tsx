/*
 * Shows one of three views of a continuity offer: a start button until it is activated, then a
 * stamp row, or a spend bar if the condition is on the cart. An offer without `continuity` renders
 * nothing. Counts come from the offer record, not from the cart's progress.
 */
import { observer } from 'mobx-react-lite';
import { useRequireRegisteredUser } from '../../../shared/hooks/useRequireRegisteredUser';
import { Button } from '../../../shared/kit/Button';
import { ProgressBar, StampRow } from '../../../shared/kit/Progress';
import { plainText } from '../../../shared/markup/plainText';
import type { Offer } from '../../../shared/records/offer';
import { useServices } from '../../../shell/services';
import { getTarget } from '../offersService';
import './ContinuityProgress.css';

/** Progress of a continuity offer, or the button to start it. */
export const ContinuityProgress = observer(function ContinuityProgress({ offer: given }: { offer: Offer }) {
  const { config, offersService } = useServices();
  const requireRegistered = useRequireRegisteredUser();
  // `startOffer` writes the activated copy to the cache before the server replies, and the old
  // offer back on failure. Reading the cache here lets the button give way to the progress, or
  // return, while the `given` prop stays the same.
  const offer = offersService.getLatest(given);
  const { condition, continuity, id } = offer;
  if (!continuity) return null;
  if (!continuity.offer_activated)
    return (
      <Button
        id={`kovra-loyalty-offer-start-button-${id}`}
        size="small"
        onClick={requireRegistered({ ifRegistered: () => void offersService.startOffer(offer) })}
      >
        {config.continuityOffers.startOffer}
      </Button>
    );
  const { cdn_count: count, rwd_offer_id } = continuity;
  const label = plainText(offer.name);
  // `undefined` makes React leave the attribute out; `false` would be rendered as the text "false"
  // and still match a `[data-earned]` selector.
  const isEarned = Boolean(rwd_offer_id) || undefined;
  if (condition.type !== 'cart')
    return (
      <div className="continuity-progress" data-earned={isEarned}>
        <StampRow stamps={count} total={getTarget(condition)?.quantity ?? 0} label={label} />
      </div>
    );
  const spend = condition.cart?.min_spend ?? 0;
  const text = `$${count} of $${spend}`;
  return (
    <div className="continuity-progress" data-earned={isEarned}>
      <ProgressBar value={count} max={spend} label={label} valueText={text} />
      <span>{text}</span>
    </div>
  );
});
