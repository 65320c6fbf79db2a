/*
 * Covers logins through forms with email and password, along with registration, password reset,
 * the hosted identity service and single sign-on. The profile given to each journey decides which
 * setup `serveShop` starts. Most journeys open a department as a guest, ask for the login with a
 * host message, submit the form, and then check that path, shopper and cart are as expected. Some
 * fill fields by script and others use only keys, so the order of the fields and the place of the
 * focus matter there.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { sendHostMessage, waitForCart, waitForShopper } from './harness/host';
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const DAIRY = '/shop/categories/5';
const GUEST_WITH_CART = { intent: 'pickup' as const, cart: [{ id: 101, quantity: 2 }] };

/**
 * Yields the `name` of the focused element, or null if it has none. Focus may move after a
 * response, so callers poll it with `expectEventually`.
 */
const focused = (page: Page) => page.evaluate(() => document.activeElement?.getAttribute('name'));

/** Fills fields like a password manager, without key events. */
async function fillIn(page: Page, values: Record<string, string>) {
  // Waits for the first field only; the others have to appear with it, or the lookup below finds
  // nothing and throws.
  await page.locator(`[name="${Object.keys(values)[0]}"]`).waitFor();
  await page.evaluate((fields) => {
    for (const [name, value] of Object.entries(fields)) {
      const field = document.getElementsByName(name)[0] as HTMLInputElement;
      field.value = value;
      // Setting `value` by script fires no event. This one has to bubble to reach listeners
      // further up the document.
      field.dispatchEvent(new Event('input', { bubbles: true }));
    }
  }, values);
}

/**
 * Starts at whatever has the focus and presses Tab after each text. An empty text types nothing
 * and so skips one stop.
 */
async function typeInto(page: Page, fields: string[]) {
  for (const text of fields) {
    await page.keyboard.type(text);
    await page.keyboard.press('Tab');
  }
}

async function openLoginDialog(page: Page, targetScreen: 'login' | 'register') {
  // Ties the helper to the dairy department: on another page this wait would time out.
  await page.getByRole('heading', { name: 'Dairy & Eggs' }).first().waitFor();
  await sendHostMessage(page, 'kovra-open-login-register-modal', { targetScreen });
  await page.getByRole('checkbox', { name: "I'm not a robot" }).waitFor();
}

journey(
  'a login with a password manager keeps page and cart',
  async ({ page, open, getPath }) => {
    await open(DAIRY, GUEST_WITH_CART);
    await openLoginDialog(page, 'login');
    await fillIn(page, { username: 'emma@example.com', password: 'wrong' });
    await page.getByRole('checkbox', { name: "I'm not a robot" }).check();
    await page.getByRole('button', { name: 'Sign In', exact: true }).click();
    await page.getByText('Your email or password is incorrect.').waitFor();
    // A rejected login puts the focus back on the first field.
    await expectEventually(() => focused(page), 'username');

    // Fills in only the password, so the next attempt succeeds only if the form has kept the
    // email.
    await fillIn(page, { password: 'groceries1' });
    // `check` leaves a ticked box alone, so this works whether or not the rejection cleared it.
    await page.getByRole('checkbox', { name: "I'm not a robot" }).check();
    await page.getByLabel('Password').press('Enter');
    await page.getByRole('dialog').waitFor({ state: 'detached' });
    await waitForShopper(page, 'Emma');
    await expectEventually(getPath, DAIRY);
    await waitForCart(page, { count: 2, total: 1.38 });
  },
  { profile: 'ownLogin' },
);

journey(
  'a guest can register by keyboard, and a rejected registration keeps the input',
  async ({ page, isPhone, open, getPath }) => {
    await open(DAIRY, GUEST_WITH_CART);
    await openLoginDialog(page, 'register');
    // On a desktop the form has to focus this field by itself; on a phone the journey does it.
    if (isPhone) await page.getByLabel('First name').focus();
    await expectEventually(() => focused(page), 'first_name');
    // The password has letters but no digit, which brings up the message awaited next. The last
    // Tab has already left the field.
    await typeInto(page, ['Ada', 'Moreno', 'emma@example.com', 'groceries']);
    await page.getByText('Password must contain at least 1 letter and 1 number', { exact: true }).waitFor();
    await page.keyboard.press('Shift+Tab');
    // Tabbing back into a field selects its text, and typing would replace it. End drops the
    // selection, so the 1 is appended and gives “groceries1”.
    await page.keyboard.press('End');
    // The 1 completes the password, the three empty texts skip three stops, and the number goes
    // into the fourth. The final Tab leads to the address field.
    await typeInto(page, ['1', '', '', '', '9195550199']);
    // In one input event: the response to a later character would reset the selection.
    await page.keyboard.insertText('100 westw');
    await page
      .getByText(/^100 Westwood Drive/)
      .first()
      .waitFor();
    // Picks the first suggestion by keyboard. The city is never typed, so its value below has to
    // come from that choice.
    await page.keyboard.press('ArrowDown');
    await page.keyboard.press('Enter');
    await expectEventually(() => page.getByLabel('City').inputValue(), 'Chapel Hill');
    await page.getByRole('checkbox', { name: "I'm not a robot" }).press('Space');
    await page.getByRole('button', { name: 'Create New Account' }).press('Enter');
    // The first attempt stops at the terms that aren't accepted yet and focuses their checkbox, so
    // Space can tick it without looking for it.
    await expectEventually(() => focused(page), 'accept_terms');
    await page.keyboard.press('Space');
    await page.getByRole('button', { name: 'Create New Account' }).press('Enter');
    await page.getByText('This email is already registered.').waitFor();
    await expectEventually(() => focused(page), 'email');

    // Selects the rejected address so that typing replaces it. The other fields aren't filled
    // again and have to keep their input.
    await page.keyboard.press('ControlOrMeta+A');
    await page.keyboard.type('ada@example.com');
    // Unlike `check`, Space toggles. It ticks the box only because the rejected registration has
    // cleared it.
    await page.getByRole('checkbox', { name: "I'm not a robot" }).press('Space');
    await page.getByRole('button', { name: 'Create New Account' }).press('Enter');
    await page.getByRole('dialog').waitFor({ state: 'detached' });
    await waitForShopper(page, 'Ada');
    await expectEventually(getPath, DAIRY);
    await waitForCart(page, { count: 2, total: 1.38 });
  },
  { profile: 'fullSignUp' },
);

journey(
  'an arrow key that opens the registration leaves the focus on its tab',
  async ({ page, open }) => {
    await open(DAIRY, GUEST_WITH_CART);
    await openLoginDialog(page, 'login');
    await page.getByRole('tab', { name: 'Login' }).press('ArrowRight');
    // The form has to be there before the focus is read, since a form that takes the focus would
    // do so when it appears.
    await page.locator('[name="first_name"]').waitFor();
    assert.equal(await page.locator('[role="tab"]:focus').textContent(), 'Register');
  },
  { profile: 'ownLogin', only: 'desktop' },
);

journey(
  'a password can be reset with an emailed link that is valid once',
  async ({ page, sandbox, open, getPath }) => {
    await open('/forgot-password', { intent: 'pickup' });
    await page.getByLabel('Email').fill('olivia@example.com');
    await page.keyboard.press('Enter');
    // The mails are read just once below, so the confirmation has to appear first.
    await page.getByText('a mail with a link is on its way').waitFor();
    // Each journey has its own sandbox, so the first mail is the one just requested.
    const link = new URL(sandbox.mails[0]?.link?.url ?? '');
    // `open` puts the shop's origin in front, so only path and query are passed on.
    await open(link.pathname + link.search);
    await fillIn(page, { new_password: 'vegetables2', confirm_new_password: 'vegetables2' });
    await page.getByRole('button', { name: 'Change Password' }).click();
    await page.getByRole('heading', { name: 'Your password has been changed.' }).waitFor();
    // Relies on the first Tab stop being the control that leads to the login form.
    await page.keyboard.press('Tab');
    await page.keyboard.press('Enter');
    await fillIn(page, { username: 'olivia@example.com', password: 'vegetables2' });
    await page.getByRole('checkbox', { name: "I'm not a robot" }).check();
    await page.getByRole('button', { name: 'Sign In', exact: true }).click();
    await page.locator('.home').waitFor();
    await expectEventually(getPath, '/');
    await waitForShopper(page, 'Olivia');

    // The used link still opens the form; only submitting it is refused.
    await open(link.pathname + link.search);
    await fillIn(page, { new_password: 'vegetables3', confirm_new_password: 'vegetables3' });
    await page.getByRole('button', { name: 'Change Password' }).click();
    await page.getByText('This link is no longer valid. Please ask for a new one.').waitFor();
  },
  { profile: 'ownLogin' },
);

journey(
  'login, profile changes and logout work with the hosted identity service',
  async ({ page, open }) => {
    await open(DAIRY, GUEST_WITH_CART);
    await page.getByRole('heading', { name: 'Dairy & Eggs' }).first().waitFor();
    await sendHostMessage(page, 'kovra-open-login-register-modal');
    await page.getByLabel('Email').fill('emma@example.com');
    await page.getByLabel('Password').fill('groceries1');
    // Created before Enter, because the response could arrive before a later wait starts.
    const response = page.waitForResponse(/\/auth\/external$/);
    await page.keyboard.press('Enter');
    await response;
    await page.getByRole('progressbar', { name: 'Loading the page' }).waitFor({ state: 'detached' });
    await waitForShopper(page, 'Emma');
    await waitForCart(page, { count: 2, total: 1.38 });

    // Without a shopper, `open` leaves the stored session alone, so Emma stays logged in.
    await open('/account/profile');
    await page.getByLabel('First name').fill('Emily');
    await page.keyboard.press('Enter');
    await page.getByText('Profile updated successfully.').waitFor();
    await page.getByRole('button', { name: 'Close', exact: true }).click();
    await waitForShopper(page, 'Emily');

    await sendHostMessage(page, 'kovra-logout');
    await page.locator('.home').waitFor();
    await waitForShopper(page, 'Trial User');
  },
  { profile: 'hostedIdentity' },
);

journey(
  'single sign-on returns to the same page',
  async ({ page, open, getPath }) => {
    // No shopper is passed, so no token is stored and the shop greets a new guest with a dialog,
    // which has to be closed first.
    await open(DAIRY);
    await page.getByRole('dialog').getByRole('heading', { name: 'WELCOME!' }).waitFor();
    await page.keyboard.press('Escape');
    await page.getByRole('heading', { name: 'Dairy & Eggs' }).first().waitFor();
    await sendHostMessage(page, 'kovra-open-login-register-modal');
    await page.getByLabel('Email').fill('emma@example.com');
    await page.getByLabel('Password').fill('groceries1');
    const shopLoaded = page.waitForEvent('domcontentloaded');
    await page.keyboard.press('Enter');
    await shopLoaded;
    await page.getByRole('heading', { name: 'Dairy & Eggs' }).first().waitFor();
    // `getPath` strips only the shop's origin. On any other origin it returns the full address, so
    // this also proves the return to the shop.
    await expectEventually(getPath, DAIRY);
    await waitForShopper(page, 'Emma');
  },
  { profile: 'singleSignOn' },
);
