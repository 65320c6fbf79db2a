/*
 * Takes random steps through the life of a shared cart and checks that pages, screens and server
 * agree in the end. Requests for the cart wait in `held`, while seeded dice pick the next step: a
 * press, a change by another device, an answer, a failure, a reopened page. `chosen` and `order`
 * keep the expected result apart from the tested code. After each batch, all held requests pass
 * until no more come, then everything is compared. Each product and order field has one writer, so
 * the result doesn't depend on which request comes first.
 */
import { render, waitFor } from '@testing-library/react';
import { observer } from 'mobx-react-lite';
import { expect, test } from 'vitest';
import type { Cart, CartItem } from '../../../shared/records/cart';
import type { ListReply } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { openServices } from '../../../testing';
import { dice, openBrowser, type Tab } from '../../../testingTabs';
import type { CartService } from './cartService';

// `SEED=7 RUNS=100 RESTS=30 npx vitest run nothingLost` walks as far as one likes.
const { SEED = 1, RUNS = 3, RESTS = 4, STEPS = 40 } = process.env;

type Outcome = 'pass' | 'lose' | 'fail';

interface Held {
  tab: Tab | undefined;
  /**
   * True for `keepalive` requests, which can outlive their page.
   */
  isLast: boolean;
  answer: (outcome: Outcome) => void;
}

/** A page, with what only it changes: so there is no doubt what holds in the end. */
interface Page extends Tab {
  own: StoreProduct[];
  /** What was chosen when it opened: until the cart is there, presses come on top of that. */
  before: ReadonlyMap<number, number>;
  screen: HTMLElement;
  unmount: () => void;
}

const nextTurn = () => new Promise(setImmediate);
/**
 * Lines with quantity 0 are left out: a page may keep a removed line while its change is pending,
 * the server need not.
 */
const quantities = (items: readonly CartItem[]) =>
  Object.fromEntries(items.filter(({ quantity }) => quantity).map(({ id, quantity }) => [id, quantity]));
const notes = (items: readonly CartItem[]) =>
  Object.fromEntries(
    items.filter(({ quantity, comment }) => quantity && comment).map(({ id, comment }) => [id, comment]),
  );

/**
 * Reads the cart as a product cell does, so a missed re-render shows up as a wrong number on the
 * screen.
 */
const Cell = observer(function Cell({ services, product }: { services: Services; product: StoreProduct }) {
  const quantity = services.cartService.getItem(product)?.quantity;
  return quantity ? <li data-id={product.id}>{quantity}</li> : null;
});

/** Pages whose requests for the cart wait on both ways, until they are let through or go wrong. */
function openPages(products: StoreProduct[]) {
  const held: Held[] = [];
  const { act, server, ...browser } = openBrowser(async ({ tab, url, init, send }) => {
    if (!/\/cart$/.test(url)) return send();
    // Called once before the server gets the request and once before the page gets the reply. A
    // failure in the second wait is the hard case: the server has applied the update, but the page
    // can't know.
    const wait = async () => {
      const isLast = Boolean(init?.keepalive);
      const outcome = await new Promise<Outcome>((answer) => held.push({ tab, isLast, answer }));
      // The error that `fetch` throws when the network fails, as opposed to a reply with status
      // 500.
      if (outcome === 'lose') throw new TypeError('Failed to fetch');
      return outcome === 'fail' && Response.json({ message: 'No' }, { status: 500 });
    };
    // A failure here returns before `send`, so the server never sees the request.
    const failure = await wait();
    if (failure) return failure;
    const reply = await send();
    return (await wait()) || reply;
  });

  async function open(own: StoreProduct[], before: ReadonlyMap<number, number>) {
    const tab = await browser.open();
    // Each page shows all products, also those that only others change.
    const cells = products.map((product) => <Cell key={product.id} {...{ product, services: tab.services }} />);
    const { container: screen, unmount } = render(cells);
    Object.assign(tab, { own, before, screen, unmount });
  }

  /** What was on its way there may arrive or not. */
  async function close(page: Page, arrives: () => boolean) {
    await browser.close(page);
    page.unmount();
    // Earlier requests go before the `keepalive` ones, so that the last update of the page also
    // reaches the server last.
    for (const isLast of [false, true])
      for (const one of held.filter(({ tab, isLast: is }) => tab === page && is === isLast)) {
        held.splice(held.indexOf(one), 1);
        // Without an answer the promise stays pending for good, like a request that vanished with
        // its page.
        if (arrives()) one.answer('pass');
        await nextTurn();
      }
  }

  return { act, close, held, open, pages: browser.tabs as Page[], server };
}

test.each([...Array(Number(RUNS)).keys()].map((run) => Number(SEED) + run))(
  'screens, stores and server end with what the shopper chose, whatever happens on the way (%i)',
  async (seed) => {
    const { below, pick } = dice(seed);
    const { services: first } = openServices('/404', { shopper: { intent: 'pickup' } });
    await waitFor(() => expect(first.cartService.cart).toBeTruthy());
    const { items: goods } = await first.http.request<ListReply<StoreProduct>>('GET', ['store_products']);
    // Keeps to products whose quantity is a plain count, with room for many increments.
    const products = goods
      .filter((product) => !product.order_by_weight && !product.product_config && product.ordering_parameters.max > 20)
      .slice(0, 12);
    // The first two groups belong to one page each, the third to the other device.
    const [own, others, elsewhere] = [products.slice(0, 5), products.slice(5, 8), products.slice(8)];

    const { act, close, held, open, pages, server } = openPages(products);
    const headers = { Authorization: `Bearer ${await first.sessionToken.getToken()}` };
    // Goes straight to the server, past the waiting requests, so it neither waits nor fails.
    const ask = async (method: string, body?: object): Promise<Cart> =>
      (await server('/api/v2/cart', { method, headers, body: body && JSON.stringify(body) })).json();

    const chosen = new Map<number, number>();
    let order: Partial<Cart> = {};
    let isGuest = true;
    await open(own, new Map());
    await open(others, new Map());

    /** A press in one of the pages. */
    const press = (change: (page: Page, product: StoreProduct, cart: CartService) => unknown) => () => {
      const page = pick(pages);
      act(page, () => change(page, pick(page.own), page.services.cartService));
    };
    // Until the cart has loaded, a page counts from nothing. If 3 were chosen before it opened,
    // one increment gives 1 in the page, but 3 + 1 = 4 is expected.
    const choose = ({ before, services }: Page, { id }: StoreProduct, quantity: number) =>
      chosen.set(id, (services.cartService.cart ? 0 : (before.get(id) ?? 0)) + quantity);

    const steps: (() => unknown)[] = [
      press((page, product, cart) => {
        const quantity = below(5);
        choose(page, product, quantity);
        void cart.updateItemQuantity(product, quantity);
      }),
      press((page, product, cart) => {
        // The expected quantity has to be worked out before the call, because the cart shows the
        // increment at once.
        choose(page, product, (cart.getItem(product)?.quantity ?? 0) + 1);
        void cart.incrementItem(product);
      }),
      press((page, product, cart) => {
        choose(page, product, 0);
        void cart.removeItem(product);
      }),
      press((_, product, cart) => {
        const item = cart.getItem(product);
        if (!item?.quantity) return;
        cart.currentEnterpriseService?.updateItemComment(item, `Note ${below(100)}`);
        void cart.sync();
      }),
      press((page, _, cart) => {
        // Only the page with the first group writes the order's comment. Reopened pages get the
        // same array, so comparing by identity still finds it.
        if (page.own !== own || !cart.cart) return;
        const comment = `Ring ${below(100)} times`;
        order = { ...order, comment };
        cart.updateFields({ comment });
        void cart.sync();
      }),
      press((_, _product, cart) => cart.fetch().catch(() => {})),
      // Another device, of which nobody tells.
      async () => {
        const [{ id }, quantity, leave_unattended] = [pick(elsewhere), below(5), below(2) > 0];
        chosen.set(id, quantity);
        order = { ...order, leave_unattended };
        await ask('PUT', { items: [{ store_product: { id }, quantity }], leave_unattended });
      },
      ...Array<() => unknown>(8).fill(() => held.shift()?.answer('pass')),
      () => held.shift()?.answer(pick(['lose', 'fail'])),
      async () => {
        // Goes on only when the dice give 0, to keep closed pages rarer than presses.
        if (below(4)) return;
        const page = pick(pages);
        await close(page, () => below(2) > 0);
        // A copy, because `chosen` changes with later steps while `before` must stay as it was at
        // opening.
        await open(page.own, new Map(chosen));
      },
      () => {
        // Signing in happens at most once in a run, from guest to account.
        if (!isGuest || below(20)) return;
        isGuest = false;
        const [page] = pages as [Page];
        void act(page, () => page.services.auth.login('emma@example.com', 'groceries1').catch(() => {}));
      },
    ];

    for (let rest = 0; rest < Number(RESTS); rest += 1) {
      for (let step = 0; step < Number(STEPS); step += 1) {
        await pick(steps)();
        // Skipping the turn at times lets several steps pile up before any promise callback of the
        // page's requests gets a full turn.
        if (below(2)) await nextTurn();
      }
      // The way is free again: whatever the server has refused goes with the next update.
      for (let quiet = 0; quiet < 8; quiet += 1) {
        // Happens once per rest: from here on, the counter never falls back below 4.
        if (quiet === 4) for (const page of pages) void act(page, () => page.services.cartService.sync());
        // Waiting requests restart the count, so the loop ends only after turns without any. One
        // found at 7 sets it to 5, and turns 6 and 7 must then be quiet.
        if (held.length) quiet = Math.min(quiet, quiet < 4 ? 0 : 5);
        for (const { answer } of held.splice(0)) answer('pass');
        await nextTurn();
      }
      const saved = await ask('GET');
      // Choices of 0 mean that the line is gone, in line with `quantities`.
      const wanted = Object.fromEntries([...chosen].filter(([, quantity]) => quantity));
      // `rest` is on both sides only to name the round when the comparison fails.
      expect({ rest, cart: quantities(saved.items) }).toEqual({ rest, cart: wanted });
      // Compares just the order fields set so far; the others are the server's own.
      expect({ rest, ...saved }).toMatchObject({ rest, ...order });
      for (const { screen, services } of pages) {
        const { cartService, modals } = services;
        modals.dismissAll();
        const onScreen = [...screen.querySelectorAll('li')].map((cell) => [cell.dataset.id, Number(cell.textContent)]);
        expect({ rest, cart: quantities(cartService.getItems()) }).toEqual({ rest, cart: wanted });
        expect({ rest, cart: Object.fromEntries(onScreen) }).toEqual({ rest, cart: wanted });
        // Notes aren't tracked in `chosen`, so the page is compared with the server instead.
        expect({ rest, notes: notes(cartService.getItems()) }).toEqual({ rest, notes: notes(saved.items) });
        expect({ rest, comment: cartService.cart?.comment }).toEqual({ rest, comment: saved.comment });
        expect(cartService.syncing).toBe(false);
      }
    }
    // Iterates over a copy, so that closing pages can't disturb the loop. Requests still waiting
    // are dropped.
    for (const page of [...pages]) await close(page, () => false);
  },
  60_000,
);
