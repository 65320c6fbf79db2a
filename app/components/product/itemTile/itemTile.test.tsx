/*
 * Renders `ProductCell` with real services from the test setup and checks the tile as a shopper
 * meets it, by roles, names and texts. `showTile` prepares the services, the product and the page,
 * and each test varies the product through `changes`. The effects are then read from the cart and
 * offer services, not just from the page.
 */
import { render, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { StoreProduct } from '../../../shared/records/product';
import { ServicesContext } from '../../../shell/services';
import { startServices } from '../../../testing';
import { ProductCell } from '../cell/ProductCell';

/** Renders a product of the sandbox as a tile, with an empty cart. */
async function showTile(id: number, changes: Partial<StoreProduct> = {}) {
  const config = { react: { enableNewItemTile: true }, enableOutOfStockUIBehaviour: true };
  const { services } = startServices('/404', { profile: { config }, shopper: { intent: 'pickup', signedIn: true } });
  const { cartService, productsService } = services;
  // The cart has to be loaded before rendering, as the tests compare quantities with an empty
  // cart.
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  const product = { ...(await productsService.getProduct(id)), ...changes };
  const { container } = render(
    <ServicesContext value={services}>
      <ProductCell product={product} />
    </ServicesContext>,
  );
  const link = await screen.findByRole('link');
  // `inCart` is a function, so that each call reads the quantity at that moment and not the one at
  // rendering.
  return { container, link, product, services, inCart: () => cartService.getItem(product)?.quantity ?? 0 };
}

const click = (name: RegExp) => userEvent.click(screen.getByRole('button', { name }));
/**
 * One more than a tile shows, so "local" is the tag left out.
 */
const tags = ['usa_snap_eligible', 'vegan', 'keto', 'local'];

// Each row has a title, the changes to the product, and the expected texts in document order.
test.each<[string, Partial<StoreProduct>, string[]]>([
  ['a product on sale', { sale_price: 2.5 }, ['Current price: 2.5', 'Original price: 3', 'Bananas', 'each']],
  ['a product with four tags', { tags }, ['3', 'Bananas', 'each', 'EBT Eligible', 'Vegan', 'Keto']],
  ['a sponsored product', { sponsored: true, tags }, ['3', 'Bananas', 'each', 'Sponsored', 'EBT Eligible', 'Vegan']],
  ['a price for two items', { sale_price: 5, sale_quantity: 2 }, ['Current price: 2 for 5', 'Original price: 3']],
  [
    'a loyalty price',
    { promo_tag: 'Save $1', loyalty_price: 2, offer_title: 'Two for one' },
    ['3', 'Bananas', 'each', 'Save $1 with Halcyon Card', 'Two for one'],
  ],
  [
    'a product without optional fields',
    { images: undefined, tags: undefined, size_string: undefined },
    ['3', 'Bananas'],
  ],
])('a tile for %s shows its prices and labels', async (_, changes, expected) => {
  // The defaults come before the spread, so a row can replace the price or the empty tags.
  const { link } = await showTile(112, { base_price: 3, tags: [], ...changes });
  // Selects the price spans and the blocks after the price set. `textContent` includes the
  // visually hidden words, such as "Current price:".
  const elements = [...link.querySelectorAll('span[class*=price], .item-price-set ~ div')];
  // Compares only as many texts as the row lists, so a row about prices can leave out what follows
  // them.
  expect(elements.map(({ textContent }) => textContent).slice(0, expected.length)).toEqual(expected);
  expect(link.getAttribute('href')).toBe('/product/112/bananas');
});

test('adds items up to the limit, and removes them again', async () => {
  const { container, inCart } = await showTile(112, { ext_data: { max_in_cart: 2 } });
  await click(/^Add to cart Bananas/);
  // The click that opens the controls has added the first item.
  expect(inCart()).toBe(1);
  const more = screen.getByRole('button', { name: 'Add item Bananas each' });
  // The focus has moved from the button to the plus control.
  expect(document.activeElement).toBe(more);
  await userEvent.click(more);
  screen.getByText('Limit of 2 per order');
  // The limit is reached, so this click has to leave the quantity at 2.
  await userEvent.click(more);
  expect(inCart()).toBe(2);
  // Goes from 2 to 1 to 0. The third click finds nothing to remove and must not take the quantity
  // below 0.
  await click(/^Remove item/);
  await click(/^Remove item/);
  await click(/^Remove item/);
  expect(inCart()).toBe(0);
  await userEvent.keyboard('{Escape}');
  expect(container.querySelector('.add-item-panel')).toBeNull();
});

test('changes a weight by the increment of the product', async () => {
  const { inCart, product } = await showTile(127);
  // Read from the product, so the test doesn't depend on particular weights.
  const { increment, min } = product.ordering_parameters;
  await click(/^Add to cart/);
  await click(/^Add item/);
  expect(inCart()).toBe(min + increment);
  await click(/^Remove item/);
  expect(inCart()).toBe(min);
  // There is no weight below the minimum, so this step removes the product.
  await click(/^Remove item/);
  expect(inCart()).toBe(0);
  await userEvent.click(document.body);
  screen.getByRole('button', { name: /^Add to cart/ });
});

test('shows no cart button for a product that is out of stock', async () => {
  const { container } = await showTile(112, { availability: { stock_level: 3 } });
  within(container).getByText('Out of Stock');
  // `queryByRole` returns null where `getByRole` would throw, so it can prove an absence.
  expect(within(container).queryByRole('button')).toBeNull();
});

test('opens the product dialog for a product with options', async () => {
  const { inCart, services } = await showTile(112, {
    product_config: {
      config_type: 'custom',
      options: [{ id: 1, name: 'Size', type: 'single_selection', mandatory: true }],
    },
  });
  // Replaces the method, so no dialog opens and only the call is recorded.
  const open = vi.spyOn(services.productDetailsModal, 'open').mockReturnValue(undefined as never);
  await click(/^Customize Bananas/);
  expect(open.mock.calls[0]?.[0]).toBe(112);
  expect(inCart()).toBe(0);
});

test('clips the coupon of a product', async () => {
  // The name contains markup to check that the label is made from its plain text.
  const { services } = await showTile(112, { offers: [{ id: 601, offer_type: 'coupon', name: 'Save <b>$1</b>' }] });
  await click(/^Clip coupon for Save \$1/);
  // Waits for the button, because the offer is fetched before it is clipped.
  const applied = await screen.findByRole('button', { name: 'Coupon applied' });
  expect(applied.getAttribute('aria-disabled')).toBe('true');
  // The record passed in says it isn't clipped, so a true result has to come from the service's
  // own state.
  expect(services.offersService.isClipped({ id: 601, clipped: false })).toBe(true);
});
