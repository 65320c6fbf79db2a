/*
 * Joins the general card list to the provider's page. Both work on the same `cards` object, so a
 * card added on the page is selected in the list. They also share `newCards` of the service: the
 * page enters a card there, and the save checkbox reads and changes that entry.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../../shell/services';
import type { GatewayFormHost } from '../../core/paymentGateway';
import { GatewayCards } from '../GatewayCards';
import { texts } from '../texts';
import { useCards } from '../useCards';
import { HostedPage } from './HostedPage';
import { renderSaveCheckbox } from './renderSaveCheckbox';
import { VantivPayment } from './vantivPayment';

export const VantivForm = observer(function VantivForm(host: GatewayFormHost) {
  const payment = useServices().get(VantivPayment);
  const cards = useCards(host, { status: payment.status });
  return (
    <GatewayCards
      cards={cards}
      disableCardName
      addLabel={texts.addCard}
      onDeleteClick={(card) => void cards.remove(card)}
      renderActions={renderSaveCheckbox(payment)}
    >
      <HostedPage cards={cards} host={host} />
    </GatewayCards>
  );
});
