/*
 * Runs reproducible random steps on two pages of one shopper, who shops in the regular cart while
 * order 7001 is edited, and lets requests fail on the way. `openPages` supplies the pages and the
 * trouble, `steps` the possible actions, and `expected` records what the regular cart should hold
 * in the end. After each round the trouble stops, the edits are ended, and the server, the order
 * and the pages are compared with that record. Time is fake, so whatever waits for a timer goes on
 * only while `pass` or `rest` runs.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { CartItem } from '../../../shared/records/cart';
import type { ListReply } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import type { StoreProduct } from '../../../shared/records/product';
import { startServices } from '../../../testing';
import { createRandom, openBrowser, type Tab } from '../../../testingTabs';
import type { OrderEdit } from '../../account/orders/edit/orderEdit';
import { AddingItems } from '../addOn/addingItems';
import { RegularCart } from './regularCart';

// For longer runs: `SEED=7 RUNS=100 RESTS=30 npx vitest run randomOrderEdits`
const { SEED = 1, RUNS = 4, RESTS = 4, STEPS = 40 } = process.env;

const HISTORY = 'main.account.orderHistory';
const ORDER = `${HISTORY}.order`;
const params = { id: 7001 };

/** A page with products that only this page adds to the regular cart, so that the expected result is unambiguous. */
interface Page extends Tab {
  own: StoreProduct[];
  /**
   * Kept between steps, because one step opens it and a later one saves or exits.
   */
  adding?: AddingItems;
  isLeft?: boolean;
}

/**
 * Lines with quantity 0 count as absent: quantities 3 and 0 for products 101 and 102 give `{ 101:
 * 3 }`.
 */
const quantities = (items: readonly CartItem[]) =>
  Object.fromEntries(items.filter(({ quantity }) => quantity).map(({ id, quantity }) => [id, quantity]));

/** Fake time, so that a run is reproducible on every machine. */
async function pass(milliseconds: number) {
  await vi.advanceTimersByTimeAsync(milliseconds);
  // Advancing the timers doesn't wait for modules that are loaded on demand, so these are awaited
  // separately.
  await vi.dynamicImportSettled();
}

/** Pages whose requests are delayed, rejected or lose their responses while `trouble.isOn`. */
function openPages({ nextInt }: ReturnType<typeof createRandom>) {
  const trouble = { isOn: false };

  const server = globalThis.fetch;
  // Number of requests that haven't settled yet, for `rest`. `finally` also counts down after a
  // failure; otherwise `rest` would never return.
  let open = 0;
  globalThis.fetch = (...request) => {
    open += 1;
    return server(...request).finally(() => {
      open -= 1;
    });
  };
  const browser = openBrowser(async ({ tab, url, send }) => {
    const isChange = /\/cart|\/orders\/|\/user(\/context)?$/.test(url) && !/reservation/.test(url);
    // A page without a user is still starting and is spared, as is a request that belongs to no
    // page.
    const isInTrouble = trouble.isOn && tab?.services?.auth.user;
    // Only 0 to 3 cause trouble. The 9 matches none of the cases below, so the request passes
    // normally.
    const outcome = isInTrouble && isChange ? nextInt(12) : 9;
    if (isInTrouble) await new Promise((resolve) => setTimeout(resolve, 50 * nextInt(4)));
    if (outcome === 0) throw new TypeError('Failed to fetch');
    if (outcome === 1) return Response.json({ message: 'No', status: 500 }, { status: 500 });
    // With outcome 2, requests to other addresses go on to the server as usual.
    if (outcome === 2 && /calculate|modify/.test(url))
      return Response.json({ message: 'Not now', status: 400 }, { status: 400 });
    const reply = await send();
    // The server has already handled the request here, unlike with outcome 0. The page can't tell
    // the two apart, so it has to cope with a change that was made although it seemed to fail.
    if (outcome === 3) throw new TypeError('Failed to fetch');
    return reply;
  });

  // Waits until 12 checks in a row, or 6 seconds of fake time, find no open request. A busy check
  // sets `quiet` to 0 and the loop then raises it to 1, so 11 more quiet checks are needed after
  // it.
  async function rest() {
    for (let quiet = 0; quiet < 12; quiet += 1) {
      await pass(500);
      if (open) quiet = 0;
    }
  }

  const openPage = async (own: StoreProduct[]) => Object.assign(await browser.open(), { own });
  return { ...browser, tabs: browser.tabs as Page[], open: openPage, rest, trouble };
}

// Each run has its own seed: `SEED=7 RUNS=3` gives 7, 8 and 9. `Number` is needed because
// environment variables are strings, and `'7' + 1` would be `'71'`.
test.each([...Array(Number(RUNS)).keys()].map((run) => Number(SEED) + run))(
  'random edits on several pages never mix the order and the regular cart (seed %i)',
  async (seed) => {
    vi.useFakeTimers({ now: new Date(2027, 2, 10, 10), toFake: ['Date', 'setTimeout', 'clearTimeout'] });
    onTestFinished(() => void vi.useRealTimers());
    const chance = createRandom(seed);
    const { nextInt, pick } = chance;
    const { services: first } = startServices('/404', { shopper: { signedIn: 'olivia' } });
    await vi.waitFor(() => expect(first.cartService.cart).toBeTruthy(), 10_000);
    const headers = { Authorization: `Bearer ${await first.sessionToken.getToken()}` };
    const { items: allProducts } = await first.http.request<ListReply<StoreProduct>>('GET', ['store_products']);
    // Without configuration or weight, a line is fully described by product ID and quantity, which
    // is what `quantities` compares.
    const simple = allProducts.filter((product) => !product.product_config && !product.order_by_weight);
    // The two groups don't overlap: `own` goes only into the regular cart and `extra` only into
    // the order. A product on the wrong side therefore proves a mix-up.
    const [own, extra] = [simple.slice(0, 6), simple.slice(6, 12)];

    const { act, close, open, rest, server, tabs, trouble } = openPages(chance);
    const ask = async (path: string) => (await server(`/api/v2${path}`, { headers })).json();
    // Last quantity chosen for the regular cart by product ID. A 0 stays in the map until the
    // comparison, where it is filtered out.
    const expected = new Map<number, number>();
    await open(own.slice(0, 3));
    await open(own.slice(3));
    await rest();

    const at = ({ services }: Page) => services.router.globals.current.name ?? '';
    const editOf = ({ services }: Page): OrderEdit | undefined =>
      services.router.globals.successfulTransitions.peekTail()?.injector().get('edit');
    const go = ({ services }: Tab, state: string) =>
      void services.router.stateService.go(state, params).catch(() => {});

    // `pick` chooses among 12 entries. The repeated ones make cart changes (3) and the order
    // editor (4) more frequent than the other steps (1 each).
    const steps: ((tab: Page) => unknown)[] = [
      // Change quantities in the cart that is shown.
      ...Array<(tab: Page) => unknown>(3).fill((tab) => {
        const { cartService, get } = tab.services;
        const isOwn = !cartService.fields?.order;
        const [product, quantity] = [pick(isOwn ? tab.own : extra), nextInt(4)];
        // Until the restore of the regular cart is confirmed, a removed item may return.
        const isBetween = isOwn && get(RegularCart).state === 'backedUp';
        // While another page has a pending change of the same product, the expected result is ambiguous.
        const hasPendingChange = tabs.some(
          ({ services }) =>
            services !== tab.services && services.cartStoreService.unsentItems.some(({ id }) => id === product.id),
        );
        if (!cartService.cart || isBetween || (isOwn && hasPendingChange)) return;
        // Setting 0 for a product that isn't in the cart changes nothing, so it isn't recorded.
        if (isOwn && (quantity || cartService.getItem(product))) expected.set(product.id, quantity);
        void cartService.updateItemQuantity(product, quantity);
      }),
      // Use the order editor.
      ...Array<(tab: Page) => unknown>(4).fill((tab) => {
        const edit = at(tab) === `${ORDER}.edit` ? editOf(tab) : undefined;
        const line = edit && pick(edit.lines.modifyOrderItems);
        // The first such step only opens the editor; a later one can use it once the page has
        // arrived there.
        if (!edit || !line) return go(tab, `${ORDER}.edit`);
        pick([
          () => edit.lines.incrementItem(line),
          () => edit.lines.updateItemQuantity(line, 1 + nextInt(5)),
          () => edit.lines.modifyOrderItems.length > 2 && edit.lines.removeItem(line),
          () => edit.lines.updateItemComment({ ...line, comment: `Note ${nextInt(9)}` }),
          () => void edit.saveOrderModifications(),
          () => edit.discardOrderModifications(),
          () => edit.addItemsToOrder(),
        ])();
      }),
      // Add items to the order.
      (tab) => {
        const edit = editOf(tab);
        // Leaving the page ends the adding, so a later visit has to start with a new instance.
        if (at(tab) !== `${ORDER}.edit.append`) tab.adding = undefined;
        else if (edit && !tab.adding) {
          tab.adding = new AddingItems(tab.services, edit.order);
          void tab.adding.open();
        } else if (tab.adding && !tab.adding.isLoading)
          void pick([() => tab.adding?.saveAndExit(), () => tab.adding?.exit()])();
      },
      // Start and end order edit mode.
      async ({ services: { cartService, http } }) => {
        const order = await http.request<Order>('GET', ['orders', 7001]).catch(() => undefined);
        // With null the edit isn't bound to certain pages; with the checkout prefix it is. Both
        // ways have to end with the same regular cart.
        if (order) await cartService.enterModifyState(order, false, pick([null, 'main.checkout.checkoutPage']));
      },
      ({ services: { cartService } }) => cartService.cancelOrderModification().catch(() => {}),
      (tab) => go(tab, pick([HISTORY, ORDER, 'main.home'])),
      (tab) => {
        // Closes a page in about one of three tries, and only if nothing is unsent. A lost change
        // would make `expected` wrong.
        if (nextInt(3) || tab.services.cartStoreService.hasUnsentChanges) return;
        // Set before closing, because the tab may remain in `tabs` for a while and must get no
        // more steps. The new page takes over the same products.
        tab.isLeft = true;
        return close(tab).then(() => open(tab.own));
      },
    ];

    for (let round = 0; round < Number(RESTS); round += 1) {
      trouble.isOn = true;
      for (let step = 0; step < Number(STEPS); step += 1) {
        const tab = pick(tabs);
        // Not awaited, so that steps on both pages overlap with each other and with delayed
        // requests.
        if (tab && !tab.isLeft) void act(tab, () => pick(steps)(tab));
        tab?.services.modals.dismissAll();
        await pass(50 * nextInt(12));
      }
      // No more trouble: end the edits.
      trouble.isOn = false;
      await rest();
      for (const tab of [...tabs]) {
        // The promise is awaited only after `rest`. Awaiting it at once could hang, because fake
        // time wouldn't advance for its requests and timers.
        const isEnded = act(tab, async () => {
          await tab.services.cartService.fetch().catch(() => {});
          await tab.services.cartService.cancelOrderModification().catch(() => {});
          await tab.services.cartService.sync();
        });
        await rest();
        await isEnded;
      }
      const wanted = Object.fromEntries([...expected].filter(([, quantity]) => quantity));
      const { items, order } = await ask('/cart');
      // `round` is on both sides only so that a failure shows in which round it occurred. `order`
      // has to be null, as the edits are over.
      expect({ round, order, cart: quantities(items) }).toEqual({ round, order: null, cart: wanted });
      const { context, store } = await ask('/user');
      // Store and way of shopping belong to the regular cart and have to be back after the edits
      // too.
      expect({ round, store: store.id, intent: context.intent }).toEqual({ round, store: 205, intent: 'delivery' });
      const { order_items }: Order = await ask('/orders/7001');
      const ordered = order_items.map(({ store_product }) => store_product?.id);
      // The opposite mix-up, an `extra` product in the regular cart, already fails in the
      // comparison with `wanted`.
      expect({ round, mixed: own.filter(({ id }) => ordered.includes(id)) }).toEqual({ round, mixed: [] });
      for (const { services } of tabs) {
        expect({ round, shown: quantities(services.cartService.items) }).toEqual({ round, shown: wanted });
        expect(services.rootScope.modifyingOrder).toBe(false);
        expect([services.auth.getStore(), services.auth.getContext().intent]).toEqual([205, 'delivery']);
      }
    }
  },
  60_000,
);
