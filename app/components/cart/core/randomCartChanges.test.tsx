/*
 * Makes random cart changes in two simulated tabs and directly on the server, then checks that
 * server, stores and rendered cells agree. The expected result is a small model, `chosen` and
 * `order`, which each step updates together with the change it makes. Cart requests wait in a
 * shared queue, once before they reach the server and once before their reply reaches the tab, so
 * that random steps decide when they go on and which are lost. Each round ends by releasing the
 * queue until it stays empty, and only then compares. The seed determines the choices, so a
 * failing run can be repeated.
 */
import { render, waitFor } from '@testing-library/react';
import { observer } from 'mobx-react-lite';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Cart, CartItem } from '../../../shared/records/cart';
import type { ListReply } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { startServices } from '../../../testing';
import { createRandom, openBrowser, type Tab } from '../../../testingTabs';
import type { CartService } from './cartService';

// Randomized test. For longer runs: `SEED=7 RUNS=100 RESTS=30 npx vitest run randomCartChanges`
const { SEED = 1, RUNS = 3, RESTS = 4, STEPS = 40 } = process.env;

/**
 * `lose` rejects like a broken connection, `fail` answers with status 500. Either can strike
 * before or after the server has handled the request.
 */
type Outcome = 'pass' | 'lose' | 'fail';

/**
 * One stage of a request. A request that passes its first stage enters the queue again with its
 * reply.
 */
interface HeldRequest {
  tab: Tab | undefined;
  isLast: boolean;
  respond: (outcome: Outcome) => void;
}

/** A tab with the products that only this tab changes, so that the expected quantities are unambiguous. */
interface Page extends Tab {
  /**
   * `open` is given the same array when a page is reopened, so its identity tells which of the two
   * tabs a page continues.
   */
  own: StoreProduct[];
  screen: HTMLElement;
  unmount: () => void;
}

const nextTurn = () => new Promise(setImmediate);
/**
 * Drops zero quantities, so a removed line equals a missing one: quantities 2 for id 5 and 0 for
 * id 7 give `{ 5: 2 }`.
 */
const quantities = (items: readonly CartItem[]) =>
  Object.fromEntries(items.filter(({ quantity }) => quantity).map(({ id, quantity }) => [id, quantity]));
const notes = (items: readonly CartItem[]) =>
  Object.fromEntries(
    items.filter(({ quantity, comment }) => quantity && comment).map(({ id, comment }) => [id, comment]),
  );

const Cell = observer(function Cell({ services, product }: { services: Services; product: StoreProduct }) {
  const quantity = services.cartService.getItem(product)?.quantity;
  return quantity ? <li data-id={product.id}>{quantity}</li> : null;
});

/** Opens tabs whose cart requests and responses are held until the test passes, loses or fails them. */
function openPages(products: StoreProduct[]) {
  const held: HeldRequest[] = [];
  const { act, server, ...browser } = openBrowser(async ({ tab, url, init, send }) => {
    // Only cart requests are held; everything else goes straight through.
    if (!/\/cart$/.test(url)) return send();
    const wait = async () => {
      const isLast = Boolean(init?.keepalive);
      const outcome = await new Promise<Outcome>((respond) => held.push({ tab, isLast, respond }));
      if (outcome === 'lose') throw new TypeError('Failed to fetch');
      // `pass` yields `false`, which lets the caller continue with the request or its reply.
      return outcome === 'fail' && Response.json({ message: 'No' }, { status: 500 });
    };
    // A failure at this point means that the server never sees the request.
    const failure = await wait();
    if (failure) return failure;
    const reply = await send();
    // The server has handled the request by now, so a failure here leaves the tab unsure whether
    // its change was applied.
    return (await wait()) || reply;
  });

  async function open(own: StoreProduct[]) {
    const tab = await browser.open();
    const cells = products.map((product) => <Cell key={product.id} {...{ product, services: tab.services }} />);
    const { container: screen, unmount } = render(cells);
    // Extends the tab object in place, which is what makes the cast of `browser.tabs` to `Page[]`
    // hold.
    Object.assign(tab, { own, screen, unmount });
  }

  /** `arrives` decides for each pending request whether it reaches the server. */
  async function close(page: Page, arrives: () => boolean) {
    // Closing comes first, so that requests sent while the page closes are already in `held`
    // below.
    await browser.close(page);
    page.unmount();
    for (const isLast of [false, true])
      for (const request of held.filter(({ tab, isLast: is }) => tab === page && is === isLast)) {
        // Taken out even if it does not arrive: its promise then stays pending, as for a page that
        // is gone.
        held.splice(held.indexOf(request), 1);
        if (arrives()) request.respond('pass');
        await nextTurn();
      }
  }

  return { act, close, held, open, pages: browser.tabs as Page[], server };
}

test.each([...Array(Number(RUNS)).keys()].map((run) => Number(SEED) + run))(
  'UI, stores and server converge to the shopper’s changes after lost and failed requests (seed %i)',
  async (seed) => {
    const { nextInt, pick } = createRandom(seed);
    // `Date.now()` stands still except where a step or the end of a round adds 5000, so many
    // changes share a timestamp.
    let now = Date.now();
    const clock = vi.spyOn(Date, 'now').mockImplementation(() => now);
    onTestFinished(() => clock.mockRestore());
    // Odd seeds start as a guest, even ones signed in.
    let isGuest = seed % 2 > 0;
    const { services: first } = startServices('/404', { shopper: { intent: 'pickup', signedIn: !isGuest } });
    await waitFor(() => expect(first.cartService.cart).toBeTruthy());
    const { items: storeProducts } = await first.http.request<ListReply<StoreProduct>>('GET', ['store_products']);
    const products = storeProducts
      .filter((product) => !product.order_by_weight && !product.product_config && product.ordering_parameters.max > 20)
      .slice(0, 12);
    // Disjoint sets: five products for the first tab, three for the second and the rest for the
    // other device, so concurrent writers do not overwrite each other's quantities during a round.
    const [own, others, ofOtherDevice] = [products.slice(0, 5), products.slice(5, 8), products.slice(8)];

    const { act, close, held, open, pages, server } = openPages(products);
    const headers = { Authorization: `Bearer ${await first.sessionToken.getToken()}` };
    // Calls `server` directly, so this request is never held and can overtake waiting requests of
    // the tabs.
    const requestCart = async (method: string, body?: object): Promise<Cart> =>
      (await server('/api/v2/cart', { method, headers, body: body && JSON.stringify(body) })).json();

    const chosen = new Map<number, number>();
    let order: Partial<Cart> = {};
    await open(own);
    await open(others);

    /** Runs a change in a random tab. */
    const inRandomTab = (change: (page: Page, product: StoreProduct, cart: CartService) => unknown) => () => {
      // Page and product are picked when the step runs, because pages are closed and reopened in
      // between.
      const page = pick(pages);
      act(page, () => change(page, pick(page.own), page.services.cartService));
    };
    /** Server states of the tabs at the last change by another device. */
    let outdatedStates: unknown[] = [];
    const getServerState = ({ services }: Page) => services.cartService.currentListStore?.serverState;
    const add = ({ id }: StoreProduct, step: number) => chosen.set(id, (chosen.get(id) ?? 0) + step);

    // Entries listed more than once are picked more often: eight let a held request pass, one
    // makes it fail.
    const steps: (() => unknown)[] = [
      // Products that are not in the cart can only be added.
      inRandomTab((_, product, cart) => {
        const quantity = nextInt(5);
        if (!cart.getItem(product)?.quantity) return;
        chosen.set(product.id, quantity);
        void cart.updateItemQuantity(product, quantity);
      }),
      ...Array<() => void>(2).fill(
        inRandomTab((_, product, cart) => {
          // Steps down only from an existing quantity, so the expected value never drops below
          // zero: 1 with step -1 gives 0.
          const step = cart.getItem(product)?.quantity ? pick([1, -1]) : 1 + nextInt(3);
          add(product, step);
          void cart.incrementItem(product, step);
        }),
      ),
      inRandomTab((_, product, cart) => {
        if (!cart.getItem(product)?.quantity) return;
        chosen.set(product.id, 0);
        void cart.removeItem(product);
      }),
      () => {
        now += 5000;
      },
      inRandomTab((_, product, cart) => {
        const item = cart.getItem(product);
        if (!item?.quantity) return;
        cart.currentListStore?.updateItemComment(item, `Note ${nextInt(100)}`);
        void cart.sync();
      }),
      inRandomTab((page, _, cart) => {
        // Only the first tab writes the order comment, so the last one written is the expected
        // one.
        if (page.own !== own || !cart.cart) return;
        const comment = `Ring ${nextInt(100)} times`;
        order = { ...order, comment };
        cart.updateFields({ comment });
        void cart.sync();
      }),
      inRandomTab((_, _product, cart) => cart.fetch().catch(() => {})),
      // A change by another device, without a storage event.
      async () => {
        const [{ id }, quantity, leave_unattended] = [pick(ofOtherDevice), nextInt(5), nextInt(2) > 0];
        chosen.set(id, quantity);
        order = { ...order, leave_unattended };
        await requestCart('PUT', { items: [{ store_product: { id }, quantity }], leave_unattended });
      },
      ...Array<() => unknown>(8).fill(() => held.shift()?.respond('pass')),
      () => held.shift()?.respond(pick(['lose', 'fail'])),
      async () => {
        if (nextInt(4)) return;
        const page = pick(pages);
        // On `pagehide` this tab would send outdated lines.
        if (outdatedStates.includes(getServerState(page))) return;
        await close(page, () => nextInt(2) > 0);
        await open(page.own);
      },
      () => {
        // `isGuest` is cleared before the login starts, so there is at most one login per run.
        if (!isGuest || nextInt(20)) return;
        isGuest = false;
        const [page] = pages as [Page];
        void act(page, () => page.services.auth.login('emma@example.com', 'groceries1').catch(() => {}));
      },
    ];

    for (let rest = 0; rest < Number(RESTS); rest += 1) {
      for (let step = 0; step < Number(STEPS); step += 1) {
        await pick(steps)();
        // Without a turn in between, the next change follows before the previous one has been
        // processed.
        if (nextInt(2)) await nextTurn();
      }
      // All requests succeed from now on; changes of failed updates are sent with the next one.
      for (let quiet = 0; quiet < 8; quiet += 1) {
        // Three turns without held requests must pass before the tabs sync at 4. Earlier requests
        // set the counter back to 0; later ones set it to 5 at most, so the sync is not repeated
        // but its requests still get released.
        if (quiet === 4) for (const page of pages) void act(page, () => page.services.cartService.sync());
        if (held.length) quiet = Math.min(quiet, quiet < 4 ? 0 : 5);
        for (const { respond } of held.splice(0)) respond('pass');
        await nextTurn();
      }
      const saved = await requestCart('GET');
      const expectedCart = Object.fromEntries([...chosen].filter(([, quantity]) => quantity));
      // `rest` is on both sides only to show the round in a failure message.
      expect({ rest, cart: quantities(saved.items) }).toEqual({ rest, cart: expectedCart });
      expect({ rest, ...saved }).toMatchObject({ rest, ...order });
      for (const { screen, services } of pages) {
        const { cartService, modals } = services;
        modals.dismissAll();
        const onScreen = [...screen.querySelectorAll('li')].map((cell) => [cell.dataset.id, Number(cell.textContent)]);
        expect({ rest, cart: quantities(cartService.getItems()) }).toEqual({ rest, cart: expectedCart });
        expect({ rest, cart: Object.fromEntries(onScreen) }).toEqual({ rest, cart: expectedCart });
        // Line comments are not part of the model, so tabs are compared with the server instead.
        expect({ rest, notes: notes(cartService.getItems()) }).toEqual({ rest, notes: notes(saved.items) });
        expect({ rest, comment: cartService.cart?.comment }).toEqual({ rest, comment: saved.comment });
        expect(cartService.syncing).toBe(false);
      }
      // Another device changes a product of these tabs. Not for guests, who have one device.
      if (pages.some(({ services }) => services.auth.user?.status === 'trial')) continue;
      // The quantity is sent as an absolute value, so `chosen` is updated first: 3 and 2 more
      // sends 5. This is unambiguous only because no tab has changes pending here.
      const [{ id }, more] = [pick([...own, ...others]), 1 + nextInt(3)];
      chosen.set(id, (chosen.get(id) ?? 0) + more);
      await requestCart('PUT', { items: [{ store_product: { id }, quantity: chosen.get(id) }] });
      // Recorded while the tabs do not know the change yet; a tab still holding this state is not
      // closed by the steps above.
      outdatedStates = pages.map(getServerState);
      now += 5000;
    }
    // Loops over a copy, as closing may shorten `pages`.
    for (const page of [...pages]) await close(page, () => false);
  },
  60_000,
);
