import assert from 'node:assert/strict';
import { setTimeout } from 'node:timers/promises';
import { isDeepStrictEqual } from 'node:util';
import dayjs from 'dayjs';
import type { Page, Request } from 'playwright-core';

/** In milliseconds. Long enough for busy machines. */
export const TIMEOUT = 30_000;

/** Expiry date of a valid card, as MM/YY. */
export const CARD_EXPIRY = dayjs().add(1, 'year').format('MM/YY');

/**
 * Calls `read` until it returns the expected value. Retries after errors, for example during a page load, and if `read`
 * hangs.
 */
export async function expectEventually<Value>(read: () => Value | Promise<Value>, expected: Value, message?: string) {
  const isExpected = async () => isDeepStrictEqual(await Promise.race([read(), setTimeout(TIMEOUT / 2)]), expected);
  const deadline = Date.now() + TIMEOUT;
  while (!(await isExpected().catch(() => false))) {
    if (Date.now() > deadline) return assert.deepEqual(await read(), expected, message);
    await setTimeout(50);
  }
}

/** Clicks the first button with this name. */
export const clickButton = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first().click();

export const isCartUpdate = (request: Request) => request.method() === 'PUT' && request.url().endsWith('/cart');

/** Resolves to the response of the next cart update. Must be called before the action that triggers it. */
export const nextCartResponse = (page: Page) => page.waitForResponse((reply) => isCartUpdate(reply.request()));

/** Waits until the shopping selector is closed and the page is reloaded. */
export async function waitForSelectorToClose(page: Page) {
  await page.locator('.shopping-selector').waitFor({ state: 'detached' });
  await page.locator('.load-app').waitFor({ state: 'detached' });
}
