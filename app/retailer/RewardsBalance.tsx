/*
 * Renders the rewards balance as a currency amount, with an expiry date, an information text on
 * mobile and a footer note around it. The texts come from the shared loyalty card texts, and some
 * of them are markup.
 */
import { observer } from 'mobx-react-lite';
import { texts } from '../components/loyalty/card/texts';
import { date } from '../shared/filters/dates';
import { formatCurrency } from '../shared/kit/currency';
import { FontIcon } from '../shared/kit/Icon';
import { Markup } from '../shared/markup/Markup';
import type { LoyaltyCard } from '../shared/records/loyalty';
import { useServices } from '../shell/services';

/** Balance of Dunmore's rewards, for the loyalty card. */
export const RewardsBalance = observer(function RewardsBalance({ card }: { card: LoyaltyCard }) {
  // The hook runs before the early return below, so that its call order is the same in every
  // render.
  const { config, mobileService } = useServices();
  const { loyaltyCardInfo, loyaltyExpiryDate, loyaltyExtended } = texts;
  // The balance is an amount of money only without points.
  if (config.hasLoyaltyPoints) return null;
  // A missing balance is shown as a zero amount, whereas a missing expiry timestamp leaves out its
  // line.
  return (
    <section className="loyalty-card-extended">
      <div>
        <h2>{loyaltyExtended.rewardsBalance}</h2>
        <strong>{formatCurrency(card.points_balance ?? 0)}</strong>
      </div>
      {card.expiry_timestamp && (
        <p>
          {loyaltyExpiryDate} {date(card.expiry_timestamp, 'MMM D, YYYY')}
        </p>
      )}
      {mobileService.isMobile && (
        <div>
          <Markup html={loyaltyCardInfo} />
        </div>
      )}
      <footer>
        <FontIcon className="icon-warning" />
        <p>
          <Markup html={loyaltyExtended.rewardsFooter} />
        </p>
      </footer>
    </section>
  );
});
