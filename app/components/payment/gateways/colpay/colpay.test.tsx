/*
 * Tests the Colpay form against a stubbed `EprotectIframeClient` that records its clients and
 * requests, so that each test decides what the provider answers. `send` fills in and submits the
 * form, then `respond` calls the callback of the newest client. Covered are rejected cards, a
 * missing answer, paying with a card that isn't stored, and the ZIP code pattern.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { clickButton } from '../../../../testing';
import { clickUntilTimeout, openGateway } from '../../testing';
import { ColpayForm } from './ColpayForm';
import { COLPAY_PATTERNS, type ColpayResponse } from './colpayClient';

/** Mocks the provider's script and records its clients and requests. */
function mockColpay() {
  const clients: { callback: (response: ColpayResponse) => void }[] = [];
  const getRegistrationId = vi.fn();
  class Client {
    getPaypageRegistrationId = getRegistrationId;
    constructor(options: (typeof clients)[number]) {
      clients.push(options);
    }
  }
  vi.stubGlobal('EprotectIframeClient', Client);
  onTestFinished(() => void vi.unstubAllGlobals());
  // The newest client counts, because each redraw creates another one and the form ignores
  // callbacks of a cancelled drawing.
  return { getRegistrationId, clients, respond: (response: ColpayResponse) => clients.at(-1)?.callback(response) };
}

async function send(name: string, zip: string, submit: (name: string) => Promise<void> = clickButton) {
  await userEvent.type(await screen.findByRole('textbox', { name: 'Card Holder Name' }), name);
  await userEvent.type(screen.getByRole('textbox', { name: 'ZIP Code' }), zip);
  await submit('Add New Card');
}

// The last column tells whether the form stays open: 871 is a `VALIDATION` error, 875 a `SYSTEM`
// error. The empty code means that the provider doesn't answer at all.
test.each([
  ['871', 'Please check your credit card details are correct.', true],
  ['875', /We are unable to process your credit card at this time/, false],
  ['', /We are unable to process your credit card at this time/, false],
])('a card rejected with code "%s" shows an error and can be entered again', async (response, message, staysOpen) => {
  const { respond, getRegistrationId, clients } = mockColpay();
  const { checkoutNewCreditCard } = await openGateway(ColpayForm, { signedIn: 'noah' }, 'colpay');
  // Both values break their patterns, so the message must appear without a request to the
  // provider.
  await send('4', '2770');
  await screen.findByText('Please ensure the card holder name and zip/postal code are correct.');
  await clickButton('Ok');
  expect(getRegistrationId).not.toHaveBeenCalled();
  // The fields still hold the first input: the backspace removes the `4`, and the `1` completes
  // `2770` to the valid `27701`.
  await send('{Backspace}Noah', '1', response ? clickButton : clickUntilTimeout);
  await waitFor(() => expect(getRegistrationId).toHaveBeenCalledOnce());

  if (response) respond({ response });
  await screen.findByText(message);
  await clickButton('Ok');
  expect(checkoutNewCreditCard).toHaveBeenCalledExactlyOnceWith(false);
  // After a `VALIDATION` error the fields are redrawn by themselves, otherwise the form has to be
  // opened again. Both ways lead to a second client.
  if (!staysOpen) await clickButton('Add Card');
  await waitFor(() => expect(clients).toHaveLength(2));
});

test('a card that isn’t stored can pay for this cart, even after the form was reopened', async () => {
  const { respond, getRegistrationId } = mockColpay();
  const shop = await openGateway(ColpayForm, { signedIn: 'noah' }, 'colpay');
  const reply = await fetch('http://localhost:3001/card-tokens', {
    method: 'POST',
    body: JSON.stringify({ number: '5555555555554444', expiry: '12/30', cvc: '123' }),
  });
  // Stands in the provider's answer as `paypageRegistrationId` and has to come back as the
  // `ext_id` of the payment.
  const { token } = await reply.json();
  await send('Noah Brooks', '27701-1234');
  await waitFor(() => expect(getRegistrationId).toHaveBeenCalledOnce());
  respond({
    response: '870',
    paypageRegistrationId: token,
    expMonth: '12',
    expYear: '30',
    lastFour: '4444',
    type: 'MC',
  });
  await screen.findByText('MasterCard ending in 4444 (exp. 12 / 2030)');
  await waitFor(() => expect(shop.doSave).toHaveBeenCalledExactlyOnceWith(false));
  expect(shop.paidWith()).toMatchObject({ ext_id: token, save_on_file: false });

  shop.unmount();
  // The new form gets the cart's payment record, from which `onLoad` can restore the card.
  shop.renderForm(<ColpayForm payment={shop.store.payment} updatePayment={(changes) => shop.store.update(changes)} />);
  await clickButton('Delete MasterCard ending in 4444');
  // The card isn't stored on the server.
  shop.sandbox.fail('DELETE /user/payment/:id', 404);
  await clickButton('Confirm');
  // The card has to leave the list even though the server answers the deletion with 404.
  await waitFor(() => expect(shop.services.storedCards.cards).toEqual([]));
});

// Besides US codes with five or nine digits, the pattern accepts Canadian ones, but only in
// capitals.
test.each([
  ['27701', true],
  ['277011234', true],
  ['K1A 0B1', true],
  ['k1a 0b1', false],
  ['2770', false],
])('the ZIP code %s is valid: %s', (zip, isValid) => expect(COLPAY_PATTERNS.zipCode.test(zip)).toBe(isValid));
