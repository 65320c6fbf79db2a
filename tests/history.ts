import assert from 'node:assert/strict';
import type { Locator, Page } from 'playwright-core';
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const shopper = { intent: 'pickup' } as const;

/** A row may have become a little higher meanwhile, or an announcement have come above the page. */
const isScrolledTo = (page: Page, top: number) => page.waitForFunction((y) => Math.abs(window.scrollY - y) < 100, top);

journey(
  'Back closes what lies on top and nothing else; a list comes back where it was left',
  async ({ page, open, address, isPhone }) => {
    const shows = (name: string) => page.getByRole('heading', { name, level: 1, exact: true }).waitFor();
    const back = (times = 1) => page.evaluate((count) => Array.from({ length: count }, () => history.back()), times);
    // At its place, as a finger does it: nothing moves the page for that.
    async function press(control: Locator) {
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
    await shows('Fruits & Vegetables');
    await page.getByRole('main').getByRole('link', { name: 'Fresh Fruit', exact: true }).last().click();
    await shows('Fresh Fruit');
    await cell.nth(30).waitFor();
    await page.evaluate(() => window.scrollTo(0, 1000));
    await isScrolledTo(page, 1000);

    await press(menuButton);
    await menu.waitFor();
    await back();
    await menu.waitFor({ state: 'hidden' });
    await press(page.getByRole('button', { name: /cart/i }));
    await cart.waitFor();
    await back();
    await cart.waitFor({ state: 'detached' });
    await expectEventually(address, '/shop/categories/101');

    // From a layer to another page and back: the layer has gone, and the shop wasn't loaded anew.
    const loadedAt = await page.evaluate(() => performance.timeOrigin);
    await press(menuButton);
    await menu.getByRole('link', { name: isPhone ? 'Weekly Ad' : 'Bakery', exact: true }).click();
    await shows(isPhone ? 'Weekly Ad' : 'Bakery');
    await isScrolledTo(page, 0);
    await back();
    await shows('Fresh Fruit');
    await isScrolledTo(page, 1000);
    assert.equal(await page.evaluate(() => performance.timeOrigin), loadedAt);
    await page.reload();
    await isScrolledTo(page, 1000);

    // Far down, where each row has had its own height. Who moves isn't brought back to his place any more.
    await page.keyboard.press('Shift');
    await cell.last().locator('button').first().waitFor({ state: 'attached' });
    for (let index = 12; index <= 36; index += 2) await cell.nth(index).scrollIntoViewIfNeeded();
    const top = async () => (await cell.nth(36).boundingBox())?.y ?? Number.NaN;
    // Rows that come into sight take their own height a moment later.
    let left = Number.NaN;
    const stands = async () => {
      const before = left;
      left = await top();
      return left === before;
    };
    await expectEventually(stands, true);
    await back();
    await shows('Fruits & Vegetables');
    await page.evaluate(() => history.forward());
    await shows('Fresh Fruit');
    await expectEventually(async () => Math.abs((await top()) - left) < 100, true);

    // In a hurry: the window, then the page.
    await cell.nth(12).locator('img').first().click();
    await page.locator('.modal-wrapper').waitFor();
    await back(2);
    await shows('Fruits & Vegetables');
  },
  { alsoIn: 'newerLooks' },
);

journey(
  'in the look of the iPhone app pages scroll too',
  async ({ page, open }) => {
    await open('/shop/categories/101', shopper);
    await page.locator('html').evaluate((root) => root.classList.add('native-ios'));
    // It can only be pressed once it is in sight.
    await page.locator('.cells li').nth(12).getByRole('button').first().tap();
    await page.locator('.modal-wrapper').waitFor();
  },
  { only: 'phone' },
);
