import assert from 'node:assert/strict';
import { setTimeout } from 'node:timers/promises';
import { isDeepStrictEqual } from 'node:util';
import type { Page } from 'playwright-core';

/** Long, for busy machines: what is waited for comes or doesn't. */
export const TIMEOUT = 30_000;

/**
 * Reads until it is as expected. What can't be read yet, as in a page that is just being left, is read again; so is what gets
 * no answer.
 */
export async function expectEventually<Value>(read: () => Value | Promise<Value>, expected: Value, message?: string) {
  const isThere = async () => isDeepStrictEqual(await Promise.race([read(), setTimeout(TIMEOUT / 2)]), expected);
  const end = Date.now() + TIMEOUT;
  while (!(await isThere().catch(() => false))) {
    if (Date.now() > end) return assert.deepEqual(await read(), expected, message);
    await setTimeout(50);
  }
}

/** Presses the first button of that name. */
export const clickButton = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first().click();

/** The server's next answer to a change of the cart: ask for it before the change is made. */
export const nextCartResponse = (page: Page) =>
  page.waitForResponse((reply) => reply.request().method() === 'PUT' && reply.url().endsWith('/cart'));

/** The window in which one chooses how and where to shop has gone, and the page shows what was chosen. */
export async function waitForSelectorToClose(page: Page) {
  await page.locator('.shopping-selector').waitFor({ state: 'detached' });
  await page.locator('.load-app').waitFor({ state: 'detached' });
}
