/*
 * Checks the two ways a list leaves the shop: as a printed page, written into an iframe that
 * stands in for the popup, and as shared plain text. Both tests build their cart lines with the
 * same helper and include an item with a quantity of 0, which has to be missing from the result.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { CartItem } from '../../../shared/records/cart';
import type { StoreProduct } from '../../../shared/records/product';
import { createServices } from '../../../shell/start';
import { writePage } from './printPage';
import { formatSharedList } from './shareList';

/**
 * `product` overrides fields of the store product, `more` those of the line around it. Without a
 * category the product gets an empty category list.
 */
const line = (id: number, category: string | undefined, product: object = {}, more: object = {}): CartItem => ({
  id,
  item_type: 'store_product',
  quantity: 1,
  product_config: null,
  store_product: {
    id,
    name: `Product ${id}`,
    categories: category ? [{ id: 1, name: category }] : [],
    base_price: 3.49,
    base_quantity: 1,
    display_uom: 'ea',
    ...product,
  } as StoreProduct,
  ...more,
});
const candles: CartItem = {
  id: 'Candles',
  item_type: 'pseudo_product',
  pseudo_product: { name: 'Candles' },
  quantity: 2,
  product_config: null,
};

test('a printed list is grouped, and names and notes are escaped', async () => {
  const services = createServices();
  const frame = document.body.appendChild(document.createElement('iframe'));
  onTestFinished(() => frame.remove());
  const page = frame.contentWindow as Window;
  const [print, close] = [vi.fn(), vi.fn()];
  // Replaces the frame's own functions, so that no print dialog opens and the calls can be
  // counted.
  Object.assign(page, { print, close, focus() {} });
  const cut = { id: 1, name: 'Cut', type: 'single_selection', items: [] };
  const thin = { id: 1, option_name: 'Cut', item: { id: 2, name: 'Thin' } };
  // Produce comes first and takes in item 3, although a Dairy item lies between. Item 5 is
  // dropped, and the candles go last.
  const items = [
    line(1, 'Produce'),
    line(
      2,
      'Dairy',
      { product_config: { config_type: 'prep_style', options: [cut] } },
      {
        product_config: { options: [thin] },
        comment: '<img src=x onerror=alert(1)>',
      },
    ),
    line(3, 'Produce', { size_string: '18 oz' }),
    line(4, undefined),
    line(5, 'Dairy', {}, { quantity: 0 }),
    candles,
  ];
  writePage(services, page, { items, title: '</title><script>alert(1)</script>' });
  const { document: printed } = page;
  expect(printed.title).toBe('</title><script>alert(1)</script>');
  expect(printed.querySelectorAll('script, [onerror]')).toHaveLength(0);
  // The second cell holds the group name in a head row, and name, options and note in an item row.
  const rows = [...printed.querySelectorAll('tr')].map((row) => row.cells[1]?.textContent);
  expect(rows).toEqual([
    'Produce',
    'Product 1',
    'Product 3 18 oz',
    'Dairy',
    'Product 2Cut: Thin<img src=x onerror=alert(1)>',
    'Uncategorized',
    'Product 4',
    'Custom Items',
    'Candles',
  ]);
  // Printing waits for a timer after `load`. `close` is called right after `print`, so once it is
  // seen, printing has happened.
  await expect.poll(() => close.mock.calls.length).toBe(1);
  expect(print).toHaveBeenCalledOnce();
});

test('a shared list is plain text with prices and quantities', async () => {
  const services = createServices();
  services.cartService.currentListStore = services.cartStoreService;
  // The shared total is this value, formatted as $7.50, and not a sum of the lines.
  services.cartStoreService.applyServerState({ id: 1, items: [], product_total: '7.5' } as never);
  const share = (custom: CartItem[], sortedProducts: Record<string, CartItem[]>) =>
    formatSharedList(services, {
      customItems: custom,
      sortedProducts,
      sortedCategories: Object.keys(sortedProducts),
    });
  const peaches = line(1, 'Produce', { base_price: 0.59, display_uom: 'lb' }, { quantity: 2 });
  // The sale price wins over the base price of 3.49. The unit "ea" is left out, hence the two
  // spaces in "2  for $5.00".
  const buns = line(2, 'bakery', { size_string: '8 ct', sale_price: 5, sale_quantity: 2 });
  const removed = line(3, 'Dairy', {}, { quantity: 0 });
  expect(share([], {})).toBe('My Shopping List\n\n');
  expect(share([candles], { Produce: [peaches], Dairy: [removed], bakery: [buns] }).split('\n')).toEqual([
    ...['My Shopping List', ''],
    ...['CUSTOM ITEM', '', '• Candles', '', ''],
    ...['PRODUCE', '', '• Product 1 - $0.59/lb x 2 lb ', '', ''],
    ...['BAKERY', '', '• Product 2 8 ct - 2  for $5.00 x 1 ', '', ''],
    ...['Estimated Total', '$7.50'],
  ]);
});
