/*
 * Lays out the loyalty page for larger screens, with most sections switched on or off by config.
 * Both card forms get the same `changes` object, so their saves run through one queue and the
 * latest result appears in the single notice at the end of the page.
 */
import { observer } from 'mobx-react-lite';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import { Notice } from '../../account/Notice';
import { useFullBrightness } from '../card/useFullBrightness';
import { LoyaltyTransactions } from '../transactions/LoyaltyTransactions';
import { AddCard, EditCards } from './CardForms';
import { ContinuityOffers } from './ContinuityOffers';
import { PrimaryCard, PromoCodeNotice } from './pageParts';
import { texts } from './texts';
import { useCardChanges } from './useCardChanges';

/** Loyalty card, followed by offers, forms and transactions. */
export const DesktopLoyaltyPage = observer(function DesktopLoyaltyPage() {
  const { config, userService } = useServices();
  // Belongs to the page and not to the forms: with an instance for each form, two saves could
  // overlap, and as each sends the whole card list, one could undo the other.
  const changes = useCardChanges();
  // May be missing; the info text and the form for adding a card do not depend on it.
  const card = userService.getPrimaryLoyaltyCard();
  const { notice } = changes;
  useFullBrightness();
  return (
    <div className="loyalty-page">
      {texts.loyaltySubHeader && (
        <div>
          <Markup html={texts.loyaltySubHeader} />
        </div>
      )}
      <PromoCodeNotice />
      {!config.disableLoyaltyCard && (
        <div className="loyalty-page-card">
          {card && <PrimaryCard card={card} />}
          <div>
            <Markup html={texts.loyaltyCardInfo} />
            <EditCards changes={changes} />
          </div>
        </div>
      )}
      {config.enableContinuityOffers && (
        <section>
          <h2>{config.continuityOffers.title}</h2>
          <ContinuityOffers />
        </section>
      )}
      {!config.disableLoyaltyCard && <AddCard changes={changes} />}
      {!config.disableLoyaltyTransactionHistory && <LoyaltyTransactions />}
      {notice && <Notice type={notice.type}>{notice.text}</Notice>}
    </div>
  );
});
