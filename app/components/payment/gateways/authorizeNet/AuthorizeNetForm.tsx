/*
 * Lets the shopper pick, add and edit cards, leaving the fields to a hosted form. Loading the
 * cards also fetches the token that this form needs, and a timer renews it. When the hosted form
 * ends, the cards are fetched again, because its message says only whether something was saved,
 * not which card.
 */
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

/** In milliseconds. The token of the hosted form expires. */
const TOKEN_LIFETIME = 900_000;

/** Cards stored at Authorize.Net. They are added and edited in its hosted form. */
export const AuthorizeNetForm = observer(function AuthorizeNetForm(host: GatewayFormHost) {
  const { get, utilService } = useServices();
  const [token, setToken] = useState('');
  /** Id of the edited card at Authorize.Net. */
  const [editedCard, setEditedCard] = useState<string>();

  // Throws without a token, so that `useCards`, which gets this as `prepare`, sees a failure
  // instead of going on with an empty token.
  async function getAuthToken() {
    const { auth_capture } = await get(CartPaymentStore).prepare({ payment_type: 'auth_capture' });
    if (!auth_capture?.payer_token) throw new Error('The payment session has no token');
    setToken(auth_capture.payer_token);
  }
  // A failed renewal is ignored: the previous token stays, and the next tick, 15 minutes later,
  // tries again.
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

  // Adding calls this without an id, which clears the card of an earlier edit. Otherwise "Add
  // card" would open that card again.
  function open(card?: string) {
    setEditedCard(card);
    cards.showForm(true);
  }

  async function onFormEnd(isSaved: boolean) {
    utilService.blurAndHideKeyboard();
    // Runs after a cancellation too. A failed refresh becomes `undefined`, which differs from an
    // empty array: that one is truthy and means that the cards were fetched.
    const added = await cards.refresh().catch(() => undefined);
    if (isSaved && added) return cards.selectNewCard(added[0]);
    cards.showForm(false);
    // The new card is unknown: show the list, so that no other card is charged unnoticed.
    if (!added) cards.load();
  }

  return (
    <GatewayCards
      cards={cards}
      disableCardName
      addLabel={texts.addCard}
      onAdd={() => open()}
      renderActions={({ ext_id }, text) => (
        <Button variant="link" aria-label={`${texts.edit} ${text}`} onClick={() => open(ext_id)}>
          {texts.edit}
        </Button>
      )}
    >
      <HostedForm
        token={token}
        card={editedCard}
        onShow={host.onShowCardForm}
        onEnd={(isSaved) => void onFormEnd(isSaved)}
        onFail={() => {
          // Goes back to the list, from which the shopper can open the form again.
          cards.showForm(false);
          cards.reportFailure(texts.defaultErrorMessage);
        }}
      />
    </GatewayCards>
  );
});
