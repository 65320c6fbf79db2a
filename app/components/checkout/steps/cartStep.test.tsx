/*
 * Renders the cart step together with the dialog about cart changes, once for a phone and once for
 * a larger screen. It checks which products get a picture, then renders fewer items and expects
 * the dialog to count the removed ones and to close.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { CartItem } from '../../../shared/records/cart';
import { ServicesContext } from '../../../shell/services';
import { startServices } from '../../../testing';
import { CartCompareDialog } from './CartCompareDialog';
import { CartForm } from './CartForm';

const line = (id: number, product_type = 'product', status = 'active') =>
  ({ id, quantity: 1, store_product: { id, name: `P${id}`, product_type, status } }) as unknown as CartItem;

test.each([
  { phone: false, pictures: 10 },
  { phone: true, pictures: 5 },
])('the cart step shows $pictures images and reports added or removed items (phone: $phone)', async (shown) => {
  const { services } = startServices('/404', { profile: 'inAppCheckout', phone: shown.phone });
  const createContent = (items: CartItem[]) => (
    <ServicesContext value={services}>
      <CartForm items={items} title="Your cart" />
      <CartCompareDialog items={items} />
    </ServicesContext>
  );
  // Twelve products exceed both limits, so the list must be cut: P1 to P5 on a phone, else P1 to
  // P10. The subscription in front must not take a place.
  const products = Array.from({ length: 12 }, (_, index) => line(index + 1));
  const { container, rerender } = render(createContent([line(99, 'subscription'), ...products]));
  expect([...container.querySelectorAll('img')].map(({ alt }) => alt)).toEqual(
    products.slice(0, shown.pictures).map(({ id }) => `P${id}`),
  );

  // Drops the subscription and products 1 and 2, which makes 3 removed items: the subscription
  // counts here, although it has no picture.
  rerender(createContent(products.slice(2)));
  screen.getByText(/3 items removed from your cart/);
  fireEvent.click(screen.getByRole('button', { name: /dismiss/i }));
  expect(screen.queryByText('Cart updated')).toBeNull();
});
