/*
 * Places an order whose response the sandbox drops, then reloads and goes back. The confirmation
 * has to appear although the request is sent only once, so the shop must learn of the order in
 * some way other than sending it again.
 */
import assert from 'node:assert/strict';
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

journey(
  'an order whose response is lost is placed once and confirmed, and “Back” shows an empty cart',
  async ({ page, sandbox, open, getPath }) => {
    let sent = 0;
    page.on('request', (request) => {
      if (request.method() === 'POST' && request.url().endsWith('/orders')) sent += 1;
    });
    sandbox.loseResponse('POST /orders');
    const cart = [{ id: 112, quantity: 48 }];
    await open('/checkout/cart', { signedIn: 'emma', intent: 'pickup', storeId: 205, cart });
    await page.locator('.cart-continue').last().click();
    await page
      .locator('.time-slot')
      .getByRole('button', { name: /^Select/ })
      .last()
      .click();
    const place = page.getByRole('button', { name: 'Place Order' }).first();
    // The second click must not send another order.
    await place.dblclick();
    await page.locator('#confirmation-order-id').waitFor();
    await page.reload();
    await page.locator('#confirmation-order-id').waitFor();
    await page.goBack();
    await page.getByText('There are no products in your cart.').waitFor();
    await expectEventually(getPath, '/checkout/v2/cart');
    // Checked last, so that requests after the reload and after “Back” count too.
    assert.equal(sent, 1);
  },
  { profile: 'inAppCheckout' },
);
