import { act, render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { Markup } from '../../../shared/markup/Markup';
import { type Services, ServicesContext } from '../../../shell/services';
import { createServices } from '../../../shell/start';
import { startServices } from '../../../testing';
import { AddToList } from './AddToList';
import { PriceAlert } from './PriceAlert';
import { ProductCell, type ProductCellProps } from './ProductCell';

const draw = (services: Services, element: React.ReactElement) =>
  render(<ServicesContext value={services}>{element}</ServicesContext>);

const product = { id: 1, title: 'Gala Apples', subtitle: 'Orchard Lane', thumbnailCaption: 'Sponsored' };
const price = { enabled: true, product: { base_price: 2 } };

test.each<[string, ProductCellProps, string]>([
  ['nothing in the cart', { product }, 'SponsoredOrchard LaneGala ApplesAdd to Cart'],
  ['some in the cart', { product, addToCart: { productCount: 3 } }, 'SponsoredOrchard LaneGala Apples3 added'],
  ['an aisle that is off', { product, aisle: { value: '4' } }, 'SponsoredGala ApplesAdd to Cart'],
  [
    'parts that are on',
    { product, aisle: { enabled: true, value: '4' }, unitSize: { enabled: true, value: '3 lb' }, price },
    'SponsoredGala Apples3 lb4$2.00 / eaAdd to Cart',
  ],
  ['a row', { product, price, variant: 'recommended' }, 'Gala ApplesOrchard Lane$2.00 / eaAdd to Cart'],
  ['an unknown look', { product, variant: 'tall' as 'default' }, ''],
  ['an unknown look on its way', { loading: true, variant: 'tall' as 'default' }, ''],
])('a cell with %s', (_, props, expected) => {
  const { container } = draw(createServices(), <ProductCell {...props} />);
  expect(container.textContent).toBe(expected);
  expect(Boolean(container.querySelector('.kit-skeleton'))).toBe(Boolean(props.loading));
  expect(Boolean(screen.queryByRole('button', { name: /^Remove item/ }))).toBe(Boolean(props.addToCart));
});

test('a price alert shows at once, is removed by its own id, and goes back when it is refused', async () => {
  const { sandbox, services } = startServices('/404', { shopper: { intent: 'pickup', signedIn: true } });
  await waitFor(() => expect(services.auth.user).toBeTruthy());
  const told = vi.fn();
  draw(services, <PriceAlert productId={112} onToggleComplete={told} />);
  const press = (name: string) => userEvent.click(screen.getByRole('button', { name }));
  const watched = async () => (await services.userApi.user.getPriceAlerts()).items.map((one) => one.store_product?.id);
  const before = await watched();

  sandbox.fail('POST /price_alerts', 500);
  await press('Add Price Alert');
  await screen.findByRole('button', { name: 'Add Price Alert' });
  expect(told).not.toHaveBeenCalled();

  await press('Add Price Alert');
  // The removal waits for the id that is still on its way.
  await press('Remove Price Alert');
  await waitFor(() => expect(told.mock.calls).toEqual([[true], [false]]));
  expect(await watched()).toEqual(before);
});

test('lists are chosen, edited and made', async () => {
  const owner = { onSelect: vi.fn(), onEdit: vi.fn(), onAdd: vi.fn() };
  draw(createServices(), <AddToList {...owner} lists={[{ id: '7', name: 'Party', selected: true }]} />);
  const field = screen.getByPlaceholderText('Enter New List Name') as HTMLInputElement;
  expect(document.activeElement).toBe(field);
  await userEvent.type(field, 'Camping{Enter}');
  expect([field.value, document.activeElement]).toEqual(['', document.body]);
  await userEvent.click(screen.getByRole('button', { name: 'Edit Party' }));
  expect(owner.onSelect).not.toHaveBeenCalled();
  await userEvent.click(screen.getByRole('button', { name: 'Party' }));
  expect([owner.onAdd, owner.onEdit, owner.onSelect].map(({ mock }) => mock.calls)).toEqual([
    [['Camping']],
    [['7']],
    [['7']],
  ]);
});

test('markup names a product, and the shop sells it', async () => {
  const { services } = startServices('/404', { shopper: { intent: 'pickup' } });
  await waitFor(() => expect(services.cartService.cart).toBeTruthy());
  const html = `<react-product-cell product='{"id": 112, "subtitle": "Today"}' variant="recommended"></react-product-cell>`;
  draw(services, <Markup html={html} />);
  await screen.findByText('Today');
  await userEvent.click(screen.getByRole('button', { name: 'Add to Cart' }));
  await screen.findByText('1 added');
  await userEvent.click(screen.getByRole('button', { name: 'Remove item Bananas' }));
  await screen.findByText('Add to Cart');
  act(() => void userEvent.click(screen.getByRole('button', { name: /^Bananas/ })));
  await waitFor(() => expect(services.router.globals.params.id).toBe('112'));
});
