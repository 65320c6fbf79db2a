/*
 * Tries out edge cases of the cart against the test shop: styles without a default, custom
 * products with none, one or two choices, and an unusual product id. Each test opens its own shop
 * through `openCart`, which waits for the cart, and then adds products fetched from that shop. The
 * first test asserts its results, while the other two write the cart contents to a log file to be
 * read afterwards.
 */
import { appendFileSync } from 'node:fs';
import { waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { StoreProduct } from '../../../shared/records/product';
import { openShop } from '../../../testing';

/**
 * Output of earlier runs stays in the file, and its directory has to exist already. Objects must
 * be passed as JSON, because `join` would turn them into `[object Object]`.
 */
const log = (...v: unknown[]) => appendFileSync('/tmp/rc/out.txt', v.join(' ') + '\n');
async function openCart(shopper: object = {}) {
  const shop = openShop('/no-such', { shopper: { intent: 'pickup', ...shopper } });
  const { cartService, rest } = shop.services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  return { ...shop, ...shop.services, get: (id: number) => rest<StoreProduct>('GET', ['store_products', id]) };
}

test('style without default', async () => {
  const { cartService, get } = await openCart();
  const ham = await get(301);
  // Without a default, `formatConfigForCart` has no style to preselect. The line added with an
  // explicit style is therefore found by product alone, but not with the formatted configuration.
  const noDefault = { ...ham, product_config: { ...ham.product_config!, options: ham.product_config!.options.map((o) => ({ ...o, items: o.items?.map((i) => ({ ...i, default: undefined })) })) } } as StoreProduct;
  await cartService.addItem(noDefault, 1, noDefault.product_config!.options[0]!.items![0]);
  expect(cartService.getItems().length).toBe(1);
  expect(cartService.getItem(noDefault)).toBeTruthy();
  const { formatConfigForCart } = await import('../../product/options/configuration');
  expect(cartService.getItem(noDefault, formatConfigForCart(noDefault))).toBeUndefined();
});

test('custom: nothing chosen, one, two', async () => {
  const { cartService, get, services } = await openCart();
  const cake = await get(421);
  log(JSON.stringify(cake.product_config));
  const a = { id: 3, option_name: 'Size', item: { id: 301, name: '10 inch' } };
  const b = { id: 7, option_name: 'Text', text: 'Hi' };
  // The three adds differ only in their choices, so the log shows which of them share a line.
  await cartService.addItem(cake, 1, [] as never);
  await cartService.addItem(cake, 1, [a] as never);
  await cartService.addItem(cake, 1, [a, b] as never);
  log(JSON.stringify(cartService.getItems().map((i) => [i.id, i.quantity, i.product_config])));
  log(JSON.stringify((await services.cartApi.get()).items.map((i) => [i.id, i.quantity, i.product_config])));
});
test('refused line', async () => {
  const { cartService, get, services } = await openCart();
  const apple = await get(101);
  await cartService.addItem({ ...apple, id: 999999 }, 1);
  await cartService.addItem(apple, 1);
  log('hidden', JSON.stringify((await services.cartApi.get()).items.map((i) => [i.id, i.quantity])));
  await cartService.removeItem({ ...apple, id: 999999 });
  log('after removal', JSON.stringify((await services.cartApi.get()).items.map((i) => [i.id, i.quantity])), cartService.getItems().length);
});
