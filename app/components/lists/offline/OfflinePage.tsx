import type { ReactStateDeclaration } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { page } from '../../../shell/page';
import { type Services, useServices } from '../../../shell/services';
import { LoyaltyBarcode } from '../../loyalty/card/LoyaltyBarcode';
import { useFullBrightness } from '../../loyalty/card/useFullBrightness';
import { cardOf, OfflineBar } from './OfflineBar';
import { texts } from './texts';

/** Without a connection phones still show the loyalty card, for the till. */
const OfflinePage = observer(function OfflinePage() {
  const services = useServices();
  const card = cardOf(services);
  return (
    <>
      <OfflineBar />
      {card && (
        <section className="offline-card">
          <h1>{texts.loyaltyCard}</h1>
          <LoyaltyBarcode card={card} />
          {services.config.hasLoyaltyPoints && (
            <p>
              {(card.points_balance ?? 0).toFixed(0)} {texts.points.toLowerCase()}
            </p>
          )}
          <Bright />
        </section>
      )}
    </>
  );
});

function Bright() {
  useFullBrightness();
  return null;
}

export default ({ offline }: Services): ReactStateDeclaration[] => [
  {
    name: 'offline',
    // Back, also from the checkout's own site, may lead here when the connection has long been there again.
    redirectTo(transition) {
      const isByAddress = transition.originalTransition().options().source === 'url';
      return isByAddress && !offline.isOfflineTriggered ? 'main.home' : undefined;
    },
    ...page(OfflinePage),
  },
];
