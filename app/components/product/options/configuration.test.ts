/*
 * Tests the pure functions that bring chosen options into the format of the cart API, compare two
 * configurations, and describe them as text or as a key. Small hand-made products with preparation
 * styles or custom options feed them, mostly through tables with one case per row. Nothing is
 * rendered or requested, and no test changes the shared fixtures.
 */
import { expect, test } from 'vitest';
import type { ChosenOption, ConfigOption, ProductConfig } from '../../../shared/records/product';
import { type ConfigurationInput, formatConfigForCart, isConfigEqual } from './configuration';
import { type ConfiguredItem, configsString, generateConfigIdString } from './configurationText';

/**
 * Carries the fields that normalization drops: a price of 0, `default` and `status`. Only `id` and
 * `name` remain, which is why it equals `{ id: 12, name: 'Thin' }` as a base below.
 */
const thin = { id: 12, name: 'Thin', price: 0, default: true, status: true };
const thick = { id: 13, name: 'Thick', status: true };
const option = (id: number, type: ConfigOption['type'], more = {}): ConfigOption => ({
  id,
  name: `Option ${id}`,
  type,
  mandatory: false,
  ...more,
});
/**
 * Without arguments there is no first option, so `formatConfigForCart` returns `null` even if a
 * style is given.
 */
const createProduct = (...options: ConfigOption[]) => ({
  product_config: { config_type: 'prep_style', options } as ProductConfig,
});
const ham = createProduct(option(1, 'single_selection', { items: [thin, thick] }));
const loaf = createProduct(option(1, 'base_selection', { items: [thick] }));
const cake = { product_config: { config_type: 'custom', options: [] } as ProductConfig };
const message: ChosenOption[] = [{ id: 7, option_name: 'Message', text: 'Hi' }];

// In the fourth case the style arrives as `base` but leaves as `item`: the type of the product's
// option decides the field, not the field in which the style was given.
test.each<[string, typeof ham, ConfigurationInput | null | undefined, object | null]>([
  ['the default style for `null`', ham, null, { id: 1, name: 'Thin', item: { id: 12, default: true }, base: null }],
  ['a single style', ham, thick, { name: 'Thick', item: { id: 13, name: 'Thick', status: true } }],
  ['an array with a style', ham, [thick] as never, { name: 'Thick' }],
  ['the options of a cart item', ham, [{ id: 1, option_name: '', item: null, base: thick }], { name: 'Thick' }],
  ['a style of type `base_selection`', loaf, thick, { item: null, base: { id: 13 } }],
  ['`null` for a product without styles', createProduct(), thick, null],
  ['custom options', cake, message, message[0] ?? null],
  ['an object with `options`', cake, { options: message }, message[0] ?? null],
  ['`null` without options', cake, undefined, null],
])('`formatConfigForCart` returns %s', (_, product, chosen, entry) => {
  const sent = formatConfigForCart(product, chosen);
  // Extra fields of the entry, such as those set to `null`, are ignored here, but the array must
  // have exactly one entry.
  if (entry) expect(sent).toMatchObject([entry]);
  else expect(sent).toBeNull();
});

const entry = (fields: Partial<ChosenOption>) => [{ id: 1, option_name: 'Option', ...fields }];
const items = (...ids: number[]) => ids.map((id) => ({ id, name: `${id}` }));

// Multiple items are compared as a set of ids and a single item by its id, so order and names
// don't matter there. A base or text must match in full once empty fields are removed. Two `null`
// values are unequal, because only arrays count as configurations.
test.each<[isEqual: boolean, string, unknown, unknown]>([
  [true, 'the same items in another order', entry({ items: items(1, 2) }), entry({ items: items(2, 1) })],
  [false, 'different items', entry({ items: items(1, 2) }), entry({ items: items(1, 3) })],
  [true, 'the same item with another name', entry({ item: thin }), entry({ item: { ...thin, name: 'thin' } })],
  [
    true,
    'a base as sent and as returned by the server',
    entry({ base: thin, text: null }),
    entry({ base: { id: 12, name: 'Thin' } }),
  ],
  [false, 'different bases', entry({ base: thin }), entry({ base: thick })],
  [false, 'different texts', entry({ text: 'Hi' }), entry({ text: 'Ho' })],
  [false, 'different numbers of options', entry({ text: 'Hi' }), [...entry({ text: 'Hi' }), ...entry({ text: 'Hi' })]],
  [true, 'empty arrays', [], []],
  [false, '`null`', null, null],
])('`isConfigEqual` returns %s for %s', (isEqual, _, one, other) => {
  // Checks both directions, because the comparison looks for a match for each entry of its first
  // argument only.
  expect([isConfigEqual(one, other), isConfigEqual(other, one)]).toEqual([isEqual, isEqual]);
});

test('`configsString` and `generateConfigIdString` include each chosen option that the product still has', () => {
  const item: ConfiguredItem = {
    store_product: {
      product_config: {
        config_type: 'custom',
        options: [
          option(1, 'base_selection'),
          option(2, 'single_selection'),
          option(3, 'multiple_selection'),
          option(4, 'text'),
          option(5, 'file'),
          option(6, 'text', { status: false }),
        ],
      },
    },
    product_config: {
      options: [
        { id: 2, option_name: '', item: thin },
        { id: 1, option_name: '', base: { id: 7, name: 'Large' } },
        { id: 3, option_name: '', items: items(3, 5) },
        { id: 4, option_name: '', text: '<b>Hi</b>' },
        { id: 5, option_name: '', file: { id: 9, name: 'cat.png', url: '/cat.png' } },
        { id: 6, option_name: '', text: 'old' },
        { id: 99, option_name: '', text: 'gone' },
      ],
    },
  };
  // Lines follow the product's options, so option 1 comes first although it was chosen second.
  // Option 6 is listed despite `status: false`, while 99 has no counterpart in the product and is
  // dropped.
  expect(configsString(item).split('\n')).toEqual([
    'Option 1: Large',
    'Option 2: Thin',
    'Option 3: 3, 5',
    'Option 4: "<b>Hi</b>"',
    'Option 5: cat.png',
    'Option 6: "old"',
  ]);
  // The key follows the order of the chosen entries instead, so 12 (option 2) precedes 7 (option
  // 1). Option 6 is left out here because its status is `false`.
  expect(generateConfigIdString(item)).toBe('12;7;3,5;<b>Hi</b>;9');
});
