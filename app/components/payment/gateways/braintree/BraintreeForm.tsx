/*
 * Draws Braintree's drop-in UI into a container and turns its callbacks into payment data.
 * `useProviderFields` runs `draw`, which fetches a session token and starts the UI. Nonces then go
 * both to the host and to `BraintreePayment`, where a waiting `verifyPayment` picks them up. The
 * shared `status` follows two facts, fields drawn and card known, and once both hold the form
 * saves by itself.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Button } from '../../../../shared/kit/Button';
import { useServices } from '../../../../shell/services';
import { CartPaymentStore } from '../../core/cartPayment';
import type { GatewayFormHost } from '../../core/paymentGateway';
import { ProviderContainer } from '../ProviderContainer';
import '../GatewayCards.css';
import { LoadFailure } from '../../../../shared/display/LoadFailure';
import { texts } from '../texts';
import { useProviderFields } from '../useProviderFields';
import { useScrollIntoView } from '../useScrollIntoView';
import { BraintreePayment, createPayment, FORM_ID } from './braintreePayment';

const CONTAINER_ID = 'iframeBraintree';

/** Container for Braintree's drop-in UI, which shows stored cards and the fields for a new one. */
export const BraintreeForm = observer(function BraintreeForm(host: GatewayFormHost) {
  const { get } = useServices();
  const payment = get(BraintreePayment);
  const { status } = payment;
  const container = useRef<HTMLDivElement>(null);
  /** `stored`: Braintree knows a card of the shopper. */
  const [card, setCard] = useState<'stored' | 'new'>();
  const hasCard = Boolean(card);

  const handleNonce = useEffectEvent((nonce: string) => {
    host.updatePayment?.(createPayment(nonce));
    // Keeps `stored` when a nonce arrives for a stored card, because `save` passes that difference
    // to `doSave`.
    setCard((previous) => previous ?? 'new');
    payment.verifiedPayment(nonce);
  });
  const { state, retry } = useProviderFields({
    isOpen: host.lastEditMode,
    async draw(ready, isCancelled) {
      const [{ setup }, { auth_capture }] = await Promise.all([
        payment.loadScript(),
        get(CartPaymentStore).prepare({ payment_type: 'auth_capture' }),
      ]);
      if (!auth_capture?.token) throw new Error('The payment session has no token');
      // The drawing can be cancelled while the requests above are running, so this is checked
      // before anything is put into the container.
      if (isCancelled()) return undefined;
      setCard(auth_capture.has_cards ? 'stored' : undefined);
      setup(auth_capture.token, 'dropin', {
        container: CONTAINER_ID,
        // Both callbacks lead to one handler. If both fire for the same nonce, the repeat only
        // sends equal payment data: `card` is already set and a settled promise ignores another
        // resolve.
        onPaymentMethodReceived: ({ nonce }) => handleNonce(nonce),
        paymentMethodNonceReceived: (_, nonce) => handleNonce(nonce),
        onReady: ready,
      });
      return undefined;
    },
    onReady: host.onShowCardForm,
  });
  const isReady = state === 'ready';
  useScrollIntoView(container, host.lastEditMode && isReady);

  const updateStatus = useEffectEvent(() => {
    Object.assign(status, { loaded: isReady, ready: hasCard && isReady });
    host.toggleIsShowingAddCard?.(!hasCard);
  });
  useEffect(() => updateStatus(), [hasCard, isReady]);
  // `status` belongs to the service, which outlives this form, so it has to be reset when the form
  // goes away.
  useEffect(() => () => void Object.assign(status, { loaded: false, ready: false }), [status]);

  const save = useEffectEvent(() => host.doSave?.(card === 'stored'));
  // The save runs in a later task and is cancelled if a flag changes or the form unmounts first. A
  // nonce for a later order changes neither flag, so it doesn't save again.
  useEffect(() => {
    if (!hasCard || !isReady) return;
    const timer = setTimeout(() => save());
    return () => clearTimeout(timer);
  }, [hasCard, isReady]);

  // This replaces the whole form, so `verifyPayment` finds no element with `FORM_ID` meanwhile and
  // rejects.
  if (state === 'failed') return <LoadFailure onRetry={retry} />;
  const classes = [isReady && 'brain-tree-is-ready', hasCard && 'brain-tree-has-card'];
  return (
    <div ref={container} id="brain-tree-integration" className={classes.filter(Boolean).join(' ')}>
      <form id={FORM_ID} className="gateway-new">
        <ProviderContainer className="company-field" isLoading={!isReady}>
          <div id={CONTAINER_ID} />
        </ProviderContainer>
        {!hasCard && (
          <div className="gateway-buttons">
            <Button id="braintree-add-card" type="submit" disabled={!isReady}>
              {texts.addCard}
            </Button>
          </div>
        )}
      </form>
    </div>
  );
});
