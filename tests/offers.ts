/*
 * Follows coupons, offers and promo codes from the shop to the cart total. The journeys put a
 * known quantity into the cart, apply a discount and read the new amount from the label of the
 * checkout button. Others cover the detours on the way: a missing loyalty card, the product list
 * of an offer and the reminder about unclipped coupons. Requests that matter are awaited from
 * before the click that sends them.
 */
import assert from 'node:assert/strict';
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const EMMA = { signedIn: true, intent: 'pickup' } as const;
const CEREAL = 'Save $1 on any cereal';

journey('clipping a coupon in the cart reduces the total', async ({ page, open }) => {
  // Five packs cost $15.00, so one costs $3.00. The coupon takes off $1.00 once, not per pack,
  // which leaves $14.00.
  await open('/shop/categories/10102', { ...EMMA, cart: [{ id: 801, quantity: 5 }] });
  await page.getByLabel(/^Open cart/).click();
  const cart = page.getByRole('dialog', { name: 'Cart' });
  await cart.getByRole('button', { name: 'Go to Checkout ($15.00)' }).waitFor();
  // Deliberately not awaited here: the wait has to begin before the click, or a fast request would
  // be missed.
  const sent = page.waitForRequest((request) => request.method() === 'PUT' && request.url().endsWith('/offers/601'));
  await cart.getByRole('button', { name: `Clip coupon for ${CEREAL}` }).click();
  assert.deepEqual((await sent).postDataJSON(), { clipped: true });
  await cart.getByRole('button', { name: 'Go to Checkout ($14.00)' }).waitFor();
  const clipped = cart.getByRole('button', { name: `Clipped coupon for ${CEREAL}` });
  // The button stays in place after clipping and is marked as disabled through ARIA.
  assert.equal(await clipped.getAttribute('aria-disabled'), 'true');
});

journey(
  'clipping without a loyalty card leads to the page that adds one',
  async ({ page, open, getPath }) => {
    await open('/shop/coupons', { signedIn: 'noah', intent: 'pickup' });
    const clip = page.getByRole('button', { name: `Clip coupon for ${CEREAL}` });
    await clip.click();
    await page.getByText('Please add your loyalty card to proceed.').waitFor();
    await page.getByRole('button', { name: 'Close', exact: true }).click();
    // The first message was closed without adding a card, so a second click has to bring it up
    // again.
    await clip.click();
    await page.getByRole('button', { name: 'Add Loyalty Card' }).click();
    await page.waitForURL(/account/);
    await expectEventually(getPath, '/account/loyalty');
    // The detour must not cost the shopper the coupon page: one step back shows it again.
    await page.goBack();
    await clip.waitFor();
  },
  { profile: { config: { loyalty: { disableAddCard: false } } } },
);

journey('an offer in the cart links to the list of all its products', async ({ page, open, isPhone }) => {
  await open('/shop/categories/10102', { ...EMMA, cart: [{ id: 922, quantity: 1 }] });
  await page.getByLabel(/^Open cart/).click();
  await page.getByRole('button', { name: /^Fill the shelves/ }).click();
  const offer = page.getByRole('dialog', { name: 'Offer Details' });
  await offer.getByText('Spend $21.01 more to qualify for this offer').waitFor();
  // Index 4 means that at least five groups have loaded in the dialog.
  await offer.getByRole('group').nth(4).waitFor();
  await offer.getByRole('link', { name: /^See More/ }).click();
  const pages = page.getByRole('main').getByRole('navigation', { name: 'Page', exact: true });
  // Pages hold 60 products, so the third starts at offset (3 − 1) × 60 = 120.
  const third = page.waitForRequest(/condition_products.*offset=120/);
  // On phones the test uses “Last”, which has to request the same offset, so the third page is
  // also the final one.
  await pages.getByRole('button', { name: isPhone ? 'Last' : '3', exact: true }).click();
  assert.equal(new URL((await third).url()).searchParams.get('limit'), '60');
  await page.getByRole('group', { name: 'Product' }).nth(11).waitFor();
});

journey('an invalid promo code shows an error, and a valid one reduces the total', async ({ page, open, getPath }) => {
  // Eight packs at $3.00 make $24.00. The valid code takes off $5.00, which gives the $19.00
  // expected at the end.
  await open('/account/loyalty?enterPromoCode=true', { ...EMMA, cart: [{ id: 801, quantity: 8 }] });
  const dialog = page.getByRole('dialog', { name: 'Promo Code' });
  const enter = async (code: string) => {
    await dialog.getByLabel('Enter your promo code').fill(code);
    await page.keyboard.press('Enter');
  };
  // The dialog stays open after a rejected code, so the next one goes into the same field.
  await enter('NOTHING');
  await dialog.getByText('This promo code is not valid.').waitFor();
  await enter('WELCOME5');
  const offer = page.getByRole('dialog', { name: 'Offer Details' });
  await offer.getByText('Offer Completed').waitFor();
  await page.keyboard.press('Escape');
  await page.getByText('The promo code was added to your cart.').waitFor();
  // The query parameter that opened the dialog must not lead the shopper to another page.
  await expectEventually(getPath, '/account/loyalty');
  await open('/shop/categories/10102');
  await page.getByLabel(/^Open cart/).click();
  await page.getByRole('button', { name: 'Go to Checkout ($19.00)' }).waitFor();
});

journey(
  'the checkout asks about coupons that apply but are not clipped',
  async ({ page, open }) => {
    await open('/checkout/v2/cart', { ...EMMA, cart: [{ id: 801, quantity: 5 }] });
    const checkout = page.getByRole('button', { name: /^Checkout/ }).first();
    const dialog = page.getByRole('dialog', { name: 'Unclipped Coupons' });
    await checkout.click();
    await dialog.getByRole('button', { name: 'Clip' }).click();
    // Clipping closes the dialog without going on to the checkout. The page scrolls to the offers
    // instead, and the shopper has to press the button again.
    await dialog.waitFor({ state: 'detached' });
    await page.waitForFunction(() => {
      // A missing element gets a top of -1, which fails the check below and keeps it polling.
      const { top = -1 } = document.getElementById('cart-offers')?.getBoundingClientRect() ?? {};
      return top >= 0 && top < window.innerHeight;
    });
    await checkout.click();
    await dialog.getByRole('button', { name: 'Continue' }).click();
    // The path is checked because the dialog alone does not prove that the shopper has left the
    // cart.
    await page.waitForURL((url) => !url.pathname.endsWith('/cart'));
    await page.goBack();
    await checkout.waitFor();
  },
  { profile: 'inAppCheckout' },
);
