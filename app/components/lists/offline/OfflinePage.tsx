import type { ReactStateDeclaration } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import { useRunOnce } from '../../../shared/hooks/effects';
import { pageView } from '../../../shell/page';
import { type Services, useServices } from '../../../shell/services';
import { LoyaltyBarcode } from '../../loyalty/card/LoyaltyBarcode';
import { useFullBrightness } from '../../loyalty/card/useFullBrightness';
import { getOfflineCard, OfflineBar, returnToLastPage } from './OfflineBar';
import { texts } from './texts';

/**
 * Offline page of phones. Shows the loyalty card for the checkout in the store. Returns to the previous page once the
 * phone is online, unless the card is in use.
 */
const OfflinePage = observer(function OfflinePage() {
  const services = useServices();
  const { auth, offline, rootScope } = services;
  const card = getOfflineCard(services);
  // The card may be in use at the cash desk: the shopper is in the store or has opened it himself.
  const isCardInUse = card && (auth.getContext().intent === 'instore' || rootScope.previousState === 'offlineList');
  const isReconnected = !offline.isOffline && !offline.startedOffline && !isCardInUse;
  useRunOnce(
    useCallback(() => void returnToLastPage(services).catch(() => {}), [services]),
    isReconnected,
  );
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
