/*
 * Checks the cart controls through what a shopper sees and does: roles, labels, focus,
 * announcements and the resulting calls. Most tests build services with `servicesWith`, which
 * fixes configuration, device and intent, and render a control into them with `show`. Two tests
 * open a whole shop instead, because they need its server or its dialogs. Controls that share one
 * services object also share its cart, which lets a test change the quantity in one and go on in
 * another.
 */
import { cleanup, fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import type { ReactNode } from 'react';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { CartItem } from '../../../shared/records/cart';
import type { StoreProduct } from '../../../shared/records/product';
import { ServicesContext } from '../../../shell/services';
import { createServices } from '../../../shell/start';
import { openShop, putOrderInCart } from '../../../testing';
import { AddToCart } from './AddToCart';
import { AddToCartService } from './addToCartService';
import { ModifyQuantity, type ModifyQuantityProps } from './ModifyQuantity';
import { OrderWeightOptionsService } from './orderWeightOptions';
import { ProductComments } from './ProductComments';
import { ProductCommentsV2 } from './ProductCommentsV2';
import type { AddToCartProps } from './useCartButton';

/**
 * The name contains an entity and tags on purpose: the tests expect the plain "Peas & Carrots" in
 * labels and notices. `more` replaces top-level fields, so an override of `ordering_parameters`
 * has to be complete.
 */
const product = (more: object = {}) =>
  ({
    id: 7,
    name: 'Peas &amp; <b>Carrots</b>',
    order_by_weight: false,
    ordering_parameters: { min: 1, max: 10, increment: 1, display_name: 'ea' },
    ...more,
  }) as StoreProduct;
/**
 * Yields the weights 0.5, 1, 1.5 and 2 lb.
 */
const pounds = { min: 0.5, max: 2, increment: 0.5, display_name: 'lb' };
const byWeight = { order_by_weight: true, ordering_parameters: pounds };

/** Services without a rendered shop. */
async function servicesWith(
  config: object = {},
  flags: { phone?: boolean; modifyingOrder?: boolean; intent?: string } = {},
) {
  // `config` is spread last, so a test can override the default flag.
  window.__KOVRA_FRONTEND_CONFIG__ = { enableOutOfStockUIBehaviour: true, ...config } as never;
  const services = createServices();
  services.mobileService.isMobile = flags.phone === true;
  // Has to happen before a control is rendered, because `useCartButton` remembers the order edit
  // mode of its first render for click logging.
  if (flags.modifyingOrder) putOrderInCart(services);
  vi.spyOn(services.auth, 'getContext').mockReturnValue({ intent: flags.intent ?? 'pickup' } as never);
  return services;
}

/**
 * Queries are limited to this control's container, so two controls shown in the same test don't
 * find each other's buttons.
 */
function show(services: ReturnType<typeof createServices>, control: ReactNode) {
  const { container, unmount } = render(<ServicesContext value={services}>{control}</ServicesContext>);
  onTestFinished(unmount);
  return within(container);
}

// In the second row 0.2 + 0.1 gives slightly more than 0.3; without rounding it would exceed `max`
// and the last option would be missing. An increment of 0 or -1 never gets past the previous
// weight, which ends the loop after the minimum. A minimum above the maximum is still offered.
test.each([
  [{ ...pounds, increment: 0.25, max: 1 }, true, ['0 lb', '0.5 lb', '0.75 lb', '1 lb']],
  [{ ...pounds, min: 0.1, increment: 0.1, max: 0.3 }, false, ['0.1 lb', '0.2 lb', '0.3 lb']],
  [{ ...pounds, increment: 0 }, false, ['0.5 lb']],
  [{ ...pounds, increment: -1 }, false, ['0.5 lb']],
  [{ ...pounds, min: 3 }, false, ['3 lb']],
])('weight options for %o are calculated once', (ordering_parameters, includeZeroOption, labels) => {
  const query = { product: { order_by_weight: true, ordering_parameters }, includeZeroOption };
  const service = new OrderWeightOptionsService();
  expect(service.generate(query)?.map(({ label }) => label)).toEqual(labels);
  // The copied query is a different object, so the same array can only come from the key built of
  // its values.
  expect(service.generate(query)).toBe(service.generate({ ...query }));
});

test('adding a product, incrementing it up to the limit and removing it is announced and keeps the focus', async () => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent: 'pickup' } });
  // The cart has to be loaded before the first click.
  await waitFor(() => expect(services.cartService.cart).toBeTruthy());
  sandbox.delay('PUT /cart', 50);
  const added = vi.fn();
  services.rootScope.on('productAdded', added);
  const apple = await services.productsService.getProduct(101);
  // A maximum of 2 lets the test reach the limit with the second piece.
  const limited = { ...apple, ordering_parameters: { ...apple.ordering_parameters, max: 2 } };
  const button = show(services, <AddToCart product={limited} location="Home Page" />);

  await userEvent.click(button.getByRole('button', { name: 'Add to cart Gala Apples each' }));
  button.getByText('1 Added');
  button.getByText('Gala Apples each was added to your shopping cart, you have 1 in your cart');
  const more = button.getByRole('button', { name: 'Add item Gala Apples each 1 item already added.' });
  // The id joins a fixed prefix, the product id and the location in lower case with hyphens: 101
  // and "Home Page" become "101-home-page". `add` finds the plus button by that prefix to focus
  // it.
  expect(more.id).toBe('add-to-cart-button-cart-service-update-item-quantity-increment-101-home-page');
  // `add` moves the focus in a timeout, after the plus button has been rendered, so the test has
  // to wait.
  await waitFor(() => expect(document.activeElement).toBe(more));

  // The first of these clicks raises the quantity from 1 to 2. The second meets the limit and must
  // change nothing.
  await userEvent.click(more);
  await userEvent.click(more);
  button.getByText('2 Added (max)');
  expect(more.getAttribute('aria-disabled')).toBe('true');
  const fewer = button.getByRole('button', { name: 'Remove item Gala Apples each' });
  await userEvent.click(fewer);
  await userEvent.click(fewer);
  // Removing the last piece also removes the clicked button, which would leave the focus on the
  // body; `restoreFocus` moves it to the first button of the control.
  await waitFor(() => expect(document.activeElement).toBe(button.getByText('Add to Cart')));
  // Three clicks tried to add, but `increment` doesn't broadcast, so the event belongs to the
  // first one.
  expect(added).toHaveBeenCalledExactlyOnceWith(limited);
  // Asking the server earlier could return the cart from before the last change.
  await waitFor(() => expect(services.cartService.syncing).toBe(false));
  expect(await services.http.request('GET', ['cart'])).toMatchObject({ items: [] });
});

// Products of type "custom" announce through `PageStatus`. A live region inside the button would
// vanish together with the dialog.
test('adding a configured product is announced although its dialog closes', async () => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup' } });
  await screen.findByRole('heading', { name: 'Page not found' });
  services.productDetailsModal.open(421, {});
  await userEvent.click(await screen.findByRole('radio', { name: 'Vanilla' }));
  await userEvent.click(screen.getByRole('button', { name: 'Add to cart Celebration Cake each' }));
  const notice = await screen.findByText(/^Celebration Cake each was added .* you have 1 in your cart$/);
  // The notice also has to be outside any `inert` element, since assistive technology ignores
  // those.
  expect([notice.getAttribute('aria-live'), notice.closest('[inert]')]).toEqual(['polite', null]);
});

// The click asks for 1 piece, but the minimum makes it 2. `announce` reads the cart after the
// change, so it reports 2, and then 0 after one click on minus, as 1 would be below the minimum.
test('the announced quantity follows the minimum of the product', async () => {
  const services = await servicesWith();
  vi.spyOn(services.cartService, 'sync').mockResolvedValue(undefined);
  const pairs = product({ ordering_parameters: { min: 2, max: 10, increment: 1, display_name: 'ea' } });
  const button = show(services, <AddToCart product={pairs} />);
  await userEvent.click(button.getByRole('button'));
  button.getByText(/was added .* you have 2 in your cart$/);
  await userEvent.click(button.getByRole('button', { name: /^Remove item/ }));
  button.getByText(/was removed .* you have 0 remaining in your cart$/);
});

const styles = [{ id: 1, name: 'Cut', type: 'single_selection', mandatory: true, items: [{ id: 5, name: 'Thin' }] }];
/**
 * The options list must not be empty: without entries `useCartButton` treats the product as one
 * without options, whatever its `config_type` is.
 */
const withOptions = (config_type: string) => product({ product_config: { config_type, options: styles } });
const soldOut = product({ availability: { stock_level: 3 } });

// The same product can get different labels: "custom" options show "Customize" in a product cell,
// but the normal label on the product page. The sold-out product can still go on an in-store list.
// On a phone "3 Added" shrinks to "3".
test.each<[string, StoreProduct, string, Partial<AddToCartProps>?, Parameters<typeof servicesWith>[1]?]>([
  ['in-store list', product(), 'Add to List', {}, { intent: 'instore' }],
  ['order edit mode', product(), 'Add to Order', {}, { modifyingOrder: true }],
  ['out of stock', soldOut, 'Out of Stock (off)'],
  ['out of stock, in-store list', soldOut, 'Add to List', {}, { intent: 'instore' }],
  ['missing mandatory option', product(), 'Add to Cart (off)', { productOptionsValidated: false }],
  ['options in a product cell', withOptions('custom'), 'Customize', { isProductCell: true }],
  ['options on the product page', withOptions('custom'), 'Add to Cart'],
  [
    'related product, quantity of 3',
    withOptions('prep_style'),
    '3 Added',
    { isRelatedProduct: true, aggregateQuantity: 3 },
  ],
  [
    'related product, quantity of 3, on a phone',
    withOptions('prep_style'),
    '3',
    { isRelatedProduct: true, aggregateQuantity: 3 },
    { phone: true },
  ],
])('the button label matches the situation: %s', async (_, shown, label, props, flags) => {
  // `getByRole` fails on several matches, so these situations must also show exactly one button.
  const button = show(await servicesWith({}, flags), <AddToCart product={shown} {...props} />).getByRole('button');
  // A button counts as off if it is disabled natively or just by `aria-disabled`, which leaves it
  // focusable.
  const isOff = button.matches(':disabled, [aria-disabled="true"]');
  expect(`${button.textContent}${isOff ? ' (off)' : ''}`).toBe(label);
});

// Both listeners write to one array, so the test proves the order too: the cart changes before the
// broadcast. For pieces, `add` does it the other way round.
test('selecting a weight sets it in the cart; only the first selection broadcasts `productAdded`', async () => {
  const services = await servicesWith();
  const events: string[] = [];
  vi.spyOn(services.cartService, 'sync').mockImplementation(async () => void events.push('cart'));
  services.rootScope.on('productAdded', () => events.push('productAdded'));
  const button = show(services, <AddToCart product={product(byWeight)} />);
  const weights = button.getByRole('combobox', { name: 'Update weight Peas & Carrots' });
  await userEvent.selectOptions(weights, '1.5 lb');
  button.getByText('1.5 lb Added');
  button.getByText('Peas & Carrots was added to your shopping cart, you have 1.5 lb in your cart');
  await userEvent.selectOptions(weights, '2 lb');
  button.getByText('2 lb Added');
  expect(events).toEqual(['cart', 'productAdded', 'cart']);
  // Removing comes after the check of `events`, because it may sync the cart again.
  await userEvent.click(button.getByRole('button'));
  button.getByText('Add to Cart');
  button.getByText(/^Peas & Carrots was removed/);
});

const line = (quantity: number, more: object = {}): CartItem => ({
  id: 7,
  item_type: 'store_product',
  store_product: product(more),
  quantity,
  product_config: null,
});

/**
 * A limit per order, separate from the maximum of 10 in `ordering_parameters`.
 */
const limit = (max_in_cart: number) => ({ ext_data: { max_in_cart } });

// The booleans are the expected states of minus and plus. Above a reduced maximum, 11 of 10, minus
// stays on so that the shopper can get back into the range. One row passes a product with a
// quantity instead of a cart line, as `item` accepts both.
test.each<[string, ModifyQuantityProps['item'], boolean, boolean, Partial<ModifyQuantityProps>?]>([
  ['between the limits', line(5), true, true],
  ['at the limit per order', line(5, limit(5)), true, false],
  ['at the maximum quantity', line(10), true, false],
  ['above a reduced maximum', line(11), true, false],
  ['not for sale online', line(5, limit(0)), true, false],
  ['quantity of 1', line(1), true, true],
  ['quantity of 1 with `secondaryStyle`', { ...product(), quantity: 1 }, false, true, { secondaryStyle: true }],
  ['disabled', line(5), false, false, { disableInput: true }],
])('the minus and plus buttons are enabled only if possible: %s', async (_, item, fewer, more, props) => {
  const control = show(
    await servicesWith(),
    <ModifyQuantity item={item} incrementFn={vi.fn()} decrementFn={vi.fn()} onUpdate={vi.fn()} {...props} />,
  );
  const isOn = (step: string) =>
    !control.getByRole('button', { name: `${step} item Peas & Carrots` }).matches(':disabled, [aria-disabled="true"]');
  expect([isOn('Remove'), isOn('Add')]).toEqual([fewer, more]);
});

test('a typed quantity is applied on Enter, a weight on selection', async () => {
  const onUpdate = vi.fn();
  const onZeroFn = vi.fn();
  const steps = { onUpdate, onZeroFn, incrementFn: vi.fn(), decrementFn: vi.fn(), includeZero: true };
  const services = await servicesWith();
  const count = show(services, <ModifyQuantity item={line(2, limit(5))} {...steps} />);
  const field = count.getByRole('textbox', { name: /Item quantity/ });
  // The unchanged 2, the empty text, "two" and 1.5 must not cause an update. 4 is applied, and 6
  // is lowered to the limit of 5.
  for (const typed of ['2', '', 'two', '1.5', '4', '6']) {
    await userEvent.clear(field);
    await userEvent.type(field, `${typed}{Enter}`);
  }
  // The second argument is the previous quantity. It stays 2 in both calls because the test never
  // passes a changed item.
  expect(onUpdate.mock.calls).toEqual([
    [4, 2],
    [5, 2],
  ]);
  count.getByText('Limit of 5 per order');

  const weight = show(services, <ModifyQuantity item={line(1.5, byWeight)} {...steps} />);
  const weights = weight.getByRole('combobox');
  const showPicker = vi.fn();
  // The stub is set on this element, so the test doesn't depend on the DOM environment having a
  // picker.
  Object.assign(weights, { showPicker });
  // Otherwise the browser selects the next weight without opening the list.
  expect(fireEvent.keyDown(weights, { key: 'ArrowDown' })).toBe(false);
  expect(showPicker).toHaveBeenCalledOnce();
  await userEvent.selectOptions(weights, '0 lb');
  // "0 lb" exists because of `includeZero`. The handler for zero is passed on to `onUpdate` as its
  // third argument.
  expect(onUpdate).toHaveBeenLastCalledWith(0, 1.5, onZeroFn);
});

// 1.3 lb is not among the steps of 0.5. Without an option of its own, the select would display a
// different weight from the one in the cart.
test('a weight that can no longer be ordered stays the value of the select', async () => {
  const steps = { onUpdate: vi.fn(), incrementFn: vi.fn(), decrementFn: vi.fn() };
  const weight = show(await servicesWith(), <ModifyQuantity item={line(1.3, byWeight)} {...steps} />);
  weight.getByDisplayValue('1.3 lb');
});

test('a note is saved on blur, and the last characters are counted down', async () => {
  const limits = { productNoteMaxLength: 12, showNoteCharLimit: true };
  const save = vi.fn();
  const desktop = show(await servicesWith(limits), <ProductComments item={line(1)} productCommentCallback={save} />);
  await userEvent.click(desktop.getByRole('button', { name: /^Add a note/ }));
  await userEvent.keyboard('Ripe');
  // "Ripe" uses 4 of the 12 characters, which leaves 8.
  desktop.getByText('8');
  // The text is cut after 12 characters, at the "p" of "please".
  await userEvent.keyboard(' ones, please{Enter}');
  // Opening the note again and pressing Enter without a change must not save it a second time.
  await userEvent.click(desktop.getByRole('button', { name: /^Add a note/ }));
  await userEvent.keyboard('{Enter}');
  expect(save.mock.calls).toEqual([[{ ...line(1), comment: 'Ripe ones, p' }]]);

  const done = vi.fn();
  const phone = show(
    await servicesWith(limits, { phone: true }),
    <ProductComments item={line(1)} productCommentCallback={save} finishedEditingNotes={done} />,
  );
  const field = phone.getByRole('textbox', { name: 'Add a note to Peas & Carrots' });
  // Leaving the untouched field must not save anything.
  await userEvent.click(field);
  await userEvent.tab();
  await userEvent.type(field, 'A{Enter}');
  phone.getByText('11');
  expect(done).toHaveBeenCalledOnce();
  // This one call is still the desktop's. The "A" typed on the phone is pending until the page is
  // hidden, which may be the last chance to save it.
  expect(save).toHaveBeenCalledOnce();
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValueOnce('hidden');
  fireEvent(document, new Event('visibilitychange'));
  expect(save).toHaveBeenLastCalledWith({ ...line(1), comment: 'A' });
});

// The empty name stands for unmounting without a click: the typed text is saved then. After
// "Cancel" or Escape the unmount must not save the discarded text.
test.each([
  ['Save Note', [{ comment: 'Green ones' }]],
  ['Cancel', []],
  ['Escape', []],
  ['Remove Note', [{ comment: '' }]],
  ['', [{ comment: 'Green ones' }]],
])('the note editor saves the expected text if it unmounts after "%s"', async (name, saved) => {
  const save = vi.fn();
  const close = vi.fn();
  const item = { ...line(1), comment: 'Green' };
  const editor = show(
    await servicesWith(),
    <ProductCommentsV2 item={item} productCommentCallback={save} onClose={close} />,
  );
  await userEvent.type(editor.getByRole('textbox', { name: 'Item notes' }), ' ones');
  if (name === 'Escape') await userEvent.keyboard('{Escape}');
  else if (name) await userEvent.click(editor.getByRole('button', { name }));
  // Unmounts before the checks, so a second save caused by the unmount would be noticed.
  cleanup();
  expect(save.mock.calls).toEqual(saved.map((changed) => [{ ...item, ...changed }]));
  expect(close).toHaveBeenCalledTimes(name ? 1 : 0);
});

test('unmounting the note editor overwrites neither a newer note nor that of a placed order', async () => {
  const save = vi.fn();
  const services = await servicesWith();
  // Returns an element instead of rendering it, so that `rerender` can hand a new comment to the
  // mounted editor.
  const editor = (comment: string) => (
    <ServicesContext value={services}>
      <ProductCommentsV2 item={{ ...line(1), comment }} productCommentCallback={save} onClose={vi.fn()} />
    </ServicesContext>
  );
  // The note changes from outside while the editor is open and untouched. Saving its initial empty
  // text on unmount would erase "Ripe ones".
  const untouched = render(editor(''));
  untouched.rerender(editor('Ripe ones'));
  untouched.unmount();
  const typed = render(editor(''));
  await userEvent.type(typed.getByRole('textbox'), 'Green');
  // The typed text belonged to the earlier cart, so it must not end up in the order that has
  // replaced it.
  putOrderInCart(services);
  typed.unmount();
  expect(save).not.toHaveBeenCalled();
});

// An empty options list is enough here: the item has a `product_config`, unlike the plain lines of
// the other tests.
test('notes of products with options can be disabled', async () => {
  const item = { ...line(1), product_config: { options: [] } };
  const services = await servicesWith({ enableEditConfigurableItemComments: false });
  const note = show(services, <ProductComments item={item} productCommentCallback={vi.fn()} />);
  expect(note.getByRole('button', { name: /^Add a note/ })).toHaveProperty('disabled', true);
});

test('a tile button adds the first piece; its overlay closes after the last one is removed', async () => {
  const services = await servicesWith();
  vi.spyOn(services.cartService, 'sync').mockResolvedValue(undefined);
  const [open, close] = [vi.fn(), vi.fn()];
  // The tile and the overlay below are rendered separately and are connected just by the cart of
  // the shared services.
  const tile = show(services, <AddToCart product={product()} buttonType="trigger" triggerCallback={open} />);
  await userEvent.click(await tile.findByRole('button', { name: 'Add to cart Peas & Carrots' }));
  expect(tile.getByRole('button', { name: 'Add item Peas & Carrots' }).textContent).toBe('1');
  expect(open).toHaveBeenCalledOnce();

  const overlay = show(services, <AddToCart product={product()} buttonType="modify" removeCallback={close} />);
  // The quantity goes from 1 to 2, then back to 1, where the overlay stays open, and to 0, where
  // it closes.
  await userEvent.click(await overlay.findByRole('button', { name: 'Add item Peas & Carrots' }));
  await userEvent.click(overlay.getByRole('button', { name: 'Remove item Peas & Carrots' }));
  expect(close).not.toHaveBeenCalled();
  await userEvent.click(overlay.getByRole('button', { name: 'Remove item Peas & Carrots' }));
  expect(close).toHaveBeenCalledOnce();
  // Accepts both a missing line and one with quantity 0.
  expect(services.cartService.getItem(product())?.quantity).toBeFalsy();
});

test("the kit's button adds, selects weights and removes", async () => {
  const services = await servicesWith({ react: { enableAddToCart: true } });
  vi.spyOn(services.cartService, 'sync').mockResolvedValue(undefined);
  // "custom" without options doesn't count as configurable, so the click adds the product directly
  // instead of opening its details.
  const plain = { product_config: { config_type: 'custom', options: [] } };
  // The second product needs its own id, otherwise both buttons would share one cart line.
  const [peas, ham] = [product(plain), product({ ...plain, ...byWeight, id: 8 })];
  const count = show(services, <AddToCart product={peas} useReact />);
  await userEvent.click(await count.findByRole('button', { name: 'Add to Cart' }));
  await userEvent.click(count.getByRole('button', { name: 'Add item Peas & Carrots' }));
  count.getByText('2 Added');
  await userEvent.click(count.getByRole('button', { name: 'Remove item Peas & Carrots' }));
  count.getByText('1 Added');

  const weight = show(services, <AddToCart product={ham} useReact />);
  await userEvent.selectOptions(await weight.findByRole('combobox'), '1.5 lb');
  await userEvent.click(weight.getByRole('button', { name: 'Remove item Peas & Carrots' }));
  weight.getByText('Add to Cart');
});

// Calls the service without a button. The details get the id and the location, and the cart stays
// empty, because the options have to be chosen first.
test('adding a product with options opens its details', async () => {
  const services = await servicesWith();
  const open = vi.spyOn(services.productDetailsModal, 'open').mockReturnValue();
  const cake = product({ product_config: { config_type: 'custom', options: [{ id: 1, name: 'Writing' }] } });
  services.get(AddToCartService).onAdd({ product: cake, quantity: 0, location: 'Page' });
  expect(open).toHaveBeenCalledExactlyOnceWith(7, { location: 'Page' });
  expect(services.cartService.items).toHaveLength(0);
});
