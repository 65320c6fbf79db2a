/*
 * Tests the options of a product on two levels. The first tests drive `OptionChoices` directly
 * with generated options and check prices, validation, visible items and uploads. The later ones
 * open a shop with sandbox products, render the components or the side cart, and act as a shopper
 * would. Their results are read back from the page, the cart service or the cart API, so they
 * cover the way from a click to the stored line.
 */
import { render, screen, waitForElementToBeRemoved } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import type { ReactNode } from 'react';
import { expect, onTestFinished, test } from 'vitest';
import { UnsavedWork } from '../../../platform/offline/unsavedWork';
import type { CartItem } from '../../../shared/records/cart';
import type { ConfigChoice, ConfigOption, StoreProduct } from '../../../shared/records/product';
import { ServicesContext } from '../../../shell/services';
import { clickButton, openShop } from '../../../testing';
import { ConfigurableProduct } from './ConfigurableProduct';
import { ConfigurableProductDropdown } from './ConfigurableProductDropdown';
import { formatConfigForCart, isConfigEqual } from './configuration';
import { getItemLabel } from './configurationText';
import { OptionChoices } from './optionChoices';

/**
 * Returns templates unchanged, so expected error texts still contain `${limit}` instead of a
 * number.
 */
const lang = {
  templateAsString: (text: string) => text,
} as never;

/**
 * Ids start at 1 and prices rise in quarters from 0: item 1 is free, item 2 costs 0.25 and item 7
 * costs 1.5.
 */
const items = (count: number, ...defaults: number[]) =>
  Array.from({ length: count }, (_, index) => ({
    id: index + 1,
    name: `Item ${index + 1}`,
    price: index / 4,
    default: defaults.includes(index + 1),
  }));

/**
 * Each option gets its index as id and name, so errors start with "0" or "1". Prices are on, which
 * moves options of type `base_selection` to the front.
 */
function createChoices(options: Partial<ConfigOption>[], more: Partial<StoreProduct> = {}) {
  const product_config = {
    config_type: 'custom',
    has_pricing: true,
    options: options.map((option, index) => ({ id: index, name: `${index}`, mandatory: false, ...option })),
  };
  const choices = new OptionChoices({ base_price: 6, ...more, product_config } as StoreProduct, lang);
  // Looks options up by id, because their position in `choices.options` can differ from the one in
  // the argument.
  const getOption = (id: number) => choices.options.find((option) => option.id === id) as ConfigOption;
  return {
    choices,
    getOption,
    item: (id: number, itemId: number) => getOption(id).items?.find((one) => one.id === itemId) as never,
  };
}

test('`total` adds the prices of the chosen options to the sale price', () => {
  const { choices, getOption, item } = createChoices(
    [
      { type: 'multiple_selection', items: items(6) },
      { type: 'text', price: 2 },
      { type: 'base_selection', items: items(7) },
    ],
    { sale_price: 5 },
  );
  // Nothing is chosen yet, so the total is the sale price of 5, not the base price of 6.
  expect([choices.total, choices.options[0]?.type]).toEqual([5, 'base_selection']);
  choices.choose(getOption(2), item(2, 7));
  choices.toggle(getOption(0), item(0, 2));
  choices.toggle(getOption(0), item(0, 1));
  choices.setText(getOption(1), 'Hi');
  // 5 + 1.5 for item 7 + 0.25 for item 2 + 0 for item 1 + 2 for the text = 8.75.
  expect(choices.total).toBe(8.75);
  // Entries come in display order, with the base first. Item 1 precedes item 2 although it was
  // toggled later, because `toggle` sorts by id.
  expect(choices.configuration).toEqual([
    { id: 2, option_name: '2', base: { id: 7, name: 'Item 7', price: 1.5 } },
    { id: 0, option_name: '0', items: [expect.objectContaining({ id: 1 }), expect.objectContaining({ id: 2 })] },
    { id: 1, option_name: '1', text: 'Hi', price: 2 },
  ]);
  // A text of spaces only is ignored.
  choices.setText(getOption(1), ' ');
  // Without the text, its price of 2 is gone as well: 8.75 - 2 = 6.75.
  expect([choices.total, choices.configuration.length]).toEqual([6.75, 2]);
});

const mandatory = { mandatory: true };

// Defaults are chosen in the constructor, so they can satisfy a mandatory option before any click.
// They are not cut to the maximum: two defaults with a maximum of 1 are both selected and reported
// as an error.
test.each<[validity: true | string, string, Partial<ConfigOption>]>([
  [true, 'an optional option', { type: 'single_selection', items: items(2) }],
  ['0 (Required)', 'a mandatory option', { ...mandatory, type: 'single_selection', items: items(2) }],
  [true, 'a mandatory option with a default', { ...mandatory, type: 'base_selection', items: items(2, 2) }],
  [true, 'multiple defaults', { ...mandatory, type: 'multiple_selection', items: items(3, 1, 2) }],
  [
    '0 (Exceeded maximum: ${limit})',
    'more defaults than allowed',
    { type: 'multiple_selection', maximum_selection: 1, items: items(3, 1, 2) },
  ],
  ['0 (Required)', 'a mandatory text', { ...mandatory, type: 'text' }],
  ['0 (Required)', 'a mandatory file', { ...mandatory, type: 'file' }],
])('the initial `validity` is "%s" for %s', (validity, _, option) => {
  expect(createChoices([option]).choices.validity).toBe(validity);
});

// Three items are shown at first. With 4 items, 4 <= 3 + 1 holds and all are shown; with 5, only
// three are. `showMore` raises the limit to 23, which covers all 5.
test('`getVisibleItems` limits long lists, but never hides a single item', () => {
  const single = (count: number) => ({ type: 'single_selection', items: items(count) }) as const;
  const { choices, getOption } = createChoices([single(4), single(5)]);
  const getVisibleCounts = () => [getOption(0), getOption(1)].map((option) => choices.getVisibleItems(option).length);
  expect(getVisibleCounts()).toEqual([4, 3]);
  choices.showMore(getOption(1));
  expect(getVisibleCounts()).toEqual([4, 5]);
});

test('assigns an upload to its option, and is invalid while the upload is pending', () => {
  const { choices, getOption } = createChoices([
    { type: 'file', price: 1 },
    { type: 'file', price: 2 },
  ]);
  choices.setUpload(getOption(1), { isSending: true });
  // Option 0 is empty too, but optional, so only the pending upload is reported.
  expect(choices.validity).toBe('1 (Uploading)');
  choices.setUpload(getOption(1), {
    success: true,
    src: '',
    type: 'image/png',
    url: '/cat.png',
    name: 'cat',
    id: 9,
  });
  // Only the option with the finished upload adds its price: 6 + 2 = 8. `src` and `type` stay out
  // of the configuration, as the cart entry takes just the id, name and URL of the file.
  expect([choices.configuration, choices.total, choices.validity]).toEqual([
    [{ id: 1, option_name: '1', price: 2, file: { id: 9, name: 'cat', url: '/cat.png' } }],
    8,
    true,
  ]);
});

/** Renders content for a product of the sandbox. */
async function showProduct(id: number, renderContent: (product: StoreProduct) => ReactNode) {
  // Returns the services of the shop it opens, so that a test can inspect the same cart that the
  // rendered content changes.
  const { services } = openShop('/nowhere', { shopper: { intent: 'pickup', storeId: 312 } });
  await services.auth.ready();
  const product = await services.productsService.getProduct(id);
  const page = render(<ServicesContext value={services}>{renderContent(product)}</ServicesContext>);
  // Unmounts even if the test fails, so its content can't be found by the queries of the next
  // test.
  onTestFinished(page.unmount);
  return services;
}

test('enables the cart button once all mandatory options are chosen', async () => {
  const { cartService, get } = await showProduct(421, (cake) => <ConfigurableProduct product={cake} />);
  const click = (role: string, name: RegExp) => userEvent.click(screen.getByRole(role, { name }));
  const add = () => screen.getByRole('button', { name: /add to cart/i });
  expect(add()).toHaveProperty('disabled', true);
  // While an option is missing, its problem is a button that moves the focus into the group of
  // that option. This alone doesn't count as unsaved work; the first choice does.
  await click('button', /Flavor \(Required\)/);
  expect(screen.getByRole('group', { name: /^Flavor/ }).contains(document.activeElement)).toBe(true);
  expect(get(UnsavedWork).hasUnsavedWork()).toBe(false);
  await click('radio', /Chocolate/);
  expect(get(UnsavedWork).hasUnsavedWork()).toBe(true);
  // A second click deselects an optional choice.
  await click('radio', /Raspberry/);
  await click('radio', /Raspberry/);
  for (const name of [/Roses/, /Sprinkles/, /Candles/]) await click('checkbox', name);
  // With three decorations chosen, a further one can't be selected.
  expect(screen.getByRole('checkbox', { name: /Gold Leaf/ })).toHaveProperty('disabled', true);
  await userEvent.click(add());
  const [line] = cartService.getItems();
  // `Size` is in the line although the test never clicks it, because defaults are chosen when
  // `OptionChoices` is created. Raspberry was deselected again, so its option has no entry.
  expect(line?.product_config?.options.map((option) => option.option_name)).toEqual(['Size', 'Flavor', 'Decorations']);
});

test('screen readers announce that a text reaches its limit', async () => {
  await showProduct(421, (cake) => <ConfigurableProduct product={cake} />);
  await userEvent.type(screen.getByRole('textbox', { name: 'Message' }), 'Happy birthday Grandmother Josephine');
  // The counter must be inside an element with the role `status`, since screen readers announce
  // changes of such live regions without moving the focus.
  expect(screen.getByText('0 characters left').closest('[role="status"]')).toBeTruthy();
});

test('a product opened from the cart shows the options of its line, and replaces them', async () => {
  const { services } = openShop('/nowhere', { shopper: { intent: 'pickup', storeId: 312 } });
  const { cartService } = services;
  await services.auth.ready();
  const cake = await services.productsService.getProduct(421);
  // Builds a complete configuration, defaults included, so that it can be compared with what the
  // page saves.
  const choose = (flavor: string) => {
    const choices = new OptionChoices(cake, services.lang);
    const option = choices.options.find(({ name }) => name === 'Flavor') as ConfigOption;
    choices.choose(option, option.items?.find(({ name }) => name === flavor) as ConfigChoice);
    return choices.configuration;
  };
  await cartService.addItem(cake, 2, choose('Marble'));
  const [line] = cartService.getItems() as [CartItem];
  cartService.currentListStore?.updateItemComment(line, 'For Ada');
  services.sideCartService.openSideCart();
  await clickButton(/^Celebration Cake/);
  expect(await screen.findByRole('radio', { name: /^Marble/ })).toHaveProperty('checked', true);
  await userEvent.click(screen.getByRole('radio', { name: /^Vanilla/ }));
  await userEvent.click(screen.getByRole('button', { name: 'Save' }));
  // Reads the lines from the cart API rather than from the page, to see what was stored.
  // `isConfigEqual` allows for the different form in which the server returns options.
  const getLines = async () =>
    (await services.cartApi.get(true)).items.map(({ comment, product_config, quantity }) => [
      quantity,
      comment,
      isConfigEqual(product_config?.options, choose('Vanilla')),
    ]);
  // Still one line: saving replaces the options in place and keeps the quantity and the comment.
  await expect.poll(getLines).toEqual([[2, 'For Ada', true]]);
  // After saving, the focus is back on an element that starts with the product's name.
  await expect.poll(() => document.activeElement?.textContent).toMatch(/^Celebration Cake/);

  await cartService.addItem(cake, 1, choose('Lemon'));
  const other = cartService.getItem(cake, choose('Lemon')) as CartItem;
  cartService.currentListStore?.updateItemComment(other, 'For Bob');
  await cartService.changeOptions(other, choose('Vanilla'));
  // Changing Lemon to Vanilla gives both lines the same options, so they merge: 2 + 1 = 3, with
  // the comments joined.
  await expect.poll(getLines).toEqual([[3, 'For Ada, For Bob', true]]);
});

test('the popover of preparation styles closes after the pointer has left it, and can be opened again', async () => {
  await showProduct(301, (ham) => {
    const shaved = ham.product_config?.options[0]?.items?.[0];
    // The line needs its options in cart format, as they would be after adding the first style to
    // the cart.
    const line = { id: 1, quantity: 2, product_config: { options: formatConfigForCart(ham, shaved) } } as CartItem;
    return <ConfigurableProductDropdown product={ham} existingConfig={[line]} aggregateQuantity={2} />;
  });
  const user = userEvent.setup();
  const button = screen.getByRole('button', { name: '2 lb Added Smokehollow Honey Ham' });
  await user.click(button);
  await user.hover(await screen.findByText('Shaved'));
  await user.hover(document.body);
  // Requires the text to be present when the wait starts, so the popover must have been found open
  // before the pointer leaves.
  await waitForElementToBeRemoved(() => screen.queryByText('Shaved'));
  await user.click(button);
  await screen.findByText('Add Another');
  // Reopened, the popover offers the line in the cart and "Add Another", not the list of other
  // styles.
  expect(screen.queryByText('Thick')).toBeNull();
});

test('accessible names include the preparation style, on the product page and in the cart', async () => {
  const { cartService } = await showProduct(303, (beef) => <ConfigurableProduct product={beef} />);
  // Choosing a weight puts the product into the cart; no style is picked by hand.
  await userEvent.selectOptions(
    await screen.findByRole('combobox', { name: 'Update weight Smokehollow Roast Beef per lb, Thick' }),
    '0.5',
  );
  const [line] = cartService.getItems();
  // The label joins the product's own label and the values of its options with commas, which here
  // gives the same ending as in the name of the combobox.
  expect(line && getItemLabel(line)).toBe('Smokehollow Roast Beef per lb, Thick');
});
