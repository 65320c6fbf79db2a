import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useState } from 'react';
import { Button } from '../../../../shared/kit/Button';
import { useServices } from '../../../../shell/services';
import { CartPaymentStore } from '../../core/cartPayment';
import type { GatewayFormHost } from '../../core/paymentGateway';
import { GatewayCards } from '../GatewayCards';
import { texts } from '../texts';
import { useCards } from '../useCards';
import { AuthorizeNetPayment } from './authorizeNetGateway';
import { HostedForm } from './HostedForm';

/** Milliseconds until the token for the company's form is replaced: it ages. */
const TOKEN_LIFETIME = 900_000;

/** Cards that stand in the shopper's profile at the company. Its own form adds and changes them. */
export const AuthorizeNetForm = observer(function AuthorizeNetForm(host: GatewayFormHost) {
  const { get, utilService } = useServices();
  const [token, setToken] = useState('');
  /** The company's id of the card that is changed. */
  const [changed, setChanged] = useState<string>();

  async function getAuthToken() {
    const { auth_capture } = await get(CartPaymentStore).prepare({ payment_type: 'auth_capture' });
    if (!auth_capture?.payer_token) throw new Error('There is no token for the card form');
    setToken(auth_capture.payer_token);
  }
  const renew = useEffectEvent(() => void getAuthToken().catch(() => {}));
  useEffect(() => {
    const timer = setInterval(() => renew(), TOKEN_LIFETIME);
    return () => clearInterval(timer);
  }, []);

  const cards = useCards(host, {
    status: get(AuthorizeNetPayment).status,
    prepare: getAuthToken,
    showsFormIfEmpty: false,
  });

  function open(card?: string) {
    setChanged(card);
    cards.showForm(true);
  }

  async function end(isSaved: boolean) {
    utilService.blurAndHideKeyboard();
    const added = await cards.refresh().catch(() => undefined);
    if (isSaved && added) return cards.takeNew(added[0]);
    cards.showForm(false);
    // Nobody knows the new card: the order isn't paid with another one unseen.
    if (!added) cards.load();
  }

  return (
    <GatewayCards
      cards={cards}
      disableCardName
      addLabel={texts.addCard}
      onAdd={() => open()}
      beside={({ ext_id }, text) => (
        <Button variant="link" aria-label={`${texts.edit} ${text}`} onClick={() => open(ext_id)}>
          {texts.edit}
        </Button>
      )}
    >
      <HostedForm
        token={token}
        card={changed}
        onShow={host.onShowCardForm}
        onEnd={(isSaved) => void end(isSaved)}
        onFail={() => {
          cards.showForm(false);
          cards.fail(texts.defaultErrorMessage);
        }}
      />
    </GatewayCards>
  );
});
