/*
 * Checks single components on real shop pages: the error dialog, the pagination, a carousel and
 * the image upload. Each journey opens a page as a pickup shopper and follows what the component
 * does with focus, content or confirmation.
 */
import assert from 'node:assert/strict';
import { journey } from './harness/journey';

const shopper = { intent: 'pickup' } as const;

journey('an error message from the server is shown without executing its markup', async ({ page, sandbox, open }) => {
  // The tags must vanish from the text, leaving "No goods today.", and neither the script nor the
  // `onerror` handler may reach the dialog.
  const message = 'No <b>goods</b> today.<script>document.title = "taken"</script><img src="x" onerror="alert(1)">';
  sandbox.fail('GET /store_products', 500, 1, { message });
  await open('/shop/categories/801', shopper);
  const dialog = page.getByRole('dialog', { name: 'Oops!' });
  await dialog.getByText('No goods today.').waitFor();
  assert.equal(await dialog.locator('script, [onerror]').count(), 0);
  assert.notEqual(await page.title(), 'taken');

  for (const _ of [1, 2, 3, 4, 5]) await page.keyboard.press('Tab');
  // After five Tabs the focus must still be inside, so the dialog has to keep it from moving to
  // the page behind.
  assert.ok(await dialog.evaluate((element) => element.contains(document.activeElement)));
  await dialog.getByRole('button', { name: 'View Error Log' }).click();
  await dialog.getByRole('button', { name: /^event-/ }).waitFor();
  await page.keyboard.press('Escape');
  await dialog.waitFor({ state: 'detached' });
  await page.getByRole('button', { name: 'Retry' }).click();
  await page.getByRole('group', { name: 'Product' }).first().waitFor();
});

journey(
  'the pagination lists the pages around the current one',
  async ({ page, open, isPhone }) => {
    await open('/shop/categories/801?page=5', shopper);
    const pages = page.getByRole('main').getByRole('navigation', { name: 'Page', exact: true });
    const numbers = () => pages.evaluate((list) => list.textContent);
    await pages.waitFor();
    // Page 5 on a desktop lists two neighbours on each side, as in "1...34567...12". `\d\d`
    // expects 10 to 99 pages, which the profile's single product per page provides.
    assert.match((await numbers()) ?? '', isPhone ? /^FirstPage 5 \/ \d\dLast$/ : /^1\.\.\.34567\.\.\.\d\d$/);
    await pages.getByRole('button', { name: 'Next' }).click();
    await page.waitForURL(/categories\/801\?page=6/);
  },
  { profile: { config: { productsPerPage: 1 } } },
);

journey(
  '“Next” scrolls a carousel to the first product that was cut off',
  async ({ page, open }) => {
    await page.setViewportSize({ width: 800, height: 900 });
    await open('/product/101', shopper);
    const row = page.getByRole('region', { name: 'May We Suggest Carousel' });
    await row.getByRole('button', { name: 'Next' }).click();
    // The focus must land in the third cell or a later one, which depends on the window width of
    // 800 set above.
    await page.waitForFunction(() =>
      document.activeElement?.matches('.cell-wrapper:nth-child(n + 3) :not([aria-hidden])'),
    );
    await row.getByRole('button', { name: 'Previous' }).click();
    await row.getByRole('button', { name: 'Previous' }).waitFor({ state: 'hidden' });
  },
  { only: 'desktop' },
);

journey('a cake image has a size limit and is removed after a confirmation', async ({ page, open }) => {
  await open('/product/422', shopper);
  const picture = page.locator('input[type="file"]');
  const file = { name: 'sam.png', mimeType: 'image/png' };
  // Zero bytes are enough here, since the expected message is about the size.
  await picture.setInputFiles({ ...file, buffer: Buffer.alloc(10_000_000) });
  await page.getByText("The image you're trying to upload is too big.").waitFor();
  const dot = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';
  await picture.setInputFiles({ ...file, buffer: Buffer.from(dot, 'base64') });
  const preview = page.getByRole('img', { name: 'Uploaded' });
  await preview.waitFor();

  const remove = page.getByRole('button', { name: 'Remove', exact: true });
  await remove.click();
  await page.getByText('Are you sure you want to remove this image?').waitFor();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await preview.waitFor();
  await remove.click();
  // A locator is resolved again at each click. The first click opens the question, and the second
  // must find the confirming button under the same name.
  await remove.click();
  await preview.waitFor({ state: 'detached' });
});
