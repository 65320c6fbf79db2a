/*
 * Checks how the shop moves focus, scrolls and fits its content into small screens. The journeys
 * cover the main menu, announcement banners, the user menu, high zoom levels and landscape phones.
 * Zoom is imitated with a small viewport, and most conditions are polled inside the page because
 * focus and layout settle some time after an action. The last block registers one journey for each
 * profile in its table.
 */
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const shopper = { intent: 'pickup' } as const;

journey(
  'the main menu closes with Escape, a swipe or a selection',
  async ({ page, open, getPath }) => {
    await open('/', shopper);
    // Hidden from assistive technology while the menu is open
    const button = page.getByRole('button', { name: 'Main Menu', exact: true, includeHidden: true });
    const menu = page.getByRole('dialog', { name: 'Main Menu' });
    const openMenu = async () => {
      // The menu counts as open only when the dialog is visible, the button reports it as expanded
      // and the focus is inside. Keys pressed earlier would still go to the element that had the
      // focus before.
      await button.tap();
      await menu.waitFor();
      await expectEventually(() => button.getAttribute('aria-expanded'), 'true');
      await page.waitForFunction(() => document.activeElement?.closest('.side-nav'));
    };
    // However the menu was closed, the focus has to return to the button that opened it.
    const waitForClose = async () => {
      await menu.waitFor({ state: 'hidden' });
      await page.waitForFunction(() => document.activeElement?.matches('.menu-toggle'));
    };
    await openMenu();
    await page.keyboard.press('Escape');
    await waitForClose();

    await openMenu();
    // Playwright’s touchscreen only taps, so the swipe is sent as raw touch events through the
    // DevTools protocol.
    const screen = await page.context().newCDPSession(page);
    // The protocol expects seconds, while Date.now() returns milliseconds.
    const start = Date.now() / 1000;
    // Leaving out x sends an empty list of touch points, which is what the protocol requires when
    // a touch ends.
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', seconds: number, x?: number) =>
      screen.send('Input.dispatchTouchEvent', {
        type,
        touchPoints: x ? [{ x, y: 500 }] : [],
        timestamp: start + seconds,
      });
    await touch('touchStart', 0, 250);
    // The finger moves at 0.02, 0.04 and 0.06 seconds, from 250 to 120, which makes 130 pixels to
    // the left in all.
    for (const [step, x] of [220, 180, 120].entries()) await touch('touchMove', (step + 1) / 50, x);
    // Pause before the touch ends: after a fling, the browser ignores the next tap.
    await touch('touchMove', 0.3, 121);
    await touch('touchEnd', 0.4);
    await waitForClose();

    await openMenu();
    await menu.getByRole('link', { name: 'Weekly Ad' }).tap();
    await menu.waitFor({ state: 'hidden' });
    // Selecting a link does not return the focus to the menu button, so waitForClose would not fit
    // here. The new page’s heading receives it instead.
    await page.waitForFunction(() => document.title.startsWith('Weekly Ad'));
    await expectEventually(getPath, '/shop/flyer');

    await page.waitForFunction(
      () => document.activeElement?.matches('h1') && /Weekly Ad/.test(document.activeElement.textContent),
    );
    const search = page.locator('#search-nav-input');
    // The page grows while products load.
    const scrollTo = (top: number) =>
      page.waitForFunction((y) => {
        // The browser limits scrolling to the current page height. The function therefore runs
        // again until the page is tall enough to reach the requested position.
        window.scrollTo(0, y);
        return window.scrollY === y;
      }, top);
    // Tests both sides of the threshold: the search field is visible at 59 pixels, hidden at 60
    // and visible again at the top.
    await scrollTo(59);
    await search.waitFor();
    await scrollTo(60);
    await search.waitFor({ state: 'hidden' });
    await scrollTo(0);
    await search.waitFor();
  },
  { only: 'phone', alsoIn: 'newerLooks' },
);

journey('a closed banner stays closed after a reload', async ({ page, open }) => {
  await open('/', shopper);
  const banners = page.getByRole('region', { name: 'Announcement banner' });
  // Index 2 is the third banner. Reading the texts earlier could miss banners that have not
  // appeared yet, and the counts below would be wrong.
  await banners.nth(2).waitFor();
  const texts = await banners.allInnerTexts();
  await banners.first().getByRole('button', { name: 'Close' }).click();
  await page.waitForFunction((count) => document.querySelectorAll('.nav-banner').length === count, texts.length - 1);
  // The focus moves to the next banner.
  await expectEventually(() => page.evaluate(() => document.activeElement?.textContent), texts[1]);
  await page.reload();
  await banners.nth(1).waitFor();
  // The remaining banners must keep their order, with only the first one missing.
  await expectEventually(() => banners.allInnerTexts(), texts.slice(1));
});

journey(
  'the user menu stays within the viewport if the header links wrap',
  async ({ page, open }) => {
    await page.setViewportSize({ width: 640, height: 900 });
    await open('/', { ...shopper, signedIn: true });
    await page.getByRole('button', { name: 'Logged in as Emma' }).click();
    // As long as the menu does not exist, the result is undefined and the check is repeated.
    await page.waitForFunction(() => {
      const menu = document.querySelector('#user-drop-down')?.getBoundingClientRect();
      return menu && menu.left >= 0 && menu.right <= window.innerWidth;
    });
  },
  { only: 'desktop', profile: { config: { disableRecipes: false, disableCoupons: false } } },
);

journey(
  'pages don’t scroll horizontally at 400 % zoom',
  async ({ page, open }) => {
    // A window 1280 pixels wide has 320 CSS pixels left at 400 % zoom.
    await page.setViewportSize({ width: 320, height: 640 });
    const pages = [
      ['/search?search_term=milk', 'Dunmore Whole Milk'],
      ['/product/101', 'Add to Cart'],
      ['/account/order-history/order/7001', 'Edit Items'],
      ['/account/order-history/order/7001/edit', 'Save Changes'],
      ['/account/lists/3', 'Print'],
    ] as const;
    for (const [index, [path, name]] of pages.entries()) {
      // Only the first page, at index 0, sets up the shopper. The later ones continue in the same
      // session.
      await open(path, index ? undefined : { ...shopper, signedIn: true });
      await page.locator('#content').getByRole('button', { name }).first().waitFor();
      // scrollWidth includes overflowing content, so one element that is too wide fails the check.
      // The button awaited above proves that the content area exists; with no elements at all,
      // every() would be true.
      await page.waitForFunction(() =>
        [...document.querySelectorAll('#content, .nav-middle-row')].every(
          ({ scrollWidth }) => scrollWidth <= window.innerWidth,
        ),
      );
    }
  },
  { only: 'desktop' },
);

journey(
  'a new page opens at its heading if the header leaves little space for it',
  async ({ page, open }) => {
    await open('/account/loyalty', { ...shopper, signedIn: true });
    // Small laptops at 400 %, 175 % and 200 % zoom
    for (const [width, height, name] of [
      [320, 256, 'Order History'],
      [781, 371, 'Profile'],
      [683, 410, 'Delivery Addresses'],
    ] as const) {
      await page.setViewportSize({ width, height });
      await page.getByRole('link', { name }).first().click();
      // The focused heading must carry the name of the clicked link and lie completely within the
      // viewport, not hidden above or below it.
      await page.waitForFunction((title) => {
        const heading = document.activeElement;
        if (!heading?.matches('h1') || heading.textContent !== title) return false;
        const { top, bottom } = heading.getBoundingClientRect();
        return top >= 0 && bottom <= window.innerHeight;
      }, name);
    }
  },
  { only: 'desktop' },
);

// Each entry pairs a profile with its pages and the start of the main button’s name.
for (const [profile, pages] of [
  [
    'default',
    [
      ['/account/order-history/order/7001/edit', 'Save Changes'],
      ['/account/lists/3', 'Add to Cart'],
      ['/', 'Go to Checkout'],
    ],
  ],
  ['inAppCheckout', [['/checkout/cart', 'Checkout']]],
] as const)
  journey(
    `long pages keep their main button visible in landscape mode (${profile})`,
    async ({ page, open }) => {
      await page.setViewportSize({ width: 667, height: 331 });
      const cart = [101, 102, 103, 112, 1204].map((id) => ({ id, quantity: 5 }));
      for (const [index, [path, name]] of pages.entries()) {
        await open(path, index ? undefined : { ...shopper, signedIn: true, cart });
        // On the list page, the items are selected before the button is checked; on the home page,
        // the cart is opened first.
        if (path.includes('lists')) await page.getByRole('checkbox', { name: 'Select All' }).check();
        if (path === '/') await page.getByRole('button', { name: /cart/i }).first().click();
        // Matches only the start, because a label may continue, for example with a price.
        const button = page.getByRole('button', { name: new RegExp(`^${name}`) });
        await expectEventually(async () => {
          // The box is null while the button is not visible, which counts as a failed attempt.
          // With a height of 48, a button at y = 283 ends at 331 and passes; at 284 it fails.
          const box = await button.last().boundingBox();
          return Boolean(box && box.y > 0 && box.y + box.height <= 331);
        }, true);
      }
    },
    { only: 'phone', profile },
  );
