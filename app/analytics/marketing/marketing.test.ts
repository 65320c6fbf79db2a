/*
 * Checks what `Marketing` hands to the retargeting queue and to the phone app's plug-in. No
 * outside library takes part: the first test reads the global queue itself, and the second puts a
 * mock in place of the plug-in.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { simulatePhone } from '../../../sandbox/phoneApp/testPhone';
import { shell } from '../../platform/device/shell';
import type { StoreProduct } from '../../shared/records/product';
import { startServices } from '../../testing';
import { Marketing } from './marketing';

/**
 * The expected price is 3.99 throughout, so a sale price of 0 must not count as a sale.
 */
const apples = { id: 1, sale_price: 0, base_price: 3.99, order_by_weight: true } as StoreProduct;

test('the retargeting queue receives the user, viewed products and orders', async () => {
  // Drops any queue left on the shared `window`, so that the one used below comes from the
  // constructor.
  window.criteo_q = undefined;
  const { services } = startServices('/', { profile: 'thirdParties', shopper: { intent: 'pickup' } });
  await services.auth.ready();
  const marketing = new Marketing(services);
  // 50 more than an event may contain, to show that the list is cut to the first 100.
  const items = Array.from({ length: 150 }, (_, index) => String(index));
  const list = {
    items,
    page_number: 2,
    filterParams: { tags: ['vegan', 'organic'], brand_names: [], categories: [['Fruit', 'Apples']] },
  };
  // The tags are given as vegan, organic and expected in sorted order. The empty brand list must
  // not produce a filter.
  const filters = [{ name: 'tag', operator: 'eq', value: 'organic, vegan' }];
  const listFields = { item: items.slice(0, 100), page_number: 2, filters };
  // `splice(0)` empties the array in place and returns its content. The queue itself has to
  // survive, since events are dropped without one.
  const takeEvents = () => window.criteo_q?.splice(0);

  await marketing.logCriteoStoreProducts({ ...list, keyword: 'apple' });
  expect(takeEvents()).toEqual([
    { event: 'setAccount', account: 'sandbox' },
    { event: 'setCustomerId', id: services.auth.user?.id },
    { event: 'setEmail', email: services.auth.user?.email ?? '' },
    { event: 'setRetailerVisitorId', id: await services.anonymousIdService.getId() },
    { event: 'viewSearchResult', keyword: 'apple', ...listFields },
  ]);
  await marketing.logCriteoStoreProducts(list);
  // The last entry is the event proper, after the four that identify the account and the shopper.
  expect(takeEvents()?.at(-1)).toEqual({ event: 'viewCategory', category: 'Fruit>Apples', ...listFields });
  await marketing.logCriteoOrderConfirmation({
    id: 9,
    orderItems: [{ ext_id: 'a1', quantity: 2, store_product: apples } as never],
  });
  const item = [{ id: 'a1', price: 3.99, quantity: 2 }];
  expect(takeEvents()?.at(-1)).toEqual({ event: 'trackTransaction', currency: 'USD', id: 9, item });
});

test('`logFBAddToCart` multiplies the price of products sold by weight', () => {
  simulatePhone();
  const logEvent = vi.fn();
  shell.facebookConnectPlugin = { logEvent };
  // `shell` is shared by the whole module graph, so the mock must not outlive this test.
  onTestFinished(() => {
    shell.facebookConnectPlugin = undefined;
  });
  const config = { integrations: { facebookMobileSDK: { enabled: true, currency: 'USD' } } };
  const { services } = startServices('/', { phone: true, profile: { config } });
  const marketing = new Marketing(services);
  marketing.logFBAddToCart(apples, 2);
  marketing.logFBAddToCart(apples, null);
  const name = 'fb_mobile_add_to_cart';
  // 3.99 × 2 gives `'7.98'`, and an unknown weight counts as 0, giving `'0.00'`. Both are strings
  // because of the rounding.
  expect(logEvent.mock.calls).toEqual(['7.98', '0.00'].map((value) => [name, { fb_currency: 'USD' }, value]));
});
