import type { ReactStateDeclaration } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { pageView } from '../../../shell/page';
import { type Services, useServices } from '../../../shell/services';
import { LoyaltyBarcode } from '../../loyalty/card/LoyaltyBarcode';
import { useFullBrightness } from '../../loyalty/card/useFullBrightness';
import { getOfflineCard, OfflineBar } from './OfflineBar';
import { texts } from './texts';

/** Offline page of phones. Shows the loyalty card for the checkout in the store, so it stays open until "Connect". */
const OfflinePage = observer(function OfflinePage() {
  const services = useServices();
  const card = getOfflineCard(services);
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
          <FullBrightness />
        </section>
      )}
    </>
  );
});

function FullBrightness() {
  useFullBrightness();
  return null;
}

export default ({ offline }: Services): ReactStateDeclaration[] => [
  {
    name: 'offline',
    // Back, for example from the hosted checkout, can open this page long after the connection has returned.
    redirectTo(transition) {
      const isByAddress = transition.originalTransition().options().source === 'url';
      return isByAddress && !offline.isOfflineTriggered ? 'main.home' : undefined;
    },
    ...pageView(OfflinePage),
  },
];
