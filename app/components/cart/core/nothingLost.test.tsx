import { AsyncLocalStorage } from 'node:async_hooks';
import { render, waitFor } from '@testing-library/react';
import { observer } from 'mobx-react-lite';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Cart, CartItem } from '../../../shared/records/cart';
import type { ListReply } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { startStorefront } from '../../../shell/start';
import { openServices } from '../../../testing';
import type { CartService } from './cartService';

// `SEED=7 RUNS=100 RESTS=30 npx vitest run nothingLost` walks as far as one likes.
const { SEED = 1, RUNS = 4, RESTS = 5, STEPS = 40 } = process.env;

/** The same numbers every time. */
function dice(state: number) {
  const below = (limit: number) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * limit);
  };
  return { below, pick: <Entry,>(entries: readonly Entry[]) => entries[below(entries.length)] as Entry };
}

type Outcome = 'pass' | 'lose' | 'fail';

/** One page of the shop in the shopper's browser. */
interface Tab {
  /** What only this page changes, so that there is no doubt what holds in the end. */
  own: StoreProduct[];
  /** What was chosen when it opened: until the cart is there, presses come on top of that. */
  before: ReadonlyMap<number, number>;
  events: EventTarget;
  services: Services;
  screen: HTMLElement;
  end: () => void;
  isClosed?: boolean;
}

interface Held {
  tab: Tab | undefined;
  isLast: boolean;
  answer: (outcome: Outcome) => void;
}

const nextTurn = () => new Promise(setImmediate);
const never = new Promise<never>(() => {});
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

/** A browser with several pages. Requests for the cart wait on both ways, until they are let through or go wrong. */
function openBrowser(products: StoreProduct[]) {
  const acting = new AsyncLocalStorage<Tab>();
  const tabs: Tab[] = [];
  const held: Held[] = [];
  const send = globalThis.fetch;
  globalThis.fetch = async (input, init) => {
    const tab = acting.getStore();
    if (tab?.isClosed && !init?.keepalive) return never;
    // Nobody is there any more who could hear an answer.
    const ask = () => send(input, init).then((reply) => (tab?.isClosed ? never : reply));
    if (!/\/cart$/.test(String(input))) return ask();
    const wait = async () => {
      const isLast = Boolean(init?.keepalive);
      const outcome = await new Promise<Outcome>((answer) => held.push({ tab, isLast, answer }));
      if (outcome === 'lose') return tab?.isClosed ? never : Promise.reject(new TypeError('Failed to fetch'));
      return outcome === 'fail' && Response.json({ message: 'No' }, { status: 500 });
    };
    const failure = await wait();
    if (failure) return failure;
    const reply = await ask();
    return (await wait()) || reply;
  };

  const locks = new Map<string, Tab | undefined>();
  const request = async (name: string, ...given: unknown[]) => {
    if (acting.getStore()?.isClosed) return never;
    const take = given.pop() as (lock: unknown) => unknown;
    if (given.length) return take(locks.has(name) ? null : {});
    locks.set(name, acting.getStore());
    await take({});
    return locks.delete(name);
  };
  Object.defineProperty(navigator, 'locks', { configurable: true, value: { request } });
  onTestFinished(() => void Reflect.deleteProperty(navigator, 'locks'));

  function open(own: StoreProduct[], before: ReadonlyMap<number, number>) {
    const tab = { own, before, events: new EventTarget() } as Tab;
    const listen = vi
      .spyOn(window, 'addEventListener')
      .mockImplementation((...[type, listener]: unknown[]) =>
        tab.events.addEventListener(type as string, listener as EventListener),
      );
    tab.services = acting.run(tab, () => startStorefront());
    listen.mockRestore();
    const { legacyStorage, router } = tab.services;
    acting.run(tab, () => router.start());
    const store = legacyStorage.setItem.bind(legacyStorage);
    legacyStorage.setItem = (key, value) => {
      store(key, value);
      for (const other of tabs)
        if (other !== tab)
          acting.run(other, () => other.events.dispatchEvent(new StorageEvent('storage', { key: `ls.${key}` })));
    };
    const page = render(products.map((product) => <Cell key={product.id} {...{ product, services: tab.services }} />));
    tabs.push(Object.assign(tab, { screen: page.container, end: page.unmount }));
  }

  /** What was on its way there may arrive or not. */
  async function close(tab: Tab, arrives: () => boolean) {
    acting.run(tab, () => tab.events.dispatchEvent(new Event('pagehide')));
    await nextTurn();
    tab.isClosed = true;
    tab.end();
    tab.services.router.dispose();
    tabs.splice(tabs.indexOf(tab), 1);
    for (const [name, owner] of locks) if (owner === tab) locks.delete(name);
    for (const isLast of [false, true])
      for (const one of held.filter((other) => other.tab === tab && other.isLast === isLast)) {
        held.splice(held.indexOf(one), 1);
        one.answer(arrives() ? 'pass' : 'lose');
        await nextTurn();
      }
  }

  return { acting, close, held, open, send, tabs };
}

test.each([...Array(Number(RUNS)).keys()].map((run) => Number(SEED) + run))(
  'screens, stores and server end with what the shopper chose, whatever happens on the way (%i)',
  async (seed) => {
    const { below, pick } = dice(seed);
    const { services: first } = openServices('/', { shopper: { intent: 'pickup' } });
    await waitFor(() => expect(first.cartService.cart).toBeTruthy());
    const { items: goods } = await first.http.request<ListReply<StoreProduct>>('GET', ['store_products']);
    const products = goods
      .filter((product) => !product.order_by_weight && !product.product_config && product.ordering_parameters.max > 20)
      .slice(0, 12);
    const [own, others, elsewhere] = [products.slice(0, 5), products.slice(5, 8), products.slice(8)];

    const { acting, close, held, open, send, tabs } = openBrowser(products);
    const headers = { Authorization: `Bearer ${await first.sessionToken.getToken()}` };
    const ask = async (method: string, body?: object): Promise<Cart> =>
      (await send('/api/v2/cart', { method, headers, body: body && JSON.stringify(body) })).json();

    const chosen = new Map<number, number>();
    let order: Partial<Cart> = {};
    let isGuest = true;
    open(own, new Map());
    open(others, new Map());

    /** A press in one of the pages. */
    const press = (change: (tab: Tab, product: StoreProduct, cart: CartService) => unknown) => () => {
      const [tab, at] = [pick(tabs), below(5)];
      const { auth, cartService } = tab.services;
      // No page shows before the session has started.
      if (auth.user) acting.run(tab, () => change(tab, tab.own[at % tab.own.length] as StoreProduct, cartService));
    };
    const choose = ({ before, services }: Tab, { id }: StoreProduct, quantity: number) =>
      chosen.set(id, (services.cartService.cart ? 0 : (before.get(id) ?? 0)) + quantity);

    const steps: (() => unknown)[] = [
      press((tab, product, cart) => {
        const quantity = below(5);
        choose(tab, product, quantity);
        void cart.updateItemQuantity(product, quantity);
      }),
      press((tab, product, cart) => {
        choose(tab, product, (cart.getItem(product)?.quantity ?? 0) + 1);
        void cart.incrementItem(product);
      }),
      press((tab, product, cart) => {
        choose(tab, product, 0);
        void cart.removeItem(product);
      }),
      press((_, product, cart) => {
        const item = cart.getItem(product);
        if (!item?.quantity) return;
        cart.currentEnterpriseService?.updateItemComment(item, `Note ${below(100)}`);
        void cart.sync();
      }),
      press((tab, _, cart) => {
        if (tab.own !== own || !cart.cart) return;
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
        if (below(4)) return;
        const tab = pick(tabs);
        await close(tab, () => below(2) > 0);
        open(tab.own, new Map(chosen));
      },
      () => {
        if (!isGuest || below(20)) return;
        isGuest = false;
        const [tab] = tabs as [Tab];
        void acting.run(tab, () => tab.services.auth.login('emma@example.com', 'groceries1').catch(() => {}));
      },
    ];

    for (let rest = 0; rest < Number(RESTS); rest += 1) {
      for (let step = 0; step < Number(STEPS); step += 1) {
        await pick(steps)();
        if (below(2)) await nextTurn();
      }
      // The way is free again: whatever the server has refused goes with the next update.
      for (let quiet = 0; quiet < 8; quiet += 1) {
        if (quiet === 4) for (const tab of tabs) void acting.run(tab, () => tab.services.cartService.sync());
        if (held.length) quiet = Math.min(quiet, quiet < 4 ? 0 : 5);
        for (const { answer } of held.splice(0)) answer('pass');
        await nextTurn();
      }
      const saved = await ask('GET');
      const wanted = Object.fromEntries([...chosen].filter(([, quantity]) => quantity));
      expect({ rest, cart: quantities(saved.items) }).toEqual({ rest, cart: wanted });
      expect({ rest, ...saved }).toMatchObject({ rest, ...order });
      for (const { screen, services } of tabs) {
        const { cartService, modals } = services;
        modals.dismissAll();
        const onScreen = [...screen.querySelectorAll('li')].map((cell) => [cell.dataset.id, Number(cell.textContent)]);
        expect({ rest, cart: quantities(cartService.getItems()) }).toEqual({ rest, cart: wanted });
        expect({ rest, cart: Object.fromEntries(onScreen) }).toEqual({ rest, cart: wanted });
        expect({ rest, notes: notes(cartService.getItems()) }).toEqual({ rest, notes: notes(saved.items) });
        expect({ rest, comment: cartService.cart?.comment }).toEqual({ rest, comment: saved.comment });
        expect(cartService.syncing).toBe(false);
      }
    }
    for (const tab of [...tabs]) await close(tab, () => false);
  },
  60_000,
);
