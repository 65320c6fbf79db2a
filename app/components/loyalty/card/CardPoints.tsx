/*
 * Shows how far a loyalty card is from its next reward, and its balance. `CardPoints` chooses the
 * sections by the retailer's configuration, and `Redemption` words the reward. Both take their
 * progress from `getNextRedemption`, so the ring and the sentence agree.
 */
import { observer } from 'mobx-react-lite';
import { formatCurrency } from '../../../shared/kit/currency';
import { Ring } from '../../../shared/kit/Progress';
import { Markup } from '../../../shared/markup/Markup';
import type { LoyaltyCard } from '../../../shared/records/loyalty';
import { useServices } from '../../../shell/services';
import { getNextRedemption } from './points';
import { texts } from './texts';

/** Points balance and its value. */
export const CardPoints = observer(function CardPoints({ card }: { card: LoyaltyCard }) {
  const { config, lang } = useServices();
  const { hasLoyaltyIncrement, hasLoyaltyPoints, loyalty } = config;
  // A missing balance counts as 0. The two increments have no default, because the line with the
  // value of a step is left out unless both are set.
  const { earnings_increment, expiry_date, points_balance = 0, points_increment } = card;
  // Stays undefined if the retailer has no steps or the card's steps yield no result, which hides
  // the ring.
  const next = hasLoyaltyIncrement ? getNextRedemption(card) : undefined;
  const { loyaltyExpiryDate, loyaltyPointsNoIncrement, myPoints, pointsAbbreviation } = texts;
  return (
    <>
      {hasLoyaltyIncrement && <Redemption card={card} />}
      {next && (
        <div id="loyalty-progress">
          <Ring value={next.percent} label={myPoints} size={200} />
        </div>
      )}
      {hasLoyaltyPoints && (
        <div className="loyalty-card-points">
          {hasLoyaltyIncrement ? (
            <p>
              <strong>{Math.trunc(points_balance).toLocaleString('en-US')}</strong> {myPoints.toUpperCase()}
            </p>
          ) : (
            <p>{lang.templateAsString(loyaltyPointsNoIncrement, { points: points_balance })}</p>
          )}
          {expiry_date && (
            <p>
              {loyaltyExpiryDate}: {expiry_date}
            </p>
          )}
          {hasLoyaltyIncrement && Boolean(points_increment && earnings_increment) && (
            <p>
              {points_increment} {pointsAbbreviation} = {formatCurrency(earnings_increment ?? 0)}
            </p>
          )}
          {loyalty.showLoyaltyRedeemMessage && (
            <p>
              <Markup html={texts.loyaltyRedeemInfo} />
            </p>
          )}
        </div>
      )}
    </>
  );
});

/** Amount that can be redeemed, or the points needed for the next reward. */
const Redemption = observer(function Redemption({ card }: { card: LoyaltyCard }) {
  const { config, lang } = useServices();
  const { earnings, earnings_increment = 0, previous_points_increment: points = 0 } = card;
  const missing = getNextRedemption(card)?.missing;
  // An amount that is already redeemable takes precedence over the missing points if the retailer
  // prefers it. Earnings of 0 fall through to the next step.
  if (config.loyaltyPreferRedeemPoints && earnings)
    return <p>{lang.templateAsString(texts.loyaltyRedeem, { points, earnings: formatCurrency(earnings) })}</p>;
  const values = { points: missing, earnings: formatCurrency(earnings_increment) };
  // With 250 points and steps of 100 worth $1.00, `missing` is 50. Without a next step it is
  // undefined and nothing appears.
  return missing && <p>{lang.templateAsString(texts.redeemPoints, values)}</p>;
});
