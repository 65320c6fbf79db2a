/*
 * Builds a demo page of the UI components and serves it from memory inside the shop's origin, by
 * intercepting its URLs. The journeys then operate the components by keyboard and check where the
 * focus goes, and whether the page fits a narrow screen. `openKit` has to run first in each
 * journey, since the routes belong to a single page.
 */
import { getMimeType } from 'hono/utils/mime';
import type { Page } from 'playwright-core';
import { build, type Rolldown } from 'vite';
import { type JourneyContext, journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const BASE = '/kit/';

/** Builds the demo page of all UI components in memory. Returns its files by URL. */
async function buildKit() {
  // With `write: false` nothing reaches the disk, and `build` returns the files instead.
  const { output } = (await build({
    base: BASE,
    logLevel: 'error',
    build: { write: false, rolldownOptions: { input: 'sandbox/kit/index.html' } },
  })) as Rolldown.RolldownOutput;
  // Chunks hold their content in `code` and assets in `source`, which may be text or bytes.
  return new Map(output.map((file) => [BASE + file.fileName, file.type === 'chunk' ? file.code : file.source]));
}
/**
 * Holds the promise, not the result, so journeys that start while the build is running share it.
 */
let kit: ReturnType<typeof buildKit> | undefined;

async function openKit({ page, open }: Pick<JourneyContext, 'page' | 'open'>) {
  kit ??= buildKit();
  const files = await kit;
  // Only built files are answered here; other requests, such as those of the shop, go on as usual.
  await page.route(
    ({ pathname }) => files.has(pathname),
    (route) => {
      const { pathname } = new URL(route.request().url());
      return route.fulfill({ contentType: getMimeType(pathname), body: Buffer.from(files.get(pathname) ?? '') });
    },
  );
  await open(`${BASE}sandbox/kit/index.html`);
  await page.getByRole('heading', { name: 'The kit' }).waitFor();
}

const focused = (page: Page) =>
  page.evaluate(() => document.activeElement?.ariaLabel || document.activeElement?.textContent);

journey('UI components work by keyboard and on small screens', async (context) => {
  await openKit(context);
  const { page } = context;
  await page.getByRole('combobox', { name: 'Search' }).fill('apr');
  await page.getByRole('listbox').getByText('Apricots').waitFor();
  await page.keyboard.press('Tab');
  // Tab must leave the search for the next field, not stop at one of the suggestions.
  await expectEventually(() => page.evaluate(() => document.activeElement?.tagName), 'TEXTAREA');

  const explained = page.getByRole('button', { name: 'Tooltip' });
  await explained.focus();
  await page.getByRole('tooltip').waitFor();
  await page.keyboard.press('Tab');
  await page.waitForFunction(() => document.activeElement?.textContent?.includes('My profile'));

  // Viewport of a desktop at 400 % zoom
  await page.setViewportSize({ width: 320, height: 640 });
  // Nothing may be wider than the window, as that would require horizontal scrolling.
  await page.waitForFunction(() => document.documentElement.scrollWidth <= window.innerWidth);
});

journey(
  'dialogs, panels, popovers and menus can be opened and closed by keyboard and restore the focus',
  async (context) => {
    await openKit(context);
    const { page } = context;
    const press = async (...keys: string[]) => {
      for (const key of keys) await page.keyboard.press(key);
    };
    const openers: [opener: string, role: 'dialog' | 'alertdialog' | 'menu', name: string | undefined][] = [
      ['Dialog', 'dialog', 'Change your store'],
      ['Error message', 'dialog', 'Oops!'],
      ['Side panel', 'dialog', 'Your cart'],
      ['Bottom sheet', 'dialog', 'Your cart'],
      ['Popover', 'dialog', 'Ways to shop'],
      ['More', 'menu', undefined],
    ];
    for (const [opener, role, name] of openers) {
      // Focused instead of clicked, so opening and the return of the focus are tested as for a
      // keyboard user.
      await page.getByRole('button', { name: opener, exact: true }).focus();
      await press('Enter');
      const layer = page.getByRole(role, { name });
      await layer.waitFor();
      // Escape is pressed only after the focus has moved into the layer.
      await page.waitForFunction(() => document.activeElement?.closest('[role="dialog"], [role="menu"]'));
      await press('Escape');
      await layer.waitFor({ state: 'detached' });
      await expectEventually(() => focused(page), opener);
    }
    // The focus is back on “More”, the last opener, so Enter opens its menu again.
    await press('Enter', 'ArrowDown');
    await page.getByRole('menuitem', { name: 'Edit' }).waitFor();
  },
);
