/*
 * Checks that goods kept for one shopper stay hidden from the next one in the same browser, and
 * show again once the first has signed in.
 */
import { waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { fetchActions } from '../../../shell/later';
import { openServices } from '../../../testing';
import { EarlierCart } from './earlierCart';
import { OrderChange } from './orderChange';

test('a cart that an order has replaced waits for its shopper, who has to sign in again first', async () => {
  const { sandbox, services } = openServices('/404', {
    shopper: { signedIn: 'emma', cart: [{ id: 101, quantity: 3 }] },
  });
  const { auth, cartService, get, productsService, sessionToken } = services;
  // keep() copies the items that the cart holds at that moment, so the cart must have loaded
  // first.
  await waitFor(() => expect(cartService.cart?.items).toHaveLength(1));
  const earlier = get(EarlierCart);
  earlier.keep(true);
  await sessionToken.setToken(sandbox.newShopper());
  await auth.fetch();
  expect(earlier.items).toBeNull();
  await get(OrderChange).follow();
  // Spied on only now, so that the direct call above doesn't count.
  const follow = vi.spyOn(get(OrderChange), 'follow');
  await cartService.addItem(await productsService.getProduct(201));
  await cartService.sync();
  await fetchActions();
  expect(follow).not.toHaveBeenCalled();
  await sessionToken.setToken(sandbox.newShopper({ signedIn: 'emma' }));
  await auth.fetch();
  expect(earlier.items).toHaveLength(1);
});
