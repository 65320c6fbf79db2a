import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { build } from 'vite';
import { type JourneyContext, journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const OUTPUT = 'node_modules/.cache/kit';
let built: Promise<unknown> | undefined;

/** Opens the demo page of all UI components. It is built for these journeys only. */
async function openKit({ page, open }: Pick<JourneyContext, 'page' | 'open'>) {
  built ??= build({
    base: '/kit/',
    logLevel: 'error',
    build: { outDir: OUTPUT, emptyOutDir: true, rolldownOptions: { input: 'sandbox/kit/index.html' } },
  });
  await built;
  await page.route(
    ({ pathname }) => pathname.startsWith('/kit/'),
    (route) => route.fulfill({ path: join(OUTPUT, new URL(route.request().url()).pathname.slice('/kit/'.length)) }),
  );
  await open('/kit/sandbox/kit/index.html');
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
  await expectEventually(() => page.evaluate(() => document.activeElement?.tagName), 'TEXTAREA');

  const explained = page.getByRole('button', { name: 'Tooltip' });
  await explained.focus();
  await page.getByRole('tooltip').waitFor();
  await page.keyboard.press('Tab');
  await page.waitForFunction(() => document.activeElement?.textContent?.includes('My profile'));

  // Viewport of a desktop at 400 % zoom
  await page.setViewportSize({ width: 320, height: 640 });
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
      ['Window', 'dialog', 'Change your store'],
      ['Error window', 'dialog', 'Oops!'],
      ['Side panel', 'dialog', 'Your cart'],
      ['Bottom sheet', 'dialog', 'Your cart'],
      ['Popover', 'dialog', 'Ways to shop'],
      ['More', 'menu', undefined],
    ];
    for (const [opener, role, name] of openers) {
      await page.getByRole('button', { name: opener, exact: true }).focus();
      await press('Enter');
      const layer = page.getByRole(role, { name });
      await layer.waitFor();
      await page.waitForFunction(() => document.activeElement?.closest('[role="dialog"], [role="menu"]'));
      await press('Escape');
      await layer.waitFor({ state: 'detached' });
      await expectEventually(() => focused(page), opener);
    }
    await press('Enter', 'ArrowDown');
    await page.getByRole('menuitem', { name: 'Edit' }).waitFor();
  },
);
