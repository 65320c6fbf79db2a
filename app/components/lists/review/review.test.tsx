/*
 * Runs the in-store list inside a shop opened by `openShop` and checks it through the rendered
 * page, the router and the cart services. The tests cover the redirects in other shopping modes,
 * the switch to online ordering, custom items with sorting and checking on a phone, and confirmed
 * removal on desktop. Where a test prepares the cart, the order of steps matters, because the page
 * reacts to the state it finds.
 */
import { act, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { openShop } from '../../../testing';

/**
 * `as const` keeps 'instore' a literal type, which the later spread with another intent relies on
 * too.
 */
const shopper = { intent: 'instore', storeId: 312 } as const;
/**
 * Finds a row by its product button and climbs to the `li`, so that `within` can tell apart
 * controls that repeat in other rows.
 */
const lineOf = (name: string | RegExp) => screen.getByRole('button', { name }).closest('li') as HTMLElement;

// Columns are a label for the test name, the starting address, `oneCart.enabled` and the expected
// state. The second case has the flag off but still ends at home, because it leaves a checkout
// page.
test.each([
  ['the shop', '/shop', true, 'main.home'],
  ['a checkout page', '/checkout/cart', false, 'main.home'],
  ['the shop, without the hosted checkout', '/shop', false, 'main.checkout.cart'],
])(
  'the page of the in-store list redirects from %s to the cart in online shopping modes',
  async (_, from, enabled, to) => {
    const profile = { config: { oneCart: { enabled } } };
    const { services } = openShop(from, { shopper: { ...shopper, intent: 'pickup' }, profile });
    const { router } = services;
    // The first navigation has to finish, since the redirect depends on the name of the state
    // being left.
    await waitFor(() => expect(router.globals.current.name).toBeTruthy());
    await act(async () => void (await router.stateService.go('main.inStoreList.review')));
    expect(router.globals.current.name).toBe(to);
  },
);

test('switching from the in-store list to online ordering opens the cart', async () => {
  const { services } = openShop('/list/review', { shopper, profile: 'inStoreList' });
  const { auth, cartStoreService, rootScope, router } = services;
  await screen.findByText('There are no products in your list.');
  const product = await services.productsService.getProduct(101);
  // The cart must hold something before the switch: the side cart opens only if items are counted
  // after the move to the home page.
  cartStoreService.updateItemQuantity(product, 2);
  await cartStoreService.updateShoppingList();
  await act(() => auth.setIntent('pickup'));
  await waitFor(() => expect(router.globals.current.name).toBe('main.home'));
  await waitFor(() => expect(rootScope.isSideCartOpen).toBe(true));
});

test('the in-store list accepts a free-text item first and can be sorted by aisle', async () => {
  const user = userEvent.setup();
  const { services } = openShop('/list/review', { shopper, profile: 'inStoreList', phone: true });
  const { cartService } = services;
  await screen.findByText('There are no products in your list.');
  await user.click(screen.getByRole('button', { name: 'Add a custom item' }));
  await user.type(screen.getByLabelText('Type in an item'), 'Candles{Enter}');
  await screen.findByRole('checkbox', { name: 'Candles' });
  expect(screen.queryByRole('button', { name: /^Add item/ })).toBeNull();

  const product = (id: number) => services.productsService.getProduct(id);
  // The products are added one after the other, each within `act`, so React has settled before the
  // next one.
  for (const id of [625, 701, 139]) await act(async () => void (await cartService.addItem(await product(id))));
  await user.click(screen.getByRole('button', { name: /cart actions/ }));
  await user.click(screen.getByRole('button', { name: /^Sort By/ }));
  await user.click(await screen.findByRole('radio', { name: 'Aisle' }));
  const heads = () => screen.getAllByRole('heading', { level: 2 }).map(({ textContent }) => textContent);
  // The first heading isn't a group and is skipped. Aisle 5 before Aisle 14 proves a numeric
  // order, as text would sort "14" ahead of "5".
  await waitFor(() => expect(heads().slice(1, 5)).toEqual(['Custom Items', 'Aisle 5', 'Aisle 14', 'Produce']));

  // Items out of stock can't be checked; checked items are read-only.
  const peaches = within(lineOf(/^Yellow Peaches/));
  expect(peaches.getByRole<HTMLInputElement>('checkbox').disabled).toBe(true);
  // A row out of stock has neither the comment field nor the quantity field, so it contains no
  // textbox at all.
  expect(peaches.queryByRole('textbox')).toBeNull();
  const pasta = within(lineOf(/^Nonna Belluzi Spaghetti/));
  await user.click(pasta.getByRole('checkbox'));
  // Checking disables the remaining fields instead of removing them.
  for (const field of pasta.getAllByRole<HTMLInputElement>('textbox')) expect(field.disabled).toBe(true);
  await waitFor(() => expect(cartService.getCheckedItemsCount()).toBe(1));
});

test('on desktop, removing the last piece asks for confirmation', async () => {
  const user = userEvent.setup();
  // Starts on another address, so that the product is in the cart before the list page is first
  // rendered.
  const { services } = openShop('/404', { shopper, profile: 'inStoreList' });
  await services.auth.ready();
  await services.cartService.addItem(await services.productsService.getProduct(101));
  await act(async () => void (await services.router.stateService.go('main.inStoreList.review')));
  const line = await waitFor(() => lineOf(/^Gala Apples/));
  // Cancel comes first: the second round can only find its button if the row survived and the
  // quantity controls came back. /^Remove/ doesn't match the row's delete button, whose label
  // starts with "Delete list item".
  for (const answer of ['Cancel', 'Remove']) {
    await user.click(within(line).getByRole('button', { name: /^Remove/ }));
    await user.click(within(line).getByRole('button', { name: answer }));
  }
  await screen.findByText('There are no products in your list.');
  screen.getByRole('heading', { level: 1, name: 'Review List' });
});
