import { render, waitFor } from '@testing-library/react';
import { observer } from 'mobx-react-lite';
import { expect, test } from 'vitest';
import type { CartItem } from '../../../shared/records/cart';
import type { ListReply } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import { openServices } from '../../../testing';
import type { CartService } from './cartService';

const RESTS = 60;
const STEPS = 40;

/** The same numbers every time. */
function dice(state: number) {
  const below = (limit: number) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * limit);
  };
  return { below, pick: <Entry,>(entries: readonly Entry[]) => entries[below(entries.length)] as Entry };
}

type Outcome = 'pass' | 'lose' | 'fail';

/** Requests for the cart wait on their way there and on their way back, until they are let through or go wrong. */
function slowNetwork() {
  const send = globalThis.fetch;
  const held: ((outcome: Outcome) => void)[] = [];
  const wait = async () => {
    const outcome = await new Promise<Outcome>((resolve) => held.push(resolve));
    if (outcome === 'lose') throw new TypeError('Failed to fetch');
    return outcome === 'fail' && Response.json({ message: 'No' }, { status: 500 });
  };
  globalThis.fetch = async (input, init) => {
    if (!/\/cart$/.test(String(input))) return send(input, init);
    const failure = await wait();
    if (failure) return failure;
    const reply = await send(input, init);
    return (await wait()) || reply;
  };
  return { held, send };
}

const quantities = (items: readonly CartItem[]) =>
  Object.fromEntries(items.filter(({ quantity }) => quantity).map(({ id, quantity }) => [id, quantity]));
const notes = (items: readonly CartItem[]) =>
  Object.fromEntries(
    items.filter(({ quantity, comment }) => quantity && comment).map(({ id, comment }) => [id, comment]),
  );

const nextTurn = () => new Promise(setImmediate);

const Cells = ({ cartService, products }: { cartService: CartService; products: StoreProduct[] }) =>
  products.map((product) => <Cell key={product.id} cartService={cartService} product={product} />);

const Cell = observer(function Cell({ cartService, product }: { cartService: CartService; product: StoreProduct }) {
  const quantity = cartService.getItem(product)?.quantity;
  return quantity ? <li data-id={product.id}>{quantity}</li> : null;
});

test('screen, store and server end with what the shopper chose, whatever happens on the way', async () => {
  const { services } = openServices('/', { shopper: { intent: 'pickup' } });
  const { cartService, http, modals, sessionToken } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  const { items: goods } = await http.request<ListReply<StoreProduct>>('GET', ['store_products']);
  const products = goods.filter((product) => !product.order_by_weight && !product.product_config).slice(0, 12);
  const [own, others] = [products.slice(0, 8), products.slice(8)];
  const { container } = render(<Cells cartService={cartService} products={products} />);

  const { held, send } = slowNetwork();
  const headers = { Authorization: `Bearer ${await sessionToken.getToken()}` };
  const ask = async (method: string, body?: object) =>
    (await send('/api/v2/cart', { method, headers, body: body && JSON.stringify(body) })).json();

  const { below, pick } = dice(7);
  const chosen = new Map<number, number>();
  const choose = (product: StoreProduct, quantity: number) => {
    if (quantity) chosen.set(product.id, quantity);
    else chosen.delete(product.id);
  };
  const steps: (() => unknown)[] = [
    () => {
      const [product, quantity] = [pick(own), below(5)];
      choose(product, quantity);
      void cartService.updateItemQuantity(product, quantity);
    },
    () => {
      const product = pick(own);
      choose(product, (chosen.get(product.id) ?? 0) + 1);
      void cartService.incrementItem(product);
    },
    () => {
      const product = pick(own);
      choose(product, 0);
      void cartService.removeItem(product);
    },
    () => {
      const item = cartService.getItem(pick(own));
      if (!item?.quantity) return;
      cartService.currentEnterpriseService?.updateItemComment(item, `Note ${below(100)}`);
      void cartService.sync();
    },
    () => void cartService.fetch().catch(() => {}),
    // Another tab, which tells this one.
    async () => {
      if (held.length) return;
      const [product, quantity] = [pick(others), below(5)];
      choose(product, quantity);
      await ask('PUT', { items: [{ store_product: { id: product.id }, quantity }] });
      window.dispatchEvent(new StorageEvent('storage', { key: 'ls.cartChanged' }));
    },
    ...Array<() => unknown>(8).fill(() => held.shift()?.('pass')),
    () => held.shift()?.(pick(['lose', 'fail'])),
  ];

  for (let rest = 0; rest < RESTS; rest += 1) {
    for (let step = 0; step < STEPS; step += 1) {
      await pick(steps)();
      if (below(2)) await nextTurn();
    }
    // The way is free again: whatever the server has refused goes with the next update.
    void cartService.sync();
    for (let quiet = 0; quiet < 5; quiet += 1) {
      if (held.length) quiet = 0;
      for (const pass of held.splice(0)) pass('pass');
      await nextTurn();
    }
    modals.dismissAll();
    const { items } = await ask('GET');
    const onScreen = [...container.querySelectorAll('li')].map((cell) => [cell.dataset.id, Number(cell.textContent)]);
    const wanted = Object.fromEntries(chosen);
    expect({ rest, cart: quantities(items) }).toEqual({ rest, cart: wanted });
    expect({ rest, cart: quantities(cartService.getItems()) }).toEqual({ rest, cart: wanted });
    expect({ rest, cart: Object.fromEntries(onScreen) }).toEqual({ rest, cart: wanted });
    expect({ rest, notes: notes(cartService.getItems()) }).toEqual({ rest, notes: notes(items) });
    expect(cartService.syncing).toBe(false);
  }
}, 60_000);
