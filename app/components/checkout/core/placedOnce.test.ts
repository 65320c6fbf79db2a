import { AsyncLocalStorage } from 'node:async_hooks';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ApiFailure } from '../../../platform/http/apiFailure';
import type { Order } from '../../../shared/records/order';
import type { TimeslotEntry } from '../../../shared/records/store';
import { deferred } from '../../../shell/rootScope';
import type { Services } from '../../../shell/services';
import { startStorefront } from '../../../shell/start';
import { openServices } from '../../../testing';
import { PaymentGateway } from '../../payment/core/paymentGateway';
import { CheckoutService } from './checkoutService';
import { texts } from './texts';

// `SEED=7 RUNS=1000 npx vitest run placedOnce` orders as often as one likes.
const { SEED = 1, RUNS = 15 } = process.env;

/** The same numbers every time. */
function dice(state: number) {
  // Gives a whole number from 0 to `limit - 1`. `>>> 0` keeps the state an unsigned 32-bit number.
  // Seed 1 leads to the state 1015568748, about 0.236 of the range, so `below(3)` gives 0 and the
  // cart starts with a quantity of 1.
  const below = (limit: number) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * limit);
  };
  // Needs at least one entry, since an empty list would give undefined in spite of the cast.
  return { below, pick: <Entry>(entries: readonly Entry[]) => entries[below(entries.length)] as Entry };
}

/** One page of the shop in the shopper's browser. */
interface Tab {
  services: Services;
  isClosed: boolean;
  leave: () => void;
  /**
   * Resolves when the tab goes, which frees the locks it holds.
   */
  closed: Promise<void>;
}

const PAGE = '/checkout/v2/review';
/**
 * Answers a closed tab: its code neither goes on nor fails, as if the page were gone.
 */
const never = new Promise<never>(() => {});
const lose = () => Promise.reject(new TypeError('Failed to fetch'));
const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

// Each run has its own seed: `SEED=7 RUNS=3` plays 7, 8 and 9. A failing seed can be repeated
// alone with `RUNS=1`.
test.each([...Array(Number(RUNS)).keys()].map((run) => Number(SEED) + run))(
  'an order is placed once and has its confirmation, whatever becomes of the answers (%i)',
  async (seed) => {
    const { below, pick } = dice(seed);
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
    onTestFinished(() => void vi.useRealTimers());
    const { services: first } = openServices('/', {
      profile: 'inAppCheckout',
      shopper: { signedIn: 'noah', intent: 'pickup', cart: [{ id: 1204, quantity: 1 + below(3) }] },
    });
    // Taken before `fetch` is replaced, so the test's own questions in `ask` never get into
    // trouble and aren't counted.
    const send = globalThis.fetch;
    const token = await first.sessionToken.getToken();
    const ask = async (method: string, path: string, body?: object) => {
      const headers = { Authorization: `Bearer ${token}` };
      return (await send(`/api/v2${path}`, { method, headers, body: body && JSON.stringify(body) })).json();
    };
    const slots: { items: TimeslotEntry[] } = await ask('GET', '/timeslots?fulfillment_type=pickup');
    await ask(
      'POST',
      '/cart/reservation',
      slots.items.find(({ timeslot }) => !timeslot.unavailable && timeslot.allow_alcohol),
    );
    const orders = async (): Promise<Order[]> => (await ask('GET', '/orders')).items;

    // The way to the server: requests and answers get lost, or take their time.
    let isTroubled = false;
    // `orders` counts the order requests passed on without the slow path, `inVain` those among
    // them sent although an order already existed.
    const sent = { orders: 0, inVain: 0 };
    let placedAt = Infinity;
    let isWorking = false;
    const acting = new AsyncLocalStorage<Tab>();
    globalThis.fetch = async (input, init) => {
      const tab = acting.getStore();
      const isOrder = init?.method === 'POST' && /\/orders$/.test(String(input));
      const isWatched = /\/(cart|cart\/payment|orders(\?.*|\/\d+.*)?)$/.test(String(input));
      // The order itself is in trouble more often than not.
      const goesWell = !isTroubled || !isWatched || below(10) > (isOrder ? 6 : 2);
      // In trouble, an order goes well for 7, 8 and 9 out of 0 to 9, the other watched requests
      // for 3 to 9. `lost` and `fail` never reach the server. `late`, `unheard` and `slow` do, so
      // an order may exist that the tab hasn't heard of.
      const outcome = goesWell ? 'pass' : pick(['late', 'lost', 'unheard', 'fail', ...(isOrder ? ['slow'] : [])]);
      if (tab?.isClosed) return never;
      if (outcome === 'lost') return lose();
      if (outcome === 'fail') return Response.json({ message: 'No' }, { status: 503 - below(2) });
      const aborted = new Promise<never>((_, reject) => {
        init?.signal?.addEventListener('abort', () => reject(new TypeError('Aborted')));
      });
      // The server takes its time, whoever still waits for it. Who tries again meanwhile can't know.
      if (outcome === 'slow') {
        isWorking = true;
        // Without the signal, a tab that gives up stops waiting but can't stop the server from
        // placing the order.
        const working = wait(below(90_000)).then(() => send(input, { ...init, signal: undefined }));
        working.then(({ ok }) => {
          isWorking = false;
          if (ok) placedAt = Date.now();
        });
        return Promise.race([working, aborted]);
      }
      if (isOrder) {
        sent.orders += 1;
        // Asked before sending, because afterwards the request's own order would be found. A
        // repeat during a slow order doesn't count.
        if (!isWorking && (await orders()).length) sent.inVain += 1;
      }
      const reply = await send(input, init);
      if (isOrder && reply.ok) placedAt = Date.now();
      if (outcome === 'late') await Promise.race([wait(below(90_000)), aborted]);
      // The tab may have closed while the answer was under way.
      if (tab?.isClosed) return never;
      return outcome === 'unheard' ? lose() : reply;
    };
    const held = new Map<string, Promise<unknown>>();
    // Stands in for `navigator.locks.request`. The callback is the last argument. If options are
    // given too, it runs at once without queueing.
    const request = (name: string, ...given: unknown[]) => {
      const take = given.pop() as (lock: object) => Promise<unknown>;
      if (given.length) return take({});
      const tab = acting.getStore();
      const answer = Promise.resolve(held.get(name)).then(() => (tab?.isClosed ? never : take({})));
      // The next in line waits until this holder is done, has failed or its tab has closed.
      held.set(
        name,
        Promise.race([answer, tab?.closed]).catch(() => {}),
      );
      return answer;
    };
    Object.defineProperty(navigator, 'locks', { configurable: true, value: { request } });
    onTestFinished(() => void Reflect.deleteProperty(navigator, 'locks'));

    const tabs: Tab[] = [];
    const confirmed = new Set<string>();
    const told: string[] = [];
    function open() {
      // The tabs share one window, whose address may have changed since the last start.
      window.history.replaceState(null, '', PAGE);
      const closing = deferred();
      const tab = { isClosed: false, closed: closing.promise } as Tab;
      tab.services = acting.run(tab, () => startStorefront());
      const { router } = tab.services;
      router.transitionService.onSuccess({ to: 'main.checkout.confirmation' }, (transition) => {
        if (!tab.isClosed) confirmed.add(String(transition.params().orderId));
      });
      tab.leave = () => {
        // Set before the locks are freed, so that a request of this tab still in the queue doesn't
        // get its turn.
        tab.isClosed = true;
        closing.resolve();
        router.dispose();
        tabs.splice(tabs.indexOf(tab), 1);
        // The shopper sees another one.
        const [next] = tabs;
        if (next) acting.run(next, () => document.dispatchEvent(new Event('visibilitychange')));
      };
      acting.run(tab, () => router.start());
      tabs.push(tab);
    }

    function press(tab: Tab) {
      const { cartService, get, router } = tab.services;
      if (router.globals.current.name !== 'main.checkout.checkoutPage') return;
      const cart_id = cartService.getCartId('grocery') ?? 0;
      const payment = { payment_type: 'cash', cart_id } as const;
      acting.run(tab, () => {
        const placing = get(CheckoutService).performCheckout(payment, get(PaymentGateway).getService('cash'), {
          cart_id,
        });
        placing.catch((failure: Error) => {
          // A failure at `/payment` comes before the order is sent, so its message says nothing
          // wrong about the order.
          const isSent = !(failure instanceof ApiFailure && failure.url.endsWith('/payment'));
          // What the server said may be as old as requests wait for their answer.
          const isOld = failure.message === texts.orderUnanswered && Date.now() < placedAt + 15_000;
          // `placedAt` is Infinity until the server accepts an order, so earlier failures don't
          // count. For an order placed at second 100, `orderUnanswered` is tolerated until second
          // 115.
          if (!tab.isClosed && isSent && !isOld && Date.now() >= placedAt) told.push(failure.message);
        });
      });
    }

    const steps = [
      () => press(pick(tabs)),
      () => press(pick(tabs)),
      () => {
        const tab = pick(tabs);
        // Both presses happen without a pause, like a double click.
        press(tab);
        press(tab);
      },
      () => vi.advanceTimersByTimeAsync(below(70_000)),
      () => vi.advanceTimersByTimeAsync(below(3000)),
      () => tabs.length < 2 && open(),
      () => {
        pick(tabs).leave();
        // Keeps at least one tab open, which `pick(tabs)` relies on.
        open();
      },
      () => {
        const tab = pick(tabs);
        const { current } = tab.services.router.globals;
        const page =
          current.name === 'main.checkout.checkoutPage' ? 'main.checkout.cart' : 'main.checkout.checkoutPage';
        acting.run(tab, () => tab.services.router.stateService.go(page).catch(() => {}));
      },
    ];
    const reachPage = async (tab = tabs.at(-1) as Tab) => {
      // With fake timers, `vi.waitFor` moves the clock on itself between its checks.
      await vi.waitFor(
        () => expect(tab.services.router.globals.current.name).toBe('main.checkout.checkoutPage'),
        20_000,
      );
      return tab;
    };
    open();
    await reachPage();
    isTroubled = true;
    for (let step = 0; step < 12; step++) {
      await pick(steps)();
      await vi.advanceTimersByTimeAsync(100);
    }

    isTroubled = false;
    // Longer than the 90 seconds that limit a single delay, so slow orders and late answers can
    // still arrive.
    await vi.advanceTimersByTimeAsync(200_000);
    // If no order got through, one undisturbed press has to place it.
    if (!(await orders()).length) {
      open();
      press(await reachPage());
      await vi.advanceTimersByTimeAsync(2000);
    }
    const placed = (await orders()).map(({ id }) => String(id));
    // `orderUnknown` and `orderUnsent` may be shown even after the order was placed; other
    // messages collected in `told` fail the test.
    expect({
      placed,
      sent,
      confirmed: [...confirmed],
      told: told.filter((text) => ![texts.orderUnknown, texts.orderUnsent].includes(text)),
    }).toEqual({
      placed: [expect.any(String)],
      sent: { orders: expect.any(Number), inVain: 0 },
      confirmed: placed,
      told: [],
    });
    // Loops over a copy, because `leave` removes the tab from `tabs`.
    for (const tab of [...tabs]) tab.leave();
  },
);
