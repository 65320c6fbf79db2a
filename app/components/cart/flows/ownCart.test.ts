/*
 * Checks that `OwnCart` keeps the shopper's own context when this page still knows that of another
 * device's edit.
 */
import { waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { openServices } from '../../../testing';
import { OwnCart } from './ownCart';

test("the own cart keeps its way of shopping while that of another device's order is still known", async () => {
  const { services } = openServices('/404', {
    shopper: { signedIn: 'emma', intent: 'pickup', cart: [{ id: 101, quantity: 3 }] },
  });
  const { auth, cartService, get, userApi } = services;
  await waitFor(() => expect(cartService.cart?.items).toHaveLength(1));
  await userApi.user.updateContext({ intent: 'delivery', isTemporaryModify: 'main.checkout' });
  await auth.fetch();
  // `auth` isn't fetched again, so the page may still have `delivery` with the mark of the edit.
  // `look` then has to keep the `pickup` seen before.
  await userApi.user.updateContext({ intent: 'pickup', isTemporaryModify: null });
  await cartService.fetch(true);
  expect(get(OwnCart).seen?.context.intent).toBe('pickup');
});
