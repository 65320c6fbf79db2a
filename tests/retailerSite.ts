/*
 * Checks the retailer's content, header and footer around the shop: where links lead, whether they
 * avoid a reload, and whether markup from outside can run scripts. The last journey replaces the
 * retailer's responses with `ATTACKS` before it opens the page, then clicks what needs a click. A
 * function exposed to the page records any execution. The flag is read only at the end, once
 * everything has been rendered and clicked.
 */
import assert from 'node:assert/strict';
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const EMMA = { signedIn: true, intent: 'pickup' } as const;

journey('retailer content links to pages, external sites and a video', async ({ page, open }) => {
  await open('/', EMMA);
  await page.getByRole('img', { name: /^Happy New Year!/ }).waitFor();
  // Content further down is loaded after the first interaction.
  await page.keyboard.press('Shift');
  for (const [name, path] of [
    [/^This week’s deals/, '**/shop/flyer'],
    [/^Write it in icing/, '**/product/421**'],
    [/^Spend \$35/, '**/offers/502'],
  ] as const) {
    await page.getByRole('link', { name }).first().click();
    await page.waitForURL(path);
    // Each link is on the start page, so the next round needs it back.
    await page.goBack();
  }
  await open('/shop');
  // The event is awaited only after the click, but has to be listened for before it.
  const popup = page.waitForEvent('popup');
  await page
    .getByRole('link', { name: /^Gift cards/ })
    .first()
    .click();
  await (await popup).getByRole('heading', { name: 'Gift cards' }).waitFor();
  await page
    .getByRole('link', { name: /^Watch: our kitchens/ })
    .first()
    .click();
  const video = page.getByRole('dialog');
  await video.frameLocator('iframe').getByText('A look into our kitchens').waitFor();
  await video.getByRole('button', { name: 'Modal close' }).last().click();
  await video.waitFor({ state: 'detached' });
});

journey(
  'header and footer of the retailer’s site navigate without a reload',
  async ({ page, open, isPhone, getPath }) => {
    await open('/faq', EMMA);
    // A full page load creates a new window object, so comparing this handle with the current
    // window at the end reveals a reload.
    const initialWindow = await page.evaluateHandle(() => window);
    if (isPhone) await page.getByRole('button', { name: 'Main Menu' }).click();
    await page.getByRole('link', { name: 'Our Farms' }).click();
    const farms = page.frameLocator('iframe[title="Our farms"]');
    await farms.getByRole('heading', { name: 'Our farms' }).waitFor();
    const frame = page.locator('iframe[title="Our farms"]');
    // `boundingBox` gives `null` for a frame that isn't visible; the height is then 0. It is
    // measured before the click, because the frame must grow by more than 100 pixels after it.
    const { height: before = 0 } = (await frame.boundingBox()) ?? {};
    await farms.getByText('All farms').click();
    await page.waitForFunction(
      (height) => (document.querySelector('iframe[title="Our farms"]')?.clientHeight ?? 0) > height + 100,
      before,
    );
    await expectEventually(getPath, '/external/7');

    if (!isPhone) {
      await page.getByRole('button', { name: 'Good to Know' }).click();
      await page.getByRole('link', { name: 'Questions' }).first().click();
      await page.waitForURL('**/faq');
      await page.getByRole('contentinfo').getByRole('link', { name: 'Weekly Ad' }).click();
      await page.waitForURL('**/shop/flyer');
    }
    // The page was not reloaded.
    assert.ok(await initialWindow.evaluate((first) => first === window));
    // Comes after the comparison of the windows, since opening a path directly may load the page
    // anew.
    await open('/external/8');
    await page.getByRole('heading', { name: 'Page not found' }).waitFor();
  },
  { profile: 'retailerSite' },
);

/** Each calls `taken` if it is executed. */
const ATTACKS = [
  '<img src="x" onerror="taken()">',
  '<svg onload="taken()"><a xlink:href="javascript:taken()"><text y="20">link</text></a></svg>',
  '<svg><animate onbegin="taken()" attributeName="x" dur="1s"/></svg>',
  '<iframe srcdoc="<script>parent.taken()</script>"></iframe>',
  '<object data="javascript:taken()"></object>',
  '<form action="javascript:taken()"><button formaction="javascript:taken()">press</button></form>',
  '<a href="java&#9;script:taken()">press</a>',
  '<details open ontoggle="taken()"><summary>more</summary></details>',
  '<input autofocus onfocus="taken()" aria-label="field">',
  '<meta http-equiv="refresh" content="0;url=javascript:taken()">',
  '<base href="https://else.where/">',
].join('');

journey(
  'markup of the retailer’s site can’t execute scripts',
  async ({ page, open }) => {
    let isExecuted = false;
    // Exposed before the page opens, so that even markup that runs while loading can reach it. The
    // callback runs in the test, so the flag survives navigation in the page.
    await page.exposeFunction('taken', () => {
      isExecuted = true;
    });
    // Lets the page read the responses if they come from another origin.
    const headers = { 'Access-Control-Allow-Origin': '*' };
    // The markup is in the names and titles, and the entry's URL is a script as well.
    const menu = { name: ATTACKS, slug: 'x', items: [{ title: ATTACKS, post_name: 'x', url: 'javascript:taken()' }] };
    await page.route('**/wp-json/**', (route) => route.fulfill({ headers, json: menu }));
    // A `<template>` is added to a shadow root, other markup to the document.
    const toggle = '<kovra-nav-toggle-button></kovra-nav-toggle-button>';
    await page.route('**/fragments/*header*', (route) =>
      route.fulfill({ headers, body: `<template>${ATTACKS}${toggle}</template>` }),
    );
    await page.route('**/fragments/*footer*', (route) => route.fulfill({ headers, body: ATTACKS }));
    await open('/faq', EMMA);
    // `all()` doesn't wait and returns only what is there already, so the first match has to
    // appear beforehand.
    await page.getByText('press').first().waitFor();
    for (const button of await page.getByText('press').all()) await button.click();
    await page.getByRole('button', { name: 'Main Menu' }).click();
    // A menu entry with a `javascript:` URL is not a link.
    await page
      .getByRole('dialog')
      .getByText(/onerror/)
      .first()
      .click();
    // An accepted `<base>` element would change the address that relative links are resolved
    // against.
    assert.equal(await page.evaluate(() => document.baseURI), page.url());
    assert.equal(isExecuted, false);
    // The next page gets its usual responses again.
    await page.unrouteAll();
    await open('/404');
    await page.getByRole('heading', { level: 1 }).waitFor();
  },
  { profile: 'retailerSite', expectedErrors: /React has blocked a javascript: URL/ },
);
