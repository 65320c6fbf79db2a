import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { build } from 'vite';
import { journey, type JourneyContext } from './harness/journey';
import { expectEventually } from './harness/steps';

const OUTPUT = 'node_modules/.cache/kit';
let built: Promise<unknown> | undefined;

/** The page that shows every control. It is built for the journeys alone, and stands beside the shop's own pages. */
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

journey('everybody can use every control', async (visit) => {
  await openKit(visit);
  const { page } = visit;
  await page.getByRole('combobox', { name: 'Search' }).fill('apr');
  await page.getByRole('listbox').getByText('Apricots').waitFor();
  await page.keyboard.press('Tab');
  await expectEventually(() => page.evaluate(() => document.activeElement?.tagName), 'TEXTAREA');

  const explained = page.getByRole('button', { name: 'Tooltip' });
  await explained.focus();
  await page.getByRole('tooltip').waitFor();
  await page.keyboard.press('Tab');
  await page.waitForFunction(() => document.activeElement?.textContent?.includes('My profile'));

  // What a desktop shows at 400 %.
  await page.setViewportSize({ width: 320, height: 640 });
  await page.waitForFunction(() => document.documentElement.scrollWidth <= window.innerWidth);
});

journey('windows, panels, popovers and menus are opened, used and closed with keys', async (visit) => {
  await openKit(visit);
  const { page } = visit;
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
});
