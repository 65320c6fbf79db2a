/*
 * Drives the payment step through its visible form: which types are offered, when the step saves
 * by itself, how gift cards, house accounts and billing addresses are validated, and what happens
 * to the card of an edited order. `openStep` prepares a shop and returns `show`, which a test
 * calls once the store and the user are in the state it needs. `onSave` is the main probe, since
 * its `isAutomatic` flag tells a save by the form from one by the shopper.
 */
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import type { PaymentType } from '../../../../shared/records/payment';
import { clickButton } from '../../../../testing';
import { Orders } from '../../../account/orders/orders';
import { getOfferedPaymentTypes } from '../../../payment/core/paymentTypes';
import { StripePayment } from '../../../payment/gateways/stripe/stripePayment';
import { addGiftCard, removeGiftCard } from '../../../payment/giftCards/giftCards';
import { mockStripe, openPaymentShop } from '../../../payment/testing';
import { PaymentForm, type PaymentFormProps } from './PaymentForm';

/**
 * Rendering is left to `show`, because tests first update the payment or limit the payment types,
 * and the form reacts to these as soon as it is mounted.
 */
async function openStep(shopper?: Parameters<typeof openPaymentShop>[0], props: Partial<PaymentFormProps> = {}) {
  const shop = await openPaymentShop(shopper);
  const onSave = vi.fn();
  // Plays the part of the checkout page, which owns the edit mode. `editMode` comes after the
  // spread props, so `props.editMode` sets just the initial value and the state decides from then
  // on.
  function Step() {
    const [editMode, setEditMode] = useState(props.editMode ?? false);
    const close = () => setEditMode(false);
    return (
      <PaymentForm
        stepNames={['payment']}
        abortEdit={close}
        {...props}
        editMode={editMode}
        edit={() => setEditMode(true)}
        onSave={(saved) => {
          // The mock is called before the step closes and sees automatic saves too, but an
          // automatic save leaves the step open.
          onSave(saved);
          if (!saved.isAutomatic) close();
        }}
      />
    );
  }
  return { ...shop, onSave, show: () => shop.renderForm(<Step />) };
}

/** Limits the payment types of the store. */
function setPaymentTypes({ services }: Awaited<ReturnType<typeof openPaymentShop>>, ...types: PaymentType[]) {
  // Without a signed-in user or a store there is nothing to limit, and the call has no effect. The
  // types are set for pickup only, so they don't matter for a delivery shopper.
  const { store } = services.auth.user ?? {};
  if (store) services.auth.updateLocalUser({ store: { ...store, payment_types: { pickup: types } } });
}

test.each<[case_: string, types: PaymentType[], isInApp: boolean, offered: PaymentType[]]>([
  ['all types that the store accepts', ['paypal', 'cash'], false, ['paypal', 'cash']],
  ['no PayPal in the phone app', ['paypal', 'cash'], true, ['cash']],
  ['nothing', [], false, []],
])('offered payment types: %s', async (_, types, isInApp, offered) => {
  const shop = await openPaymentShop();
  setPaymentTypes(shop, ...types);
  // The flag lives on the global `window`, which the rows share, so it is set for each row and
  // reset at the end.
  window.inAppBrowser = isInApp;
  expect(getOfferedPaymentTypes(shop.services)).toEqual(offered);
  window.inAppBrowser = false;
});

test('the only payment type is selected automatically and the step can’t be opened', async () => {
  const shop = await openStep();
  // Limiting the types before `show` matters: with 'cash' as the only entry, the form finds a
  // single option on its first render and writes it to the store without a click.
  setPaymentTypes(shop, 'cash');
  shop.show();
  await screen.findByText('Cash - At Pickup');
  expect(screen.queryByRole('button', { name: 'Expand Section: Payment Method' })).toBeNull();
  expect(shop.store.payment?.payment_type).toBe('cash');
});

test('the step saves automatically after the cards have loaded, unless the shopper has opened it', async () => {
  const cards = { signedIn: 'emma' } as const;
  // Edit mode starts open and the first automatic save is suppressed, as if the shopper had opened
  // the step. The automatic save after loading the cards must then not reach `onSave`.
  const { onSave, show, store } = await openStep(cards, { editMode: true, suppressInitialAutoClose: true });
  store.update({ payment_type: 'auth_capture' });
  show();
  await screen.findByText('Visa ending in 4242', { selector: '[type=radio] + span' });
  await clickButton('Choose this payment method');
  await waitFor(() => expect(onSave).toHaveBeenCalled());
  // Comparing the whole list of calls also proves that no automatic save came before the click.
  expect(onSave.mock.calls).toEqual([[{ isValid: true, hasBeenEdited: true, isAutomatic: false }]]);
  // The button for expanding exists again, which shows that the manual save has closed the step.
  expect(screen.getByRole('button', { name: 'Expand Section: Payment Method' })).toBeDefined();
});

test('a house account requires a complete number and stays selected after a re-fetch', async () => {
  const { onSave, show, store } = await openStep();
  show();
  await clickButton('Expand Section: Payment Method');
  await userEvent.click(screen.getByRole('radio', { name: 'House Account' }));
  const number = await screen.findByRole('textbox', { name: /House Account/ });
  // Five digits are one too few, so the first save fails. Typing '6' later appends to the field
  // and gives 123456.
  await userEvent.type(number, '12345');
  await clickButton('Save');
  await screen.findByText('House account must be 6 digits');
  await screen.findByText('Please fill out all required information');
  expect(onSave).not.toHaveBeenCalled();
  await userEvent.type(number, '6');
  await clickButton('Save');
  await waitFor(() => expect(onSave).toHaveBeenCalled());
  // The fetch replaces local data with the server's answer, so the account number has to survive
  // that round trip.
  await store.fetch();
  expect(store.payment).toMatchObject({ payment_type: 'house_account', house_account: { id: '123456' } });
});

test('gift cards can be added, rejected and removed; the list shows the server state', async () => {
  const { show, store } = await openStep();
  show();
  await clickButton('Expand Section: Payment Method');
  const add = async (number: string, amount: string) => {
    const field = await screen.findByRole('textbox', { name: 'Gift Card Number' });
    await userEvent.clear(field);
    await userEvent.type(field, number);
    // An empty amount skips the field and leaves whatever it contains, so a later call can go on
    // with what is there.
    if (amount) await userEvent.type(screen.getByRole('textbox', { name: '$ Amount' }), amount);
    await clickButton('Submit');
  };
  await clickButton('Add a Gift Card');
  await add('6006 4912 3456 7890', '');
  await screen.findByText('You must enter a gift card and an amount.');
  await clickButton('Ok');
  await add('6006491234560000', '10');
  await screen.findByText('There is nothing left on this gift card.');
  await clickButton('OK');
  // The rejected card must not linger in the store, even though its number was submitted.
  expect(store.payment?.gift_cards).toEqual([]);
  await add('6006 4912 3456 7890', '');
  // The number was typed with spaces, but the list names the card without them.
  await clickButton('Remove gift card 6006491234567890');
  await waitFor(() => expect(store.payment?.gift_cards).toEqual([]));
});

test('two gift cards can be removed in quick succession', async () => {
  const { services, store } = await openPaymentShop();
  // The cards are added one after the other, so both are known to be stored before the removals
  // start.
  for (const card_number of ['6006491234567890', '6006491234567891'])
    expect(await addGiftCard(services, { card_number, amount: '5' })).toBe(true);
  // Both removals start before either response arrives. If each sent the list as it was at the
  // start, one would send [B] and the other [A], and the last one would bring a removed card back.
  await Promise.all((store.payment?.gift_cards ?? []).map((card) => removeGiftCard(services, card)));
  expect(store.payment?.gift_cards).toEqual([]);
});

test('if the billing address can’t be saved, an error is shown and the step is not saved', async () => {
  mockStripe();
  const { onSave, sandbox, show, store } = await openStep({ signedIn: 'emma' }, { editMode: true });
  store.update({ payment_type: 'auth_capture' });
  show();
  // The typed character gives the form an address of its own, which has to be saved to the profile
  // first. That request is set to fail, and `save` ends before it calls `onSave`.
  await userEvent.type(await screen.findByRole('textbox', { name: /City/ }), 'x');
  sandbox.fail('PATCH /user/profile', 400, 1, { message: 'No such city.' });
  await clickButton('Choose this payment method');
  await screen.findByText('No such city.');
  // Automatic saves are left out of the check, since they don't save the address and may happen
  // while the form loads.
  expect(onSave).not.toHaveBeenCalledWith(expect.objectContaining({ isAutomatic: false }));
});

test('after adding a card the billing address has the focus; an incomplete one shows an error', async () => {
  mockStripe();
  const { onSave, show, store } = await openStep(undefined, { editMode: true });
  store.update({ payment_type: 'auth_capture' });
  show();
  await screen.findByText('Drawn by Stripe');
  // Closing the card form marks the address as new. The first failed save after that just moves
  // the focus to the first missing field, as the shopper had no chance to fill it in.
  await clickButton('Continue');
  const street = await screen.findByRole('textbox', { name: /Street Address/ });
  await waitFor(() => expect(document.activeElement).toBe(street));
  expect(screen.queryByText('Please fill out all required information')).toBeNull();
  // This is the second failed attempt, so `failedAttempts` is above 0 and the errors appear now.
  await clickButton('Choose this payment method');
  await screen.findByText('Please fill out all required information');
  expect(document.activeElement).toBe(street);
  expect(onSave).not.toHaveBeenCalled();
});

test.each([
  ['the same as the delivery address', { signedIn: 'olivia', intent: undefined } as const],
  ['not edited', { signedIn: 'emma' } as const],
])('a billing address that is %s is not saved to the profile', async (_, shopper) => {
  mockStripe();
  const { onSave, sandbox, services, show, store } = await openStep(shopper, { editMode: true });
  store.update({ payment_type: 'auth_capture' });
  show();
  // The stored card has to be loaded and selectable first, or the save would stop at the missing
  // card instead of getting to the address.
  await screen.findByRole('radio', { name: /4242/ });
  // Another device has changed the address.
  const billing_address = { ...services.auth.user?.billing_address, address1: '1 Elm St' };
  act(() => services.auth.updateLocalUser({ billing_address }));
  // The failure is a tripwire: if the form sent the address to the profile, the save would stop
  // there and `onSave` would not get its manual call.
  sandbox.fail('PATCH /user/profile', 400, 1, { message: 'No such city.' });
  await clickButton('Choose this payment method');
  await waitFor(() => expect(onSave).toHaveBeenCalledWith(expect.objectContaining({ isAutomatic: false })));
});

test('an edited order keeps its card, even if that isn’t stored', async () => {
  mockStripe();
  const { sandbox, services, show, store } = await openStep({ signedIn: 'emma' }, { editMode: true });
  // The card is part of the order but not of the shopper's stored cards, so the form has to build
  // its radio button from the order.
  const payment_instruments = [{ provider: 'Discover', last_four_digits: '1117', ext_id: 'card_gone' }];
  sandbox.changeOrder(7001, { payment_instruments });
  await services.cartService.enterModifyState(await services.get(Orders).fetch(7001), false);
  await store.fetch();
  show();
  await screen.findByRole('radio', { name: 'Discover ending in 1117', checked: true });
  expect(store.payment?.auth_capture?.payment_instrument).toMatchObject({ ext_id: 'card_gone' });
  expect(services.get(StripePayment).status.ready).toBe(true);
  await userEvent.click(screen.getByRole('radio', { name: 'Visa ending in 4242' }));
  // A card that isn't stored can't be deleted, so it has no delete button, even after another card
  // has been selected.
  expect(screen.queryByRole('button', { name: 'Delete Discover ending in 1117' })).toBeNull();
});
