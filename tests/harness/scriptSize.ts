import { gzipSync } from 'node:zlib';
import type { Page, Response } from 'playwright-core';

/** Maximum size of scripts on a first visit of the home page, in compressed kB. */
export const FIRST_LOAD_LIMIT = 260;

/**
 * Counts the shop's scripts that the page loads, except prefetched ones. The returned function stops counting and
 * resolves to the size in compressed kB.
 */
export function measureScriptSize(page: Page) {
  const files: Promise<number>[] = [];
  function count(reply: Response) {
    const isPrefetch = reply.request().headers()['sec-purpose'] === 'prefetch';
    if (/\/assets\/[^/]+\.js$/.test(reply.url()) && !isPrefetch)
      files.push(reply.body().then((body) => gzipSync(body).length));
  }
  page.on('response', count);
  return async () => {
    // The body of later responses may be lost when the page closes.
    page.off('response', count);
    return (await Promise.all(files)).reduce((sum, size) => sum + size, 0) / 1000;
  };
}
