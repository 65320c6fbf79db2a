/*
 * Lists the shopper's cards for Colpay and holds the form for a new one. `useCards` gets the
 * query, the sort order and `onLoad`, which puts back a card that this cart pays with but that
 * isn't stored. The provider's script is preloaded on mount through the same `prepare` that
 * `NewCardForm` receives.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import type { PaymentInstrument } from '../../../../shared/records/payment';
import { loadOnce } from '../../../../shell/lazyLoading';
import { useServices } from '../../../../shell/services';
import type { GatewayFormHost } from '../../core/paymentGateway';
import { GatewayCards } from '../GatewayCards';
import { useCards } from '../useCards';
import { getBrand } from './colpayClient';
import { ColpayPayment } from './colpayPayment';
import { NewCardForm } from './NewCardForm';
import { texts } from './texts';

/** Cards that are not stored have no id yet and come last. */
const sortOldestFirst = (cards: readonly PaymentInstrument[]) =>
  cards
    .map((card) => ({ ...card, provider: getBrand(card.provider) }))
    .sort((one, other) => Number(one.id ?? Number.MAX_VALUE) - Number(other.id ?? Number.MAX_VALUE));

/** Stored cards, and cards for one-time use with this cart. */
export const ColpayForm = observer(function ColpayForm(host: GatewayFormHost) {
  const { config, get, storedCards } = useServices();
  const payment = get(ColpayPayment);
  const { payment: record, paymentContext: service_type } = host;
  const query = { payment_type: 'auth_capture', service_type } as const;

  // Kept in state so that the preload and `NewCardForm` share one function across renders. It
  // holds on to the `service_type` of the first render.
  const [prepare] = useState(() => loadOnce(() => payment.prepare(service_type)));
  useEffect(() => {
    // Only logged, because `NewCardForm` calls `prepare` itself when it draws its fields and
    // reports a failure to the shopper.
    prepare().catch((failure) => console.error('Could not preload dependencies', failure));
  }, [prepare]);

  const cards = useCards(host, {
    status: payment.status,
    query,
    arrange: sortOldestFirst,
    onLoad() {
      // The card is either nested in `payment_instrument` or described by `auth_capture` itself.
      const used = record?.auth_capture?.payment_instrument ?? record?.auth_capture;
      const isStored = storedCards.cards.some(({ ext_id }) => ext_id === used?.ext_id);
      if (used?.ext_id && !isStored) storedCards.addLocally({ ...used, save_on_file: false });
    },
  });

  return (
    <GatewayCards
      id="colpay-integration"
      cards={cards}
      disableCardName
      includeExpiryDate
      disableDelete={config.colpay.disableDelete}
      onSelect={host.doSave && (() => host.doSave?.())}
      onDeleteClick={(card) => void cards.remove(card)}
      addId="colpay-add-card"
      addLabel={texts.addCard}
    >
      <NewCardForm cards={cards} query={query} prepare={prepare} onShow={host.onShowCardForm} />
    </GatewayCards>
  );
});
