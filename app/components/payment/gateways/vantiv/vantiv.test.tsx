/*
 * Tests the form with simulated messages in place of the provider's page. `openGateway` mounts the
 * form, `sendResult` dispatches what the return page would post, and the assertions look at the
 * messages, the iframe and the stored cards. A result must be sent only once the iframe is there,
 * because the listener is added at that point.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { clickButton } from '../../../../testing';
import { openGateway } from '../../testing';
import { getTransactionUrl, type TransactionResult } from './transaction';
import { VantivForm } from './VantivForm';
import { VantivPayment } from './vantivPayment';

const findIframe = () => screen.findByTitle<HTMLIFrameElement>('Add New Card');

/** Simulates the message from the return page. */
const sendResult = (data: TransactionResult, { origin } = window.location) =>
  window.dispatchEvent(new MessageEvent('message', { data, origin }));

/**
 * Passes both checks: `M` is among the accepted CVV codes and `Y` among the accepted address
 * codes. Tests override single fields to get a rejection.
 */
const COMPLETE = { HostedPaymentStatus: 'Complete', TransactionID: '1', CVVResponseCode: 'M', AVSResponseCode: 'Y' };

/** Waits for the iframe of the next attempt and returns its URL. */
async function findNextPage(last: string) {
  // A retry gets a new transaction id and thus a new URL. Comparing with the last one keeps the
  // test from picking up the iframe of the failed attempt.
  await waitFor(async () => expect((await findIframe()).src).not.toBe(last));
  return (await findIframe()).src;
}

test('a rejected card is reported once and retried once automatically', async () => {
  const { checkoutNewCreditCard } = await openGateway(VantivForm, { signedIn: 'noah' }, 'vantiv');
  const first = (await findIframe()).src;
  // Must be ignored because of its origin. If it counted, the attempt would end as cancelled and
  // the rejection below would never be reported.
  sendResult({ HostedPaymentStatus: 'Cancelled' }, { origin: 'https://elsewhere.example' } as Location);
  // `N` isn't an accepted CVV code. The missing id covers the case in which the initial `null` has
  // to differ from `undefined`.
  sendResult({ ...COMPLETE, TransactionID: undefined, CVVResponseCode: 'N' });
  await screen.findByText(/We are unable to process your credit card at this time/);
  await clickButton('Ok');
  await findNextPage(first);
  // The same rejection on attempt 2: its id equals the reported one, so only the message about the
  // timeout may appear.
  sendResult({ ...COMPLETE, TransactionID: undefined, CVVResponseCode: 'N' });
  await screen.findByText('Connection timed out. Please try again.');
  expect(screen.queryByText(/We are unable to process/)).toBeNull();
  expect(checkoutNewCreditCard).toHaveBeenCalledExactlyOnceWith(false);
  await clickButton('Ok');
  await clickButton('Add Card');
  await findIframe();
  // Now from the right origin, so the form closes and the list with its button returns.
  sendResult({ HostedPaymentStatus: 'Cancelled' });
  await screen.findByRole('button', { name: 'Add Card' });
});

test('a card that the shopper doesn’t want to store is deactivated after the order, even if a request fails', async () => {
  const { doSave, paidWith, sandbox, services } = await openGateway(VantivForm, { signedIn: 'emma' }, 'vantiv');
  await clickButton('Add Card');
  await findIframe();
  // The token takes the place of the provider's account id: it becomes the card's `ext_id`, by
  // which the card is found again below.
  const reply = await fetch('http://localhost:3001/card-tokens', {
    method: 'POST',
    body: JSON.stringify({ number: '6011111111111117', expiry: '12/30', cvc: '123' }),
  });
  const { token } = await reply.json();
  sendResult({ ...COMPLETE, PaymentAccountID: token, LastFour: '1117', CardLogo: 'Discover' });
  const save = await screen.findByRole<HTMLInputElement>('checkbox', { name: 'Save Discover ending in 1117' });
  await userEvent.click(save);
  expect(save.checked).toBe(false);
  expect(paidWith()).toMatchObject({ ext_id: token });
  await waitFor(() => expect(doSave.mock.calls).toEqual([[true], [false]]));
  // Makes the request that deactivates the card fail, so the card can only disappear if the update
  // is tried again.
  sandbox.fail('PUT /user/payment/:id', 500);
  // A new instance simulates a reload.
  new VantivPayment(services).checkoutComplete();
  // The long limit leaves time for the repeated request. The choice itself reaches the new
  // instance through session storage.
  await vi.waitUntil(async () => (await services.storedCards.fetch()).every(({ ext_id }) => ext_id !== token), 20_000);
});

test('`getTransactionUrl` throws for invalid ids', () => {
  expect(getTransactionUrl('https://pay.example', 'AB-12')).toBe('https://pay.example/?TransactionSetupID=AB-12');
  // The slash is the illegal part: ids may hold only hexadecimal digits and hyphens, so they can't
  // alter the path of the URL.
  expect(() => getTransactionUrl('https://pay.example', 'a/b')).toThrow('Illegal transaction_setup_id passed: a/b');
});
