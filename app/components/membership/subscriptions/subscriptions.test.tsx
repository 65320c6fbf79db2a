/*
 * Checks how subscriptions are bought, given, redeemed and kept in the cart, using a sandbox
 * server with the `subscriptions` profile. Some tests call the services directly, others work
 * through the rendered pages. The sandbox can hold, lose or fail a chosen request, which makes the
 * moments between a payment and its answer reproducible. User and cart load asynchronously, so
 * tests wait for them before acting on them.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { subscriptions } from '../../../../sandbox/profiles/accounts';
import { ServicesContext } from '../../../shell/services';
import { clickButton, openShop, startServices } from '../../../testing';
import { isSubscription } from '../../product/record/products';
import { formatTerm } from './checkout/formatTerm';
import { SubscriptionCheckoutService } from './checkout/subscriptionCheckoutService';
import { SubscriptionSelect } from './SubscriptionSelect';
import { StoreSubscriptions } from './storeSubscriptions';
import { SubscriptionsService } from './subscriptionsService';

/**
 * Starts on an address outside the checkout and resolves once the user is loaded, so that tests
 * can rely on `auth.user` and its id.
 */
async function openStore() {
  const shop = startServices('/404', { profile: 'subscriptions', shopper: { signedIn: 'emma' } });
  await waitFor(() => expect(shop.services.auth.user?.email).toBe('emma@example.com'));
  return { ...shop, store: shop.services.get(StoreSubscriptions) };
}

// The first call finds no subscription, sends the POST and loses both the response and the check
// that should recover it, so it rejects although the server has booked the purchase. The second
// call fetches the user, finds the subscription and returns before sending anything, which leaves
// the count at 1.
test('a subscription is bought once, even if the response and the following check of the user are lost', async () => {
  const { sandbox, services, store } = await openStore();
  const request = vi.spyOn(services.http, 'request');
  const sent = () => request.mock.calls.filter(([method]) => method === 'POST');
  // Holding the request gives the test time to prepare the next loss while the purchase is under
  // way.
  const release = sandbox.holdRequest('POST /enterprise_subscriptions/1/buy');
  sandbox.loseResponse('POST /enterprise_subscriptions/1/buy');
  const buy = () => store.buySubscription(1, { payment_instrument: { ext_id: 'card_visa' } });
  const lostPurchase = buy();
  await waitFor(() => expect(sent()).toHaveLength(1));
  // Set only after the POST was sent. Earlier, the loss would hit the check that `buySubscription`
  // makes before paying, and no purchase would be sent.
  sandbox.loseResponse('GET /user', 2);
  release();
  await expect(lostPurchase).rejects.toThrow();
  await buy();
  expect(sent()).toHaveLength(1);
  expect(services.auth.user?.subscription?.name).toBe('Dunmore Delivery, one year');
});

// The first call recovers because the fetched list grew from 0 to 1 entries. The second sends the
// same code in capitals; the list has 1 entry before and after, so nothing counts as recovered and
// the error reaches the caller.
test('`redeemSubscription` recovers a lost response and rejects a used code', async () => {
  const { sandbox, store } = await openStore();
  sandbox.loseResponse('POST /user/enterprise_subscriptions');
  await store.redeemSubscription('harvest');
  expect(store.userSubscriptions).toHaveLength(1);
  await expect(store.redeemSubscription('HARVEST')).rejects.toThrow();
});

// Covers the singular and plural of each unit and the lengths where a larger unit takes over: 30
// days become a month, and 365 days a year instead of 12 months.
test.each([
  [1, '1 day'],
  [7, '7 days'],
  [30, '1 month'],
  [90, '3 months'],
  [365, '1 year'],
  [730, '2 years'],
])('`formatTerm(%s)` is "%s"', (days, words) => {
  expect(formatTerm(days)).toBe(words);
});

test('a gift requires an email, a future date and a message within the limit; a rejected payment can be repeated', async () => {
  // Only `Date` is faked. With faked timers, the polling of `findBy…` and `waitFor` and the delays
  // of `userEvent` could stall.
  vi.useFakeTimers({ now: new Date('2030-03-15T12:00:00'), toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const { sandbox, services } = openShop('/subscriptions', { profile: 'subscriptions', shopper: { signedIn: 'emma' } });
  await clickButton('Send as a Gift');
  const submit = await screen.findByRole<HTMLButtonElement>('button', { name: 'Continue to Payment' });
  // Sets the whole value in one event, which spares 250 single key presses and also works for the
  // date selects. The label is matched by its beginning.
  const type = (label: string, value: string | number) =>
    fireEvent.change(screen.getByLabelText(new RegExp(`^${label}`)), { target: { value } });
  expect(submit.disabled).toBe(true);
  type("Recipient's email", 'noah@example.com');
  type('Personalize', 'x'.repeat(251));
  // `getByText` throws if the text is missing, so `Boolean` only serves to compare both facts at
  // once. One character above the limit of 250 blocks the form, and exactly 250 are accepted
  // below.
  expect([submit.disabled, Boolean(screen.getByText('251/250 Characters'))]).toEqual([true, true]);
  type('Personalize', 'x'.repeat(250));
  expect(submit.disabled).toBe(false);

  // Months count from zero, so 0 is January. January 15th, 2030 lies before the faked March 15th,
  // 2030, and the year 2031 makes the date valid again.
  type('Month', 0);
  expect([submit.disabled, Boolean(screen.getByText('Date cannot be in the past'))]).toEqual([true, true]);
  type('Year', 2031);
  await userEvent.click(screen.getByRole('radio', { name: /three months/ }));
  await userEvent.click(submit);

  await screen.findByRole('button', { name: 'Proceed with Checkout' });
  // An assertion without `expect`: the query throws unless the summary shows the chosen plan, its
  // term and its price.
  screen.getByText('Dunmore Delivery, three months (3 months) - $15');
  // Going back restores the selection.
  await services.router.stateService.go('main.subscriptions.select');
  expect((await screen.findByRole<HTMLInputElement>('radio', { name: /three months/ })).checked).toBe(true);
  await clickButton('Continue to Payment');

  // The failure applies to one request; the second attempt below succeeds without a reset.
  sandbox.fail('POST /enterprise_subscriptions/:id/gift', 402);
  await clickButton('Proceed with Checkout');
  const errorMessage = await screen.findByText('Oops! Something went wrong... Please try again.');
  // Choosing the other payment method must remove the old error. `getByRole` throws on several
  // matches, so this also relies on exactly one unselected option.
  await userEvent.click(screen.getByRole('radio', { checked: false }));
  expect(errorMessage.isConnected).toBe(false);
  await clickButton('Proceed with Checkout');
  await screen.findByText('January 15th, 2031');
  expect(services.router.globals.current.name).toBe('main.subscriptions.success');
});

test('a subscription can be bought although the select step was open past midnight', async () => {
  vi.useFakeTimers({ now: new Date('2030-03-15T23:59:00'), toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  openShop('/subscriptions', { profile: 'subscriptions', shopper: { signedIn: 'emma' } });
  await clickButton('Subscribe Now for $49/year*');
  await screen.findByRole('button', { name: 'Continue to Payment' });
  // Two minutes pass on the clock, but the date changes. A date taken when the step was opened now
  // lies in the past, which would block a gift but must not block a purchase for oneself.
  vi.setSystemTime(new Date('2030-03-16T00:01:00'));
  await userEvent.click(screen.getByRole('radio', { name: /three months/ }));
  await clickButton('Continue to Payment');
  await clickButton('Proceed with Checkout');
  await screen.findByText(/^Thank you for subscribing .* for 3 months\.$/);
});

// Nothing has been collected when the page is opened this way, so `getLastValidStep` stops at the
// first step whose data is missing and returns `marketing`.
test.each(['select', 'payment', 'success'])(
  'opening the step "%s" directly redirects to the first step',
  async (step) => {
    const shopper = { signedIn: 'emma' } as const;
    const { services } = openShop(`/subscriptions/${step}`, { profile: 'subscriptions', shopper });
    await screen.findByRole('button', { name: 'Subscribe Now for $49/year*' });
    expect(services.router.globals.current.name).toBe('main.subscriptions.marketing');
  },
);

test('the checkout data survives a reload for the same shopper only', async () => {
  const { services, store } = await openStore();
  const [selectedSubscription] = await store.getStoreSubscriptions();
  // The `payment` step needs both values. Without a selected plan, the service would return an
  // earlier step even for the same shopper.
  services.get(SubscriptionCheckoutService).setData({ path: 'buying', selectedSubscription });
  window.dispatchEvent(new Event('pagehide'));
  // A new instance plays the reloaded page, because the service reads the stored data while it is
  // constructed and applies it on the first `getLastValidStep`.
  expect(new SubscriptionCheckoutService(services).getLastValidStep('payment')).toBe('payment');
  // Stores the data again under the current shopper's id. The id changes only afterwards, so the
  // next instance finds data that belongs to somebody else and ignores it.
  window.dispatchEvent(new Event('pagehide'));
  services.auth.updateLocalUser({ id: 1 });
  expect(new SubscriptionCheckoutService(services).getLastValidStep('payment')).toBe('marketing');
});

// A guest has the status `trial`, for which the data is stored without an owner. Whoever is logged
// in after the reload may therefore continue with it, here a user with the id 1.
test('a gift purchase continues after a login on another page', async () => {
  const { services } = startServices('/404', { profile: 'subscriptions', shopper: { intent: 'pickup' } });
  await waitFor(() => expect(services.auth.user?.status).toBe('trial'));
  services.get(SubscriptionCheckoutService).setData({ path: 'gifting' });
  window.dispatchEvent(new Event('pagehide'));
  services.auth.updateLocalUser({ id: 1, status: 'complete' });
  expect(new SubscriptionCheckoutService(services).getLastValidStep('select')).toBe('select');
});

test('a gift purchase continues after a login on the page', async () => {
  // The spread replaces `auth` and `googleRecaptcha` as whole objects in a copy, so the shared
  // profile stays unchanged for other tests.
  const config = { ...subscriptions.config, auth: { serviceName: '' }, googleRecaptcha: { enabled: false } };
  const { services } = openShop('/subscriptions', {
    profile: { ...subscriptions, config },
    shopper: { intent: 'pickup' },
  });
  await clickButton('Send as a Gift');
  await userEvent.type(await screen.findByLabelText(/^Email/), 'emma@example.com');
  await userEvent.type(screen.getByLabelText(/^Password/), 'groceries1{Enter}');
  // The beginning of the label matters: `/^Email/` finds the field of the login form, and this one
  // the gift form that follows it.
  await screen.findByLabelText(/^Recipient's email/);
  expect(services.router.globals.current.name).toBe('main.subscriptions.select');
});

test('a guest who turns out to have a subscription after the login can’t buy a second one', async () => {
  const config = { ...subscriptions.config, auth: { serviceName: '' }, googleRecaptcha: { enabled: false } };
  const { sandbox } = openShop('/subscriptions', {
    profile: { ...subscriptions, config },
    shopper: { intent: 'pickup' },
  });
  // A second session of the same account redeems a code behind the page's back. The page can learn
  // of the subscription only from the login, when the guest has already chosen to buy.
  const token = sandbox.newShopper({ signedIn: 'emma' });
  await fetch('/api/v2/user/enterprise_subscriptions', {
    method: 'POST',
    headers: { Authorization: `Bearer ${token}`, 'Content-Type': 'application/json' },
    body: JSON.stringify({ enterprise_subscription_code: 'HARVEST' }),
  });
  await clickButton('Subscribe Now for $49/year*');
  await userEvent.type(await screen.findByLabelText(/^Email/), 'emma@example.com');
  await userEvent.type(screen.getByLabelText(/^Password/), 'groceries1{Enter}');
  await screen.findByText('You already have a subscription');
  // Checked after the message has appeared. Earlier, the missing button could merely mean that the
  // page was still loading.
  expect(screen.queryByRole('button', { name: 'Subscribe Now for $49/year*' })).toBeNull();
});

test('selecting another plan replaces the one in the cart, and the switch removes it', async () => {
  // `as const` keeps the literal types but makes the cart read-only, hence the copy passed to
  // `startServices`.
  const shopper = { signedIn: 'emma', intent: 'pickup', cart: [{ id: 1204, quantity: 3 }] } as const;
  const { services } = startServices('/404', {
    profile: 'subscriptions',
    shopper: { ...shopper, cart: [...shopper.cart] },
  });
  const { cartService } = services;
  await waitFor(() => expect(cartService.items).toHaveLength(1));
  render(
    <ServicesContext value={services}>
      <SubscriptionSelect />
    </ServicesContext>,
  );
  const toggle = await screen.findByRole<HTMLInputElement>('switch', { name: 'Toggle subscriptions' });
  // Returning an empty array drops ordinary products, so the result lists just the names of the
  // plans in the cart.
  const plans = () =>
    cartService.items.flatMap(({ store_product }) => (isSubscription(store_product) ? store_product?.name : []));
  // Waits until the previous change has been synced, so that each click starts from a settled
  // cart.
  const choose = async (control: HTMLElement) => {
    await waitFor(() => expect(cartService.syncing).toBe(false));
    await userEvent.click(control);
  };
  await choose(toggle);
  await waitFor(() => expect(plans()).toEqual(['Free Pickup, One Year']));
  const threeMonths = screen.getByRole<HTMLInputElement>('radio', { name: 'Add Free Pickup, Three Months' });
  await choose(threeMonths);
  await waitFor(() => expect(plans()).toEqual(['Free Pickup, Three Months']));
  // The radio button must still be the same element. If the list were mounted again during the
  // change, keyboard focus would be lost.
  expect([threeMonths.isConnected, threeMonths.checked]).toEqual([true, true]);
  await choose(toggle);
  await waitFor(() => expect(plans()).toEqual([]));
  expect(toggle.checked).toBe(false);
  // The product that was in the cart from the start must survive the removal of the plan.
  expect(cartService.items).toHaveLength(1);
});

test('a shopper with a subscription can remove another one from the cart', async () => {
  const cart = [{ id: 1204, quantity: 3 }];
  const shopper = { signedIn: 'emma', intent: 'pickup', cart } as const;
  const { services } = startServices('/404', { profile: 'subscriptions', shopper: { ...shopper, cart } });
  const { auth, cartService } = services;
  await waitFor(() => expect(cartService.items).toHaveLength(1));
  const [plan] = await services.get(SubscriptionsService).fetch();
  // The condition satisfies the type of an array element. If there were no plan, the test would
  // still fail, as the switch wouldn't be checked.
  if (plan) await cartService.addItem(plan);
  // Changes the user only in this client, as if a subscription bought elsewhere had become known
  // after the plan was put into the cart.
  auth.updateLocalUser({ subscription: { name: 'Of another device', end_date: '2099-01-01' } });
  render(
    <ServicesContext value={services}>
      <SubscriptionSelect />
    </ServicesContext>,
  );
  await userEvent.click(await screen.findByRole('switch', { name: 'Toggle subscriptions', checked: true }));
  await screen.findByText('You get FREE Pick Up!');
  expect(cartService.items).toHaveLength(1);

  if (plan) await cartService.addItem(plan);
  // Redeeming also takes plans out of the cart, but `redeemSubscription` doesn't wait for that, so
  // the cart is polled for its return from two items to one.
  await services.get(StoreSubscriptions).redeemSubscription('FRESH2027');
  await waitFor(() => expect(cartService.items).toHaveLength(1));
});

test('a plan is not added to the cart if a gift was redeemed in another tab', async () => {
  const shopper = { signedIn: 'emma', intent: 'pickup', cart: [{ id: 1204, quantity: 3 }] } as const;
  const { services } = startServices('/404', {
    profile: 'subscriptions',
    shopper: { ...shopper, cart: [...shopper.cart] },
  });
  const { cartService, http } = services;
  await waitFor(() => expect(cartService.items).toHaveLength(1));
  render(
    <ServicesContext value={services}>
      <SubscriptionSelect />
    </ServicesContext>,
  );
  const toggle = await screen.findByRole('switch', { name: 'Toggle subscriptions', checked: false });
  const body = { enterprise_subscription_code: 'FRESH2027' };
  // Sent directly instead of through `redeemSubscription`, which would update the user and the
  // cart here. This client still believes that there is no subscription when the switch is
  // clicked.
  await http.request('POST', ['user', 'enterprise_subscriptions'], { body });
  await userEvent.click(toggle);
  await screen.findByText('You get FREE Pick Up!');
  expect(cartService.items).toHaveLength(1);
});

test('the cart page lists a subscription and can remove it', async () => {
  const shopper = { signedIn: 'emma', intent: 'pickup', cart: [{ id: 1204, quantity: 3 }] } as const;
  const { services } = openShop('/checkout/cart', {
    profile: 'subscriptions',
    shopper: { ...shopper, cart: [...shopper.cart] },
  });
  const { cartService } = services;
  await waitFor(() => expect(cartService.items).toHaveLength(1));
  const [plan] = await services.get(SubscriptionsService).fetch();
  if (plan) await cartService.addItem(plan);
  const remove = await screen.findByRole('button', { name: /^Remove Free Pickup, One Year/ });
  // The price is looked up in the button's parent, which ties it to this row and not to a total
  // elsewhere on the page.
  expect(remove.parentElement?.textContent).toContain('$49.00');
  await userEvent.click(remove);
  await waitFor(() => expect(cartService.items).toHaveLength(1));
  expect(remove.isConnected).toBe(false);
});

test('reordering adds the products of an order, but not its subscription', async () => {
  const { services } = await openStore();
  const { cartService, productsService } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  // Mixes one ordinary product with all available plans, so the comparison of ids at the end shows
  // that only product 101 was taken over.
  const ordered = [await productsService.getProduct(101), ...(await services.get(SubscriptionsService).fetch())];
  const items = ordered.map((store_product) => ({ store_product, quantity: 1, product_config: null }));
  await cartService.loadListToCart(items);
  expect(cartService.items.map(({ store_product }) => store_product?.id)).toEqual([101]);
});

// The code in the address fills the field but isn't submitted by itself. Editing it removes the
// error of the previous attempt.
test('the account page accepts a corrected code and then hides the code field', async () => {
  const shopper = { signedIn: 'noah' } as const;
  openShop('/account/subscription?subscription_code=WRONG', { profile: 'subscriptions', shopper });
  const field = await screen.findByLabelText<HTMLInputElement>(/^Enter a subscription code/);
  expect(field.value).toBe('WRONG');
  await userEvent.type(field, '{Enter}');
  await screen.findByText('The code provided is invalid');
  await userEvent.clear(field);
  expect(screen.queryByText('The code provided is invalid')).toBeNull();
  // The space before Enter is intended: a pasted code often has one, and `redeemSubscription`
  // trims it before sending.
  await userEvent.type(field, 'FRESH2027 {Enter}');
  await screen.findByText('Welcome to your subscription!');
  expect(screen.queryByLabelText(/^Enter a subscription code/)).toBeNull();
});
