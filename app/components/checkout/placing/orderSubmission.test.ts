/*
 * Plays random checkout scenarios and checks that each ends with exactly one order, confirmed to
 * the shopper. `startShopper` prepares the account and direct access to the server, while requests
 * of the tabs go through the handler given to `openBrowser`, which loses, delays or rejects some
 * of them and records what was sent. A scenario first loads the page without faults, then takes 12
 * random steps with faults, and finally turns the faults off so that pending lookups can finish
 * before the records are compared. Timers are fake, so delays of minutes cost little real time,
 * and the seed drives the random choices.
 */
import { dequal } from 'dequal';
import { expect, type MockInstance, onTestFinished, test, vi } from 'vitest';
import { ApiFailure } from '../../../platform/http/apiFailure';
import type { Order } from '../../../shared/records/order';
import type { TimeslotEntry } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { startServices } from '../../../testing';
import { createRandom, openBrowser, type Tab } from '../../../testingTabs';
import { texts as cartTexts } from '../../cart/flows/texts';
import { PaymentGateway } from '../../payment/core/paymentGateway';
// Preloads the chunk: on a busy machine loading takes longer than the `waitFor` timeout.
import '../pages/orderPages';
import '../review/reviewPages';
import { createOrderSnapshot, getLinesKey, getTimeKey, type OrderSnapshot } from '../../cart/order/orderSnapshot';
import { CheckoutService } from '../core/checkoutService';
import { texts } from './texts';

// `SEED=7 RUNS=1000 npx vitest run orderSubmission` runs 1000 random scenarios.
const { SEED = 1, RUNS = 15 } = process.env;

const PAGE = 'main.checkout.checkoutPage';
/**
 * Only these requests can fail: `/cart`, `/cart/payment`, `/orders`, `/orders?limit=1` and
 * `/orders/12` match, but `/cart/reservation` and `/user` don't.
 */
const FAULTY_URLS = /\/(cart|cart\/payment|orders(\?.*|\/\d+.*)?)$/;
/** In milliseconds. */
const MAX_DELAY = 90_000;
const loseConnection = () => Promise.reject(new TypeError('Failed to fetch'));
const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Creates a shopper with a cart and a reservation. `request` sends requests directly to the server. */
async function startShopper(quantity: number) {
  const { services } = startServices('/', {
    profile: 'inAppCheckout',
    shopper: { signedIn: 'noah', intent: 'pickup', cart: [{ id: 1204, quantity }] },
  });
  // Taken before the test calls `openBrowser`, so requests through this reference get no faults
  // and aren't counted.
  const server = globalThis.fetch;
  const headers = { Authorization: `Bearer ${await services.sessionToken.getToken()}` };
  const request = async (method: string, path: string, body?: object) =>
    (await server(`/api/v2${path}`, { method, headers, body: body && JSON.stringify(body) })).json();
  const slots: { items: TimeslotEntry[] } = await request('GET', '/timeslots?fulfillment_type=pickup');
  const free = slots.items.filter(({ timeslot }) => !timeslot.unavailable);
  await request('POST', '/cart/reservation', free[0]);
  /** What an order would contain now, according to the server. */
  async function fetchSnapshot() {
    const [{ items }, { store }, reservation] = await Promise.all(
      ['/cart', '/user', '/cart/reservation'].map((path) => request('GET', path)),
    );
    // Uses the same key functions as the order snapshot of the app, so that both can be compared
    // field by field.
    return { items: getLinesKey(items), store: String(store.id), time: getTimeKey(reservation) };
  }
  return {
    request,
    free,
    fetchSnapshot,
    server,
    orders: async (): Promise<Order[]> => (await request('GET', '/orders')).items,
  };
}

// Each run has its own seed: `SEED=7 RUNS=3` gives 7, 8 and 9. To repeat a single failure, pass
// its seed with `RUNS=1`.
test.each([...Array(Number(RUNS)).keys()].map((run) => Number(SEED) + run))(
  'an order is placed and confirmed exactly once, even if responses are lost (seed %i)',
  async (seed) => {
    const { nextInt, pick } = createRandom(seed);
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
    onTestFinished(() => void vi.useRealTimers());
    const { request, free, fetchSnapshot, orders, server } = await startShopper(1 + nextInt(3));

    let hasFaults = false;
    // Set when a slow order starts. Another order sent meanwhile is no duplicate, because no
    // lookup could have found the first one.
    let isProcessing = false;
    // `Infinity` until an order succeeds, so errors before that are never collected: without an
    // order they are legitimate.
    let placedAt = Infinity;
    const sent = { orders: 0, duplicates: 0 };
    /** Number of changes by another device, and how many of them each tab can know. */
    let changes = 0;
    // Holds the value of `changes` when the tab last sent a GET. A tab is only blamed for missing
    // a change if it has sent a GET since then.
    const known = new Map<Tab | undefined, number>();
    const shownSnapshots = new Map<Tab | undefined, OrderSnapshot>();
    const unseenChanges: object[] = [];
    const browser = openBrowser(async ({ tab, url, init, send }) => {
      const isOrder = init?.method === 'POST' && url.endsWith('/orders');
      if (init?.method === 'GET') known.set(tab, changes);
      if (isOrder) {
        // Must be read before the order is forwarded, because the order empties the cart.
        const ordered = await fetchSnapshot();
        const { items, store, time } = shownSnapshots.get(tab) ?? {};
        // Compares only the three fields that `fetchSnapshot` knows; the snapshot of the app has
        // more. A tab without a snapshot counts as not having seen the order.
        const isSeen = dequal(ordered, { items, store, time });
        // Ignores changes during the request, and an order that was already placed: it has emptied the cart.
        if (!isSeen && ordered.items && known.get(tab) === changes) unseenChanges.push({ ordered, items, store, time });
        sent.orders += 1;
        if (!isProcessing && (await orders()).length) sent.duplicates += 1;
      }
      // The order request fails more often than others.
      const succeeds = !hasFaults || !tab || !FAULTY_URLS.test(url) || nextInt(10) > (isOrder ? 6 : 2);
      // Used only if `succeeds` is false. After 'request lost' and 'server error' the server has
      // never seen the request. With the other faults it handles the request, so an order may
      // exist although the client sees a failure.
      const fault = pick([
        'response delayed',
        'request lost',
        'response lost',
        'server error',
        ...(isOrder ? ['slow'] : []),
      ]);
      if (!succeeds && fault === 'request lost') return loseConnection();
      if (!succeeds && fault === 'server error') return Response.json({ message: 'No' }, { status: 503 - nextInt(2) });
      // Never resolves. In a race it only ends the waiting once the client gives up.
      const aborted = new Promise<never>((_, reject) => {
        init?.signal?.addEventListener('abort', () => reject(new TypeError('Aborted')));
      });
      const track = (reply: Response) => {
        isProcessing = false;
        if (isOrder && reply.ok) placedAt = Date.now();
        return reply;
      };
      if (!succeeds && fault === 'slow') {
        // The server processes the request even if the client has given up. A retry can't know that.
        isProcessing = true;
        // The delay comes before the server gets the request, so lookups in the meantime find no
        // order. Without the signal, an abort by the client can't stop it, and `track` still
        // records the time of the order.
        const working = wait(nextInt(MAX_DELAY)).then(() => server(url, { ...init, signal: undefined }));
        return Promise.race([working.then(track), aborted]);
      }
      const reply = track(await send());
      if (succeeds) return reply;
      if (fault === 'response lost') return loseConnection();
      // The server has already finished here; only its reply is held back.
      await Promise.race([wait(nextInt(MAX_DELAY)), aborted]);
      return reply;
    });
    const { act, tabs } = browser;

    // A set, because two tabs may confirm the same order. A second id in it would fail the final
    // comparison.
    const confirmed = new Set<string>();
    const errors: string[] = [];
    const messageSpies: MockInstance<Services['errorModalService']['showMessage']>[] = [];
    const isOn = ({ services }: Tab, page: string) => services.router.globals.current.name === page;
    async function open() {
      window.history.replaceState(null, '', '/checkout/v2/review');
      const tab = await browser.open();
      messageSpies.push(vi.spyOn(tab.services.errorModalService, 'showMessage'));
      tab.services.router.transitionService.onSuccess({ to: 'main.checkout.confirmation' }, (transition) => {
        confirmed.add(String(transition.params().orderId));
      });
      return tab;
    }
    async function close(tab: Tab) {
      await browser.close(tab);
      // Another tab becomes visible.
      const [next] = tabs;
      // Simulates the return to a remaining tab, which would otherwise not notice that it is
      // visible again.
      if (next) act(next, () => next.events.dispatchEvent(new Event('visibilitychange')));
    }

    function placeOrder(tab: Tab) {
      if (!isOn(tab, PAGE)) return;
      const { cartService, get } = tab.services;
      const cart_id = cartService.getCartId() ?? 0;
      const payment = { payment_type: 'cash', cart_id } as const;
      const cash = get(PaymentGateway).getService('cash');
      // A second click during an order keeps the snapshot of the first, since that is what the
      // shopper agreed to.
      if (!get(CheckoutService).isPlacingOrder) shownSnapshots.set(tab, createOrderSnapshot(tab.services));
      act(tab, () => get(CheckoutService).performCheckout(payment, cash, { cart_id })).catch((failure: Error) => {
        // If saving the payment fails, this attempt has not sent an order, so its message is
        // correct.
        const isSent = !(failure instanceof ApiFailure && failure.url.endsWith('/payment'));
        // The response may be as old as the request timeout.
        const isOutdated = failure.message === texts.orderUnanswered && Date.now() < placedAt + 15_000;
        // The other tab has shown the confirmation.
        const isSeen = failure.message === texts.noItemsInCart && confirmed.size > 0;
        if (!tab.isClosed && isSent && !isOutdated && !isSeen && Date.now() >= placedAt) errors.push(failure.message);
      });
    }

    /** A change by another device. After an order it would belong to the next cart. */
    async function changeOnOtherDevice() {
      if (sent.orders) return;
      const line = { item_type: 'store_product', store_product: { id: pick([1204, 801]) }, product_config: null };
      const [method, path, body] = pick([
        ['PUT', '/cart', { items: [{ ...line, quantity: 1 + nextInt(4) }] }],
        ['POST', '/cart/reservation', pick(free)],
        ['PATCH', '/user', { store_id: pick([205, 312]) }],
        ['PATCH', '/user/context', { deliveryPostalCode: '27707' }],
        ['PUT', '/cart/payment', { payment_type: 'credit' }],
      ] as const);
      await request(method, path, body);
      // Increased only after the server has answered. A GET sent during the change therefore still
      // counts as not knowing it.
      changes += 1;
    }

    // `placeOrder` is listed twice to make it more likely. There are at most two tabs, and closing
    // one is followed by opening another, so `pick(tabs)` always has a tab to choose.
    const steps = [
      changeOnOtherDevice,
      async () => {
        await changeOnOtherDevice();
        placeOrder(pick(tabs));
      },
      () => placeOrder(pick(tabs)),
      () => placeOrder(pick(tabs)),
      () => {
        // A double click: the second call comes before the first has finished.
        const tab = pick(tabs);
        placeOrder(tab);
        placeOrder(tab);
      },
      () => vi.advanceTimersByTimeAsync(nextInt(MAX_DELAY)),
      () => vi.advanceTimersByTimeAsync(nextInt(3000)),
      () => tabs.length < 2 && open(),
      async () => {
        await close(pick(tabs));
        await open();
      },
      () => {
        const tab = pick(tabs);
        const page = isOn(tab, PAGE) ? 'main.checkout.cart' : PAGE;
        act(tab, () => tab.services.router.stateService.go(page).catch(() => {}));
      },
    ];
    const reachPage = (tab: Tab) => vi.waitFor(() => expect(isOn(tab, PAGE)).toBe(true), 20_000);
    await reachPage(await open());
    hasFaults = true;
    for (let step = 0; step < 12; step++) {
      await pick(steps)();
      await vi.advanceTimersByTimeAsync(100);
    }

    hasFaults = false;
    // Four minutes are longer than the slowest order (90 seconds) and the background lookups (5 +
    // 10 + 20 + 40 + 60 = 135 seconds). Chunks load in real time, so they are awaited separately.
    for (let minute = 0; minute < 4; minute++) {
      await vi.dynamicImportSettled();
      await vi.advanceTimersByTimeAsync(60_000);
    }
    // The random steps may never have got an order through. Then a new tab without faults must
    // still be able to place one.
    if (!(await orders()).length) {
      const tab = await open();
      await reachPage(tab);
      placeOrder(tab);
      // An earlier tab may have left a pending lookup. Fake time advances slowly on a busy machine.
      await vi.waitFor(async () => {
        await vi.advanceTimersByTimeAsync(1000);
        expect(tab.services.get(CheckoutService).isPlacingOrder).toBe(false);
      }, 20_000);
    }
    const placed = (await orders()).map(({ id }) => String(id));
    // These two messages don't claim that no order exists in a way that the test could disprove:
    // one says the outcome is unknown, the other belongs to an attempt that wasn't sent.
    const unexpectedErrors = errors.filter((text) => ![texts.orderUnknown, texts.orderUnsent].includes(text));
    // One comparison of all records, so a failure shows them together. `placed` must have exactly
    // one id, and `confirmed` must contain the same one.
    expect({ placed, sent, confirmed: [...confirmed], unexpectedErrors, unseenChanges }).toEqual({
      placed: [expect.any(String)],
      sent: { orders: expect.any(Number), duplicates: 0 },
      confirmed: placed,
      unexpectedErrors: [],
      unseenChanges: [],
    });
    // No tab shows the shopper's own order as one from another device.
    for (const showMessage of messageSpies) expect(showMessage).not.toHaveBeenCalledWith(cartTexts.cartOrdered);
    // Iterates over a copy, because closing a tab changes `tabs`.
    for (const tab of [...tabs]) await browser.close(tab);
  },
);
