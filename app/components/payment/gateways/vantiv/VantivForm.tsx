import { observer } from 'mobx-react-lite';
import { useServices } from '../../../../shell/services';
import type { GatewayFormHost } from '../../core/paymentGateway';
import { GatewayCards } from '../GatewayCards';
import { SaveCheckbox } from '../SaveCheckbox';
import { texts } from '../texts';
import { useCards } from '../useCards';
import { HostedPage } from './HostedPage';
import { VantivPayment } from './vantivPayment';

/** Stored cards. For cards added since the last order, a checkbox controls whether they stay stored. */
export const VantivForm = observer(function VantivForm(host: GatewayFormHost) {
  const { newCards, status } = useServices().get(VantivPayment);
  const cards = useCards(host, { status });
  return (
    <GatewayCards
      cards={cards}
      disableCardName
      addLabel={texts.addCard}
      onDeleteClick={(card) => void cards.remove(card)}
      renderActions={({ ext_id = '' }, text) => {
        const isSaved = newCards.get(ext_id);
        if (isSaved === undefined) return undefined;
        return <SaveCheckbox card={text} isSaved={isSaved} onChange={(next) => newCards.set(ext_id, next)} />;
      }}
    >
      <HostedPage cards={cards} host={host} />
    </GatewayCards>
  );
});
