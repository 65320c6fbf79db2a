/*
 * Checks that gift cards and the selected payment stay with the cart or order they belong to. The
 * main test takes a scenario as a string of steps, runs them in simulated browser tabs against a
 * sandbox server, and then compares three places: order 7001, the cart's payment record and the
 * store of the last tab. A step's name is the key of a function in `steps`, except for `lose` and
 * `reload`, which the loop handles itself. Two more tests cover a server response that arrives
 * late and a selection that has to survive a reload.
 */
import { expect, test, vi } from 'vitest';
import type { Order } from '../../../../shared/records/order';
import type { CartPayment, GiftCard } from '../../../../shared/records/payment';
import { startServices } from '../../../../testing';
import { newDevice, openBrowser, type Tab } from '../../../../testingTabs';
import { Orders } from '../../../account/orders/orders';
import { CheckoutService } from '../../core/checkoutService';
import { loadSteps } from '../loadSteps';
import { StepsState } from '../stepsState';
import '../../pages/orderPages';
import { addGiftCard, removeGiftCard } from '../../../payment/giftCards/giftCards';
import '../../pages/payment/paymentPages';
import { CartPaymentStore } from '../../../payment/core/cartPayment';
import { PaymentGateway } from '../../../payment/core/paymentGateway';

/** Gift cards, identified by their last digit. */
const cardOf = (digit: string) => ({ card_number: `600649123456789${digit}`, amount: '3.00' });
/**
 * Reduces a list of cards to a string that is easy to compare: cards ending in 1 and 2 give '12'.
 * A missing list counts as empty and gives ''.
 */
const digitsOf = (cards: readonly GiftCard[] = []) => cards.map(({ card_number }) => card_number.at(-1)).join('');

const shopper = { signedIn: 'emma', intent: 'pickup', storeId: 205, hasTimeslot: true } as const;

type Services = Tab['services'];
const changeOrder = async ({ cartService, get }: Services) =>
  cartService.enterModifyState(await get(Orders).fetch(7001), false, 'main.checkout');

/** Steps on a page with payment. The regular cart has gift card 9. */
const steps = {
  change: changeOrder,
  /** Simulates a server that doesn't know the gift cards of the order. */
  empty: ({ http }: Services) => http.request('PUT', ['cart', 'payment'], { body: { gift_cards: [] } }),
  add: (services: Services) => addGiftCard(services, cardOf('2')),
  remove: (services: Services) => removeGiftCard(services, cardOf('1')),
  discard: ({ cartService }: Services) => cartService.cancelOrderModification(),
  async order({ cartService, get }: Services) {
    // The payment is read from the tab's store when the step runs, so the order is placed with the
    // gift cards that this tab holds at that moment.
    const payment = { ...get(CartPaymentStore).payment, payment_type: 'cash' } as CartPayment;
    const cart_id = cartService.getCartId() ?? 0;
    await get(CheckoutService).performCheckout(payment, get(PaymentGateway).getService('cash'), { cart_id });
  },
};

/**
 * `before` and `after` are the last digits of the gift cards on order 7001, `own` those of the
 * regular cart at the end. In 'change add reload order' the order starts with card 1 and ends with
 * 1 and 2, while the cart keeps 9. The last row orders the regular cart itself, so its card 9 is
 * gone afterwards.
 */
const scenarios: [way: string, before: string, after: string, own: string][] = [
  ['change order', '', '', '9'],
  ['reload lose change order', '', '', '9'],
  ['change empty reload order', '1', '1', '9'],
  ['change remove order', '1', '', '9'],
  ['change remove reload order', '1', '', '9'],
  ['change remove discard', '1', '1', '9'],
  ['change remove reload discard', '1', '1', '9'],
  ['change remove discard change order', '1', '1', '9'],
  ['change add reload order', '1', '12', '9'],
  ['change add discard', '', '', '9'],
  ['order', '', '', ''],
];

// The 11 scenarios run on both pages, which makes 22 tests.
test.each(
  ['checkoutPage', 'payment'].flatMap((page) =>
    scenarios.map((scenario): [string, ...typeof scenario] => [page, ...scenario]),
  ),
)(
  'gift cards are only charged for the cart or order they were added to: %s, %s',
  async (page, scenario, before, after, own) => {
    const { sandbox, services } = startServices('/404', {
      profile: 'fullPayment',
      shopper: { ...shopper, cart: [{ id: 1204, quantity: 2 }] },
    });
    sandbox.changeOrder(7001, { gift_cards: [...before].map(cardOf), payment_type: 'cash', payment_instruments: [] });
    const { act, close, open } = openBrowser();
    /** Opens the page and loads its data. */
    const openPage = (tab: Tab) =>
      act(tab, async () => {
        // Without `reload` the router would not enter a state again that is already active, and
        // the data would stay as it was before the step.
        await tab.services.router.stateService.go(`main.checkout.${page}`, {}, { reload: true });
        if (page === 'checkoutPage') await loadSteps(tab.services, new StepsState(tab.services)).catch(() => {});
      });
    // The default is evaluated per call, so a call without an argument gets a fresh device and
    // shopper. A reload passes the device of the closed tab instead, and what is stored on it
    // survives.
    async function start(device = newDevice(sandbox.newShopper(shopper))) {
      const tab = await open(device);
      vi.spyOn(tab.services.errorModalService, 'open').mockResolvedValue(undefined as never);
      await openPage(tab);
      return tab;
    }
    let tab = await start();
    await act(tab, () => addGiftCard(tab.services, cardOf('9')));
    for (const step of scenario.split(' ')) {
      if (step === 'lose') {
        // Nothing is opened here: the failure is set up for a request of the steps that follow,
        // which is why `lose` stands before `change` in the scenario.
        sandbox.fail('GET /cart/payment', 500);
        continue;
      }
      if (step === 'reload') {
        await close(tab);
        tab = await start(tab.device);
        continue;
      }
      await act<unknown>(tab, () => steps[step as keyof typeof steps](tab.services));
      // The reservation is gone after an order.
      if (step === 'order' || step === 'discard') sandbox.newShopper({ signedIn: 'emma', hasTimeslot: true });
      await openPage(tab);
    }
    // Order and record are requested from the server, because a correct store in the tab would not
    // prove that the right cards were sent.
    const order = await services.http.request<Order>('GET', ['orders', 7001]);
    const record = await services.http.request<CartPayment>('GET', ['cart', 'payment']);
    const shown = tab.services.get(CartPaymentStore).payment;
    expect([order, record, shown].map((one) => digitsOf(one?.gift_cards))).toEqual([after, own, own]);
  },
);

test('a gift card added to an edited order is not added to the regular cart after the edit was discarded', async () => {
  const { sandbox, services } = startServices('/404', { profile: 'fullPayment', shopper });
  const payments = services.get(CartPaymentStore);
  await services.auth.ready();
  await changeOrder(services);
  await payments.fetch();
  // The promise runs its callback synchronously, so this placeholder is already replaced when
  // `respond` is called below. Until then the PUT request stays unanswered.
  let respond = () => {};
  const response = new Promise<Response>((resolve) => {
    respond = () => resolve(Response.json({ gift_cards: [cardOf('2')] }));
  });
  sandbox.respondWith('PUT /cart/payment', () => response);
  const adding = addGiftCard(services, cardOf('2'));
  // The edit ends while the request for card 2 is still pending. The response then names card 2,
  // and must not be taken for the state of the regular cart.
  await services.cartService.cancelOrderModification();
  respond();
  await adding;
  await payments.fetch();
  expect(payments.payment?.gift_cards).toEqual([]);
});

test.each([
  ['', { payment_type: 'cash' }],
  ['', { auth_capture: { payment_instrument: { id: 77, last_four_digits: '4444' } } }],
  ['change', { auth_capture: { payment_instrument: { id: 77, last_four_digits: '4444' } } }],
] as const)('the selected payment is restored after a reload: %s %o', async (action, chosen) => {
  const { sandbox } = startServices('/404', { profile: 'fullPayment', shopper });
  const { act, close, open } = openBrowser();
  const device = newDevice(sandbox.newShopper({ ...shopper, cart: [{ id: 1204, quantity: 2 }] }));
  const openPage = (tab: Tab) =>
    act(tab, async () => {
      await tab.services.router.stateService.go('main.checkout.checkoutPage', {}, { reload: true });
      await tab.services.get(CartPaymentStore).fetch();
    });
  const tab = await open(device);
  // An empty `action` is falsy and leaves the regular cart active; 'change' makes the same check
  // for an edited order.
  if (action) await act(tab, () => changeOrder(tab.services));
  await openPage(tab);
  tab.services.get(CartPaymentStore).update(chosen);
  await close(tab);
  // Opening the same device again is what makes this a reload: the new tab has its own services
  // and can know the choice only from outside the closed one.
  const next = await open(device);
  await openPage(next);
  expect(next.services.get(CartPaymentStore).payment).toMatchObject(chosen);
});
