/*
 * Checks name, visible text and target of the cart button for each shopping mode, with the cart
 * filled by a test shop.
 */
import { render, waitFor, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ServicesContext } from '../../../shell/services';
import { openShop } from '../../../testing';
import { CartButton } from './CartButton';

test.each([
  ['pickup', [], 'There are 0 items totalling $0.00 in your cart', '$0.00', '/checkout/cart'],
  ['delivery', [{ id: 101, quantity: 2 }], 'There are 2 items totalling $1.38 in your cart', '$1.38', '/checkout/cart'],
  ['instore', [], 'There are 0 items totalling $0.00 in your list', '$0.00', '/list/review'],
] as const)(
  'the cart button for %s shows count and total, and links to the cart or the list',
  async (intent, cart, name, text, href) => {
    const { services } = openShop('/faq', { shopper: { intent, cart: [...cart] } });
    // The cart must have loaded before the button renders, or the count and total could not be
    // compared at once.
    await waitFor(() => expect(services.cartService.cart).toBeTruthy());
    const { container } = render(
      <ServicesContext value={services}>
        <CartButton />
      </ServicesContext>,
    );
    // Searches only the container rendered here, so other cart buttons on the page cannot match.
    const button = within(container).getByRole('link', { name: `Open cart: ${name}` });
    // The text is just the amount, even with two items in the cart, because the count is drawn by
    // CSS.
    expect([button.textContent, button.getAttribute('href')]).toEqual([text, href]);
  },
);
