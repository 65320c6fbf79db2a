import assert from 'node:assert/strict';
import type { Locator, Page } from 'playwright-core';
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const shopper = { intent: 'pickup' } as const;

/** With a tolerance, because rows may change their height and announcements may appear. */
const isScrolledTo = (page: Page, top: number) => page.waitForFunction((y) => Math.abs(window.scrollY - y) < 100, top);

journey(
  '“Back” closes only the topmost layer, and a list restores its scroll position',
  async ({ page, open, getPath, isPhone }) => {
    const waitForHeading = (name: string) => page.getByRole('heading', { name, level: 1, exact: true }).waitFor();
    const back = (times = 1) => page.evaluate((count) => Array.from({ length: count }, () => history.back()), times);
    // Clicks by coordinates, because Playwright's `click` may scroll the page.
    async function clickAt(control: Locator) {
      const box = await control.first().boundingBox();
      assert.ok(box);
      const [x, y] = [box.x + box.width / 2, box.y + box.height / 2] as const;
      await (isPhone ? page.touchscreen.tap(x, y) : page.mouse.click(x, y));
    }
    const menuButton = page.getByRole('button', { name: isPhone ? 'Main Menu' : 'All Departments', exact: true });
    const menu = isPhone
      ? page.getByRole('dialog', { name: 'Main Menu' })
      : page.getByRole('region', { name: 'Browse All Departments' });
    const cart = page.locator('.side-cart-is-open');
    const cell = page.locator('.cells li');

    await open('/shop/categories/1', shopper);
    await waitForHeading('Fruits & Vegetables');
    await page.getByRole('main').getByRole('link', { name: 'Fresh Fruit', exact: true }).last().click();
    await waitForHeading('Fresh Fruit');
    await cell.nth(30).waitFor();
    await page.evaluate(() => window.scrollTo(0, 1000));
    await isScrolledTo(page, 1000);

    await clickAt(menuButton);
    await menu.waitFor();
    await back();
    await menu.waitFor({ state: 'hidden' });
    await clickAt(page.getByRole('button', { name: /cart/i }));
    await cart.waitFor();
    await back();
    await cart.waitFor({ state: 'detached' });
    await expectEventually(getPath, '/shop/categories/101');

    // After following a link in a layer, “Back” shows the page without the layer and without a reload.
    const loadedAt = await page.evaluate(() => performance.timeOrigin);
    await clickAt(menuButton);
    await menu.getByRole('link', { name: isPhone ? 'Weekly Ad' : 'Bakery', exact: true }).click();
    await waitForHeading(isPhone ? 'Weekly Ad' : 'Bakery');
    await isScrolledTo(page, 0);
    await back();
    await waitForHeading('Fresh Fruit');
    await isScrolledTo(page, 1000);
    assert.equal(await page.evaluate(() => performance.timeOrigin), loadedAt);
    await page.reload();
    await isScrolledTo(page, 1000);

    // Far down the list, where rows have different heights. A key press ends the restoring of the scroll position.
    await page.keyboard.press('Shift');
    await cell.last().locator('button').first().waitFor({ state: 'attached' });
    for (let index = 12; index <= 36; index += 2) await cell.nth(index).scrollIntoViewIfNeeded();
    const top = async () => (await cell.nth(36).boundingBox())?.y ?? Number.NaN;
    // Rows get their final height shortly after they become visible.
    let lastTop = Number.NaN;
    const isStable = async () => {
      const before = lastTop;
      lastTop = await top();
      return lastTop === before;
    };
    await expectEventually(isStable, true);
    await back();
    await waitForHeading('Fruits & Vegetables');
    await page.evaluate(() => history.forward());
    await waitForHeading('Fresh Fruit');
    await expectEventually(async () => Math.abs((await top()) - lastTop) < 100, true);

    // Two quick steps back: close the dialog, then leave the page.
    await cell.nth(12).locator('img').first().click();
    await page.locator('.modal-wrapper').waitFor();
    await back(2);
    await waitForHeading('Fruits & Vegetables');
  },
  { alsoIn: 'newerLooks' },
);

journey(
  'pages scroll with the styles of the iPhone app',
  async ({ page, open }) => {
    await open('/shop/categories/101', shopper);
    await page.locator('html').evaluate((root) => root.classList.add('native-ios'));
    // `tap` has to scroll to the button first.
    await page.locator('.cells li').nth(12).getByRole('button').first().tap();
    await page.locator('.modal-wrapper').waitFor();
  },
  { only: 'phone' },
);
