/*
 * Checks the card replacement at three levels: on the order page, with CardUpdate rendered by
 * itself, and with UpdateCreditCard and a mock callback. Each test selects the same stored
 * MasterCard and confirms it. The sandbox provides the rejection, the server error and the lost
 * response.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { clickButton, openShop } from '../../../../testing';
import { openPaymentShop } from '../../../payment/testing';
import { Orders } from '../orders';
import { CardUpdate } from './CardUpdate';
import { UpdateCreditCard } from './UpdateCreditCard';

test('the card of an order is replaced, even if the response is lost; a rejection shows its reason', async () => {
  const { sandbox } = openShop('/account/order-history/order/7001', {
    profile: 'fullPayment',
    shopper: { signedIn: true },
  });
  // Goes all the way from opening the form to confirming a card. It can be repeated, because the
  // form closes after each attempt and the button gets its first label back.
  const choose = async () => {
    await clickButton('Update Credit Card');
    await userEvent.click(await screen.findByRole('radio', { name: 'MasterCard ending in 4444' }));
    await clickButton('Choose this payment method');
  };
  await screen.findByText('Visa 4242');
  // The reason given here must reach the page unchanged, and the old card must still be shown.
  sandbox.fail('PUT /orders/:id', 402, 1, { message: 'Your card was declined.' });
  await choose();
  await screen.findByText('Your card was declined.');
  expect(screen.getByText('Visa 4242')).toBeDefined();

  sandbox.fail('PUT /orders/:id', 500);
  await choose();
  await screen.findByText('Payment information was not updated');

  // The change is applied but its response never arrives, so only fetching the order again can
  // reveal the success.
  sandbox.loseResponse('PUT /orders/:id');
  await choose();
  await screen.findByText('Payment information has been updated');
  expect(screen.getByText('MasterCard 4444')).toBeDefined();
  expect(screen.queryByText('Payment information was not updated')).toBeNull();
});

test('the card of an order with external payment is replaced', async () => {
  const { renderForm, services } = await openPaymentShop({ signedIn: true });
  const orders = services.get(Orders);
  // The fetched order gets another payment type, so the card travels under the key `external_auth`
  // through the form and back.
  renderForm(<CardUpdate order={{ ...(await orders.fetch(7001)), payment_type: 'external_auth' }} />);
  await clickButton('Update Credit Card');
  await userEvent.click(await screen.findByRole('radio', { name: 'MasterCard ending in 4444' }));
  await clickButton('Choose this payment method');
  // The update is still running after the click, so the order is fetched until it has the new
  // card.
  await waitFor(async () => {
    const [card] = (await orders.fetch(7001, true)).payment_instruments ?? [];
    expect(card?.last_four_digits).toBe('4444');
  });
});

test('the card of an order is only replaced after the shopper has confirmed another one', async () => {
  const { renderForm } = await openPaymentShop({ signedIn: 'emma' });
  const onSave = vi.fn();
  // The payment starts empty, so the card in the result can't be one that was passed in.
  renderForm(<UpdateCreditCard fulfillmentType="pickup" paymentType="auth_capture" payment={{}} onSave={onSave} />);
  await userEvent.click(await screen.findByRole('radio', { name: 'MasterCard ending in 4444' }));
  // Selecting a card is not a confirmation yet; this would fail if automatic save requests were
  // obeyed.
  expect(onSave).not.toHaveBeenCalled();
  await clickButton('Choose this payment method');
  await waitFor(() => expect(onSave).toHaveBeenCalledOnce());
  // The first argument of the first call is the saved record, with the card under the key of the
  // payment type.
  const { payment } = onSave.mock.calls[0]?.[0] ?? {};
  expect(payment.auth_capture.payment_instrument).toMatchObject({ last_four_digits: '4444' });
});
