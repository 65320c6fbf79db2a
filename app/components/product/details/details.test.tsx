/*
 * Tests the product details at two levels: the formatting functions with plain values, and the
 * page and dialog inside a running shop. `openShop` starts the shop at a URL and returns its
 * services, which the tests then use to change the session, open dialogs or read the cart. Tests
 * that need an unusual product start at `/404`, take a real product from the service, alter a copy
 * and render `ProductDetails` separately. Prices, names and ids must match the data that the test
 * shop serves.
 */
import { act, render, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import type { StoreProduct } from '../../../shared/records/product';
import { ServicesContext } from '../../../shell/services';
import { createServices } from '../../../shell/start';
import { openShop } from '../../../testing';
import { formatPrepTime, getExtraFields, truncateDescription } from './formatProductDetails';
import { ProductDetails } from './ProductDetails';

const { lang } = createServices();
/**
 * The cast is enough because `formatPrepTime` reads nothing but `lead_time`.
 */
const prepTime = (lead_time: number) => formatPrepTime({ product_config: { lead_time } } as StoreProduct, lang);
const shopper = { intent: 'pickup' } as const;

// The results are computed while the table is built, so each row only compares two values. For
// example, 3061 minutes are 51 hours and 1 minute, and 51 hours are 2 days and 3 hours. The
// truncation rows cover both sides of the limit, which itself counts as too long.
test.each([
  ['`formatPrepTime` omits 0 minutes', prepTime(1500), '1 Day 1 Hour'],
  ['`formatPrepTime` uses plurals', prepTime(3061), '2 Days 3 Hours 1 Minute'],
  ['`formatPrepTime` returns "" without a preparation time', prepTime(0), ''],
  ['`truncateDescription` truncates at the limit', truncateDescription('12345', 5), '12345...'],
  ['`truncateDescription` returns `undefined` below the limit', truncateDescription('1234', 5), undefined],
  ['`getExtraFields` omits `max_in_cart`', getExtraFields({ ext_data: { max_in_cart: 3, CRV: 0.1 } }), [['CRV', 0.1]]],
])('%s', (_, result, expected) => {
  expect(result).toEqual(expected);
});

test('updates the total with the chosen options, and keeps them after a change of store', async () => {
  const { services } = openShop('/product/421', { shopper });
  await screen.findByRole('heading', { name: 'Celebration Cake', level: 1 });
  // "Total" can occur more than once, so the first occurrence in the document is read, with its
  // amount.
  const total = () => screen.getAllByText('Total')[0]?.textContent;
  expect(total()).toBe('Total $24.99');
  await userEvent.click(screen.getByRole('radio', { name: /Red Velvet/ }));
  await userEvent.click(screen.getByRole('checkbox', { name: /Roses/ }));
  // The two choices together add $5.00 to the base price of $24.99.
  expect(total()).toBe('Total $29.99');
  // The page remounts with the price of the new store. The guest gets a new session.
  await services.sessionToken.setToken('ended');
  await services.auth.update({ store_id: 205, has_changed_store: true });
  // The new store changes the amount by $0.20. Had the remount dropped the choices, the total
  // would fall back to a price without the extras, so this one amount proves both the new price
  // and the kept options.
  await waitFor(() => expect(total()).toBe('Total $30.19'));
});

test('ignores a sale price of 0', async () => {
  const { services } = openShop('/404', { shopper });
  await services.auth.ready();
  const bananas = await services.productsService.getProduct(112);
  // The ribbons share a paragraph with the sale date, so the promo tag and the EBT eligibility are
  // switched off too. Any text left in it can then only come from the sale price.
  const product = { ...bananas, sale_price: 0, promo_tag: undefined, usa_snap_eligible: false };
  const { container } = render(
    <ServicesContext value={services}>
      <ProductDetails product={product} />
    </ServicesContext>,
  );
  // Catches a 0 that is rendered as text as well as a date shown for a sale that does not exist.
  expect(container.querySelector('.product-view-promotions')?.textContent).toBe('');
});

test('shows the "not found" page for an unknown product, and keeps the URL', async () => {
  openShop('/product/999999/old-name', { shopper });
  await screen.findByRole('heading', { name: 'Page not found' });
  // The error page replaces the content without a redirect, so the address that the shopper
  // entered remains.
  expect(window.location.pathname).toBe('/product/999999/old-name');
});

test('opens the tab that the URL names, and fetches related products when their tab is opened', async () => {
  openShop('/product/801/honey-rings?tab=ingredients', { shopper });
  expect((await screen.findByRole('tab', { name: 'Ingredients' })).ariaSelected).toBe('true');
  expect(document.title).toMatch('Morning Otter Honey Rings');
  await userEvent.click(screen.getByRole('tab', { name: 'May We Suggest' }));
  // The group label contains the number of related products, so finding it shows that the list has
  // arrived after the click.
  expect(await screen.findByRole('group', { name: 'Product 1 of 5' })).toBeTruthy();
});

test('in catering mode, the warnings of a product are shown even if it has no other tabs', async () => {
  const { services } = openShop('/404', { profile: 'catering', shopper });
  await services.auth.ready();
  const bananas = await services.productsService.getProduct(112);
  // Together with the light mode, which hides the related products, this empties the other tabs
  // that depend on the product. The warnings then become the first tab and open without a click.
  const others = { ingredients: '', instructions: '', nutrition: undefined };
  // Set before rendering, because the tabs are derived from it.
  services.eComLightService.inEComLightMode = true;
  render(
    <ServicesContext value={services}>
      <ProductDetails product={{ ...bananas, ...others, warnings: 'May contain stickers' }} />
    </ServicesContext>,
  );
  expect(screen.getByRole('tabpanel', { name: 'Warning' }).textContent).toBe('May contain stickers');
});

test('the product dialog shows the given message and links to the product page', async () => {
  const { services } = openShop('/shop', { shopper });
  await screen.findByRole('heading', { level: 1 });
  const message = { type: 'warn-light', content: 'Choose first' } as const;
  // The dialog is opened outside a React event, so `act` applies the resulting updates before the
  // test goes on.
  act(() => services.productDetailsModal.open(101, { message }));
  const details = within(await screen.findByRole('dialog', { name: 'Product Details' }));
  const link = await details.findByRole('link', { name: 'Gala Apples' });
  expect(details.getByText('Choose first')).toBeTruthy();
  expect(details.getByRole('heading', { name: /Gala Apples/ })).toBeTruthy();
  await userEvent.click(link);
  await screen.findByRole('heading', { name: 'Gala Apples', level: 1 });
  // Following the link must also close the dialog, which may happen after the page has appeared.
  await waitFor(() => expect(screen.queryByRole('dialog', { name: 'Product Details' })).toBeNull());
  expect(window.location.pathname).toBe('/product/101/gala-apples');
});

test('the product dialog adds the given quantity to the cart', async () => {
  const { services } = openShop('/shop', { shopper });
  await screen.findByRole('heading', { level: 1 });
  // The quantity is an option of the dialog and not chosen in the form, so the test only has to
  // pick the required variant.
  act(() => services.productDetailsModal.open(421, { quantity: 2 }));
  await userEvent.click(await screen.findByRole('radio', { name: /Vanilla/ }));
  await userEvent.click(screen.getByRole('button', { name: /^Add to Cart Celebration Cake/i }));
  // `toMatchObject` ignores further fields but compares the length of the array, so there must be
  // exactly one cart line, with quantity 2.
  expect(services.cartService.getItems()).toMatchObject([{ store_product: { id: 421 }, quantity: 2 }]);
});

// Opening a product dismisses the dialog before it, so the choices have to outlive the form that
// they were made in.
test('keeps the chosen options while another product is open, until the product is added to the cart', async () => {
  const { services } = openShop('/shop', { shopper });
  await screen.findByRole('heading', { level: 1 });
  const openProduct = (id: number) => act(() => services.productDetailsModal.open(id));
  const findVanilla = () => screen.findByRole('radio', { name: /Vanilla/ });
  openProduct(421);
  await userEvent.click(await findVanilla());
  openProduct(101);
  // Waits until the form of the cake is gone. Otherwise the next search could find the old radio
  // button, and the test would pass without a new form.
  await waitFor(() => expect(screen.queryByRole('radio', { name: /Vanilla/ })).toBeNull());
  openProduct(421);
  expect(await findVanilla()).toHaveProperty('checked', true);
  await userEvent.click(screen.getByRole('button', { name: /^Add to Cart Celebration Cake/i }));
  openProduct(421);
  // Retried with a fresh search each time, since the form from before the purchase may still be in
  // the document at first.
  await waitFor(async () => expect(await findVanilla()).toHaveProperty('checked', false));
});
