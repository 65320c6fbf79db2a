/*
 * Exercises the Stripe form against a sandboxed server and a mocked Stripe script: adding,
 * selecting and deleting cards, separate payment contexts and failed loading. `openCards` opens a
 * shop for one shopper and returns the callbacks, the status of the service and `show`, which
 * renders the form. `mockStripe` has to run before the form loads the script if the card field is
 * to appear. The assertions compare the screen with the payment record in the store and with
 * `status.ready`.
 */
import { screen, waitFor } from '@testing-library/react';
import { observer } from 'mobx-react-lite';
import { expect, test, vi } from 'vitest';
import { clickButton } from '../../../../testing';
import { clickUntilTimeout, mockStripe, openPaymentShop } from '../../testing';
import { StripePaymentForm } from './StripePaymentForm';
import { StripePayment } from './stripePayment';

/**
 * The selection follows the loading of the cards, so it has to be awaited.
 */
const findSelected = () => screen.findByRole<HTMLInputElement>('radio', { checked: true });

async function openCards(shopper: Parameters<typeof openPaymentShop>[0]) {
  const shop = await openPaymentShop(shopper);
  const callbacks = { onCreditCardSelect: vi.fn(), checkoutNewCreditCard: vi.fn() };
  // Reads the payment inside an observer, so a change made through `updatePayment` comes back to
  // the form as a new prop.
  const Form = observer(() => (
    <StripePaymentForm
      payment={shop.store.payment}
      updatePayment={(changes) => shop.store.update(changes)}
      enableCreditCardSelectAfterAdd
      {...callbacks}
    />
  ));
  return {
    ...shop,
    ...callbacks,
    status: shop.services.get(StripePayment).status,
    show: () => shop.renderForm(<Form />),
  };
}

test('a new card is selected and confirmed; a rejected one can be entered again', async () => {
  // The last digit differs from the usual test number 4242 4242 4242 4242, and the first attempt
  // is expected to be rejected.
  const { card, element } = mockStripe('4242424242424241');
  const { checkoutNewCreditCard, onCreditCardSelect, sandbox, show, status, store } = await openCards({
    signedIn: 'noah',
  });
  show();
  await screen.findByText('Drawn by Stripe');
  // This shopper has no stored card, so there is no list to go back to.
  expect(screen.queryByRole('button', { name: 'Cancel' })).toBeNull();
  await clickButton('Continue');
  // Once below the field and once in the dialog.
  expect(await screen.findAllByText('Your card number is invalid.')).toHaveLength(2);
  await clickButton('Ok');

  // This attempt ends in the timeout for the provider instead of an answer.
  card.number = '';
  await clickUntilTimeout('Continue');
  await clickButton('Ok');

  card.number = '5555555555554444';
  // Stripe accepts this number, but the server refuses to store the card. Status 429 leads to the
  // special text.
  sandbox.fail('POST /user/payment', 429);
  await clickButton('Continue');
  await screen.findByText('You have tried too many times, please try again in an hour.');
  // One `false` for each failed attempt: rejected number, timeout, status 429.
  expect(checkoutNewCreditCard.mock.calls).toEqual([[false], [false], [false]]);
  expect(status.ready).toBe(false);
  await clickButton('Ok');

  // Only one request was made to fail, so the same card is now stored.
  await clickButton('Continue');
  expect((await findSelected()).labels?.[0]?.textContent).toBe('MasterCard ending in 4444');
  // A new card is confirmed 200 ms after its selection, hence the wait.
  await waitFor(() => expect(onCreditCardSelect).toHaveBeenCalled());
  // The single call isn't automatic: the list was empty after loading, so nothing was selected
  // then.
  expect(onCreditCardSelect.mock.calls).toEqual([
    [{ creditCard: expect.objectContaining({ last_four_digits: '4444' }), isAutomatic: false }],
  ]);
  expect(store.payment?.auth_capture?.payment_instrument).toMatchObject({ last_four_digits: '4444' });
  expect(status.ready).toBe(true);
  // The failed attempts kept the element; it is destroyed once, when the form closes.
  expect(element.destroy).toHaveBeenCalledOnce();
});

test('a card is added only once if the response is lost', async () => {
  mockStripe();
  const { sandbox, services, show } = await openCards({ signedIn: 'noah' });
  show();
  await screen.findByText('Drawn by Stripe');
  // The server handles the request, but its response doesn't reach the shop.
  sandbox.loseResponse('POST /user/payment');
  await clickButton('Continue');
  await screen.findByText('Visa ending in 4242');
  // A request repeated without care would have left two cards here.
  expect(await services.storedCards.fetch()).toHaveLength(1);
});

test('cards of the Trellisco account come first and can’t be deleted; deleting the selected card selects another one', async () => {
  mockStripe();
  const { onCreditCardSelect, show, status, store } = await openCards({ signedIn: 'emma' });
  show();
  const labels = async () =>
    (await screen.findAllByRole('radio')).map(({ parentElement }) => parentElement?.textContent);
  // The server lists the Visa card first; the card of the Trellisco account is moved ahead of it
  // for display.
  expect(await labels()).toEqual(['MasterCard ending in 4444', 'Visa ending in 4242']);
  // The first card in the order of the server.
  expect((await findSelected()).labels?.[0]?.textContent).toBe('Visa ending in 4242');
  // The preselection after loading is reported once, marked as automatic.
  expect(onCreditCardSelect).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ isAutomatic: true }));
  expect(screen.queryByRole('button', { name: 'Delete MasterCard ending in 4444' })).toBeNull();

  // While a new card is being entered, the order can't be placed with the previous one.
  await clickButton('Add a Card');
  expect([status.ready, document.activeElement?.textContent]).toEqual([false, 'Add New Card']);
  await clickButton('Cancel');
  // Closing the form returns the focus to the button that opened it.
  expect(document.activeElement?.textContent).toBe('Add a Card');
  await clickButton('Delete Visa ending in 4242');
  await clickButton('Proceed');
  await waitFor(async () => expect(await labels()).toEqual(['MasterCard ending in 4444']));
  // The button that had the focus is gone with its card, so the focus has to move to the remaining
  // one.
  expect(document.activeElement).toBe(screen.getByRole('radio'));
  // The payment record must follow as well, otherwise it would still refer to the deleted card.
  expect(store.payment?.auth_capture?.payment_instrument).toMatchObject({ last_four_digits: '4444' });
  expect(status.ready).toBe(true);
});

test('cards for the membership are not offered for orders', async () => {
  mockStripe();
  const { renderForm, sandbox, show, status, store } = await openCards({ signedIn: 'emma' });
  show();
  await findSelected();
  // A card that the checkout list doesn't contain, so mixing up the two lists would show.
  const others = [{ id: 9, ext_id: 'card_other', provider: 'Discover', last_four_digits: '1117' }];
  sandbox.respondWith('GET /user/payment', () => Response.json({ auth_capture: { payment_instruments: others } }));
  // A context other than `checkout` gets its own status object. The form is opened next to the one
  // of the order.
  const { unmount } = renderForm(<StripePaymentForm paymentContext="express" />);
  await screen.findByText('Discover ending in 1117');
  // Unmounting resets the status of this form, which must not affect the order's.
  unmount();
  // The two cards of the checkout remain, without the Discover card.
  expect(screen.getAllByRole('radio')).toHaveLength(2);
  expect(store.payment?.auth_capture?.payment_instrument).toMatchObject({ last_four_digits: '4242' });
  expect(status.ready).toBe(true);
});

test('if the script or the cards can’t be loaded, an error with a retry button is shown', async () => {
  const { sandbox, services, show } = await openCards({ signedIn: 'noah' });
  // Both sources fail at first, the card list and the script, and each needs its own retry.
  sandbox.fail('GET /user/payment', 500);
  services.config.outsideHosts.stripe = '';
  show();
  await clickButton('Ok');
  // Loads the card list. As it is empty, the form opens and then fails because of the script.
  await clickButton('Try Again');
  await screen.findByText('Something went wrong...');
  // The mock and the host are in place before the second retry, which passes only if the earlier
  // failure of the script isn't kept.
  mockStripe();
  services.config.outsideHosts.stripe = 'http://localhost:3001';
  await clickButton('Try Again');
  await screen.findByText('Drawn by Stripe');
});
