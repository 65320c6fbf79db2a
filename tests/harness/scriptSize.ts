import { gzipSync } from 'node:zlib';
import type { Page, Response } from 'playwright-core';

/** What the home page may fetch of script on a first visit, in compressed kB. */
export const FIRST_LOAD_LIMIT = 260;

/** Counts the script of the shop that the page fetches until the answer is asked for, in compressed kB. */
export function measureScriptSize(page: Page) {
  const files: Promise<number>[] = [];
  function count(reply: Response) {
    const isAnnounced = reply.request().headers()['sec-purpose'] === 'prefetch';
    if (/\/assets\/[^/]+\.js$/.test(reply.url()) && !isAnnounced)
      files.push(reply.body().then((body) => gzipSync(body).length));
  }
  page.on('response', count);
  return async () => {
    // What comes later may end with the page.
    page.off('response', count);
    return (await Promise.all(files)).reduce((sum, size) => sum + size, 0) / 1000;
  };
}
