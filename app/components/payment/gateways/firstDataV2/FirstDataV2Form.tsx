import { observer } from 'mobx-react-lite';
import { useServices } from '../../../../shell/services';
import type { GatewayFormHost } from '../../core/paymentGateway';
import { GatewayCards } from '../GatewayCards';
import { sortNewestFirst } from '../sortNewestFirst';
import { texts } from '../texts';
import { useCards } from '../useCards';
import { FirstDataV2Payment } from './firstDataV2Payment';
import { HostedFields } from './HostedFields';

/** Stored cards and hosted fields for new ones. First Data reports new cards to the shop's server itself. */
export const FirstDataV2Form = observer(function FirstDataV2Form(host: GatewayFormHost) {
  const { status } = useServices().get(FirstDataV2Payment);
  const cards = useCards(host, { status, arrange: sortNewestFirst });
  return (
    <GatewayCards cards={cards} addLabel={texts.addACard} onDeleteClick={(card) => void cards.remove(card)}>
      <HostedFields cards={cards} onShow={host.onShowCardForm} />
    </GatewayCards>
  );
});
