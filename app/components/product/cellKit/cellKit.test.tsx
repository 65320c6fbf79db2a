/*
 * Tests the cells at three levels: the rendered text of `ProductCell` for different props, the
 * requests and states of `PriceAlert`, and a cell embedded in markup together with cart and
 * router. The last two run against a sandbox and wait for its shopper data to load before they
 * render anything.
 */
import { act, render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { Markup } from '../../../shared/markup/Markup';
import { type Services, ServicesContext } from '../../../shell/services';
import { createServices } from '../../../shell/start';
import { startServices } from '../../../testing';
import { PriceAlert } from './PriceAlert';
import { ProductCell, type ProductCellProps } from './ProductCell';

/**
 * The components read their services from this context, so they can't be rendered without it.
 */
const renderWithServices = (services: Services, element: React.ReactElement) =>
  render(<ServicesContext value={services}>{element}</ServicesContext>);

const product = { id: 1, title: 'Gala Apples', subtitle: 'Orchard Lane', thumbnailCaption: 'Sponsored' };
const price = { enabled: true, product: { base_price: 2 } };

// The expected strings are the text of the whole cell without separators, so they check the order
// of the parts as well: the tile has the subtitle before the title, the row has it after.
test.each<[string, ProductCellProps, string]>([
  ['no item in the cart', { product }, 'SponsoredOrchard LaneGala ApplesAdd to Cart'],
  ['three items in the cart', { product, addToCart: { productCount: 3 } }, 'SponsoredOrchard LaneGala Apples3 added'],
  ['a disabled section', { product, aisle: { value: '4' } }, 'SponsoredGala ApplesAdd to Cart'],
  [
    'enabled sections',
    { product, aisle: { enabled: true, value: '4' }, unitSize: { enabled: true, value: '3 lb' }, price },
    'SponsoredGala Apples3 lb4$2.00 / eaAdd to Cart',
  ],
  [
    'the recommended variant',
    { product, price, variant: 'recommended' },
    'Gala ApplesOrchard Lane$2.00 / eaAdd to Cart',
  ],
  ['an unknown variant', { product, variant: 'tall' as 'default' }, ''],
  ['an unknown variant while loading', { loading: true, variant: 'tall' as 'default' }, ''],
])('renders a cell with %s', (_, props, expected) => {
  const { container } = renderWithServices(createServices(), <ProductCell {...props} />);
  expect(container.textContent).toBe(expected);
  // Text alone can't tell a loader from an empty cell, as both give an empty string.
  expect(Boolean(container.querySelector('.kit-skeleton'))).toBe(Boolean(props.loading));
  // Holds for this table because the one case with `addToCart` has items in the cart.
  expect(Boolean(screen.queryByRole('button', { name: /^Remove item/ }))).toBe(Boolean(props.addToCart));
});

test('`PriceAlert` updates optimistically, reverts after an error, and deletes the alert that it created', async () => {
  const { sandbox, services } = startServices('/404', { shopper: { intent: 'pickup', signedIn: true } });
  await waitFor(() => expect(services.auth.user).toBeTruthy());
  // The spy still lets requests through and only records them.
  const request = vi.spyOn(services.http, 'request');
  renderWithServices(services, <PriceAlert productId={112} />);
  const click = (name: string) => userEvent.click(screen.getByRole('button', { name }));
  const getAlertProductIds = async () =>
    (await services.userApi.user.getPriceAlerts()).items.map((one) => one.store_product?.id);
  // Taken before the first click, as the baseline that the last assertion returns to.
  const before = await getAlertProductIds();

  sandbox.fail('POST /price_alerts', 500);
  await click('Add Price Alert');
  // The label changes to 'Remove Price Alert' right after the click, so finding the old one again
  // proves that the failed request was reverted.
  await screen.findByRole('button', { name: 'Add Price Alert' });

  await click('Add Price Alert');
  // The creation is still pending.
  await click('Remove Price Alert');
  // Has to come before the comparison: until the creation is through, the list still equals
  // `before`, and the check below could pass without any deletion.
  await waitFor(() => expect(request.mock.calls.map(([method]) => method)).toContain('DELETE'));
  await waitFor(async () => expect(await getAlertProductIds()).toEqual(before));
});

test('a `react-product-cell` in markup fetches the product, updates the cart and opens the product page', async () => {
  const { services } = startServices('/404', { shopper: { intent: 'pickup' } });
  await waitFor(() => expect(services.cartService.cart).toBeTruthy());
  // The subtitle is given in the markup, whereas the name 'Bananas' used below has to come from
  // the fetched product. Finding both shows that the two sources are merged.
  const html = `<react-product-cell product='{"id": 112, "subtitle": "Today"}' variant="recommended"></react-product-cell>`;
  renderWithServices(services, <Markup html={html} />);
  await screen.findByText('Today');
  await userEvent.click(screen.getByRole('button', { name: 'Add to Cart' }));
  await screen.findByText('1 added');
  await userEvent.click(screen.getByRole('button', { name: 'Remove item Bananas' }));
  await screen.findByText('Add to Cart');
  // `void` makes the callback return undefined, so `act` doesn't wait for the click; the `waitFor`
  // below does the waiting. The `^` rules out names that merely contain the title, such as 'Remove
  // item Bananas'.
  act(() => void userEvent.click(screen.getByRole('button', { name: /^Bananas/ })));
  await waitFor(() => expect(services.router.globals.params.id).toBe('112'));
});
