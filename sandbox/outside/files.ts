/*
 * Registers GET routes that serve browser scripts and style sheets from the neighbouring `files`
 * folder, plus one POST route that answers chat messages. Each key of the table is a route pattern
 * and its value is one file name or a list of them. The files are read again on every request, so
 * an edit shows up at the next page load.
 */
import { readFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { OutsideRouteModule } from './index';

/** Scripts for the shop, and the style sheet of the simulated pages, by URL path. */
const FILES = {
  '/pages.css': 'pages.css',
  '/gtm.js': 'tagManager.js',
  '/analytics.js': 'webAnalytics.js',
  '/analytics.js/v1/:key/analytics.min.js': 'eventCollection.js',
  '/c/:name': 'recording.js',
  '/js/ld/ld.js': 'retargeting.js',
  '/maps/api/js': 'places.js',
  '/card-frame.css': 'cards/frame.css',
  '/card-frame.js': 'cards/frame.js',
  '/v3/': ['cards/fields.js', 'cards/stripe.js'],
  '/js/braintree-2.32.1.min.js': ['cards/fields.js', 'cards/braintree.js'],
  '/lib/:mode/client-2.0.0.js': ['cards/fields.js', 'cards/firstData.js'],
  '/colpay/client.js': ['cards/fields.js', 'cards/colpay.js'],
  '/scripts/promotions.js': 'promotions.js',
  '/scripts/botCheck.js': 'botCheck.js',
  '/scripts/chat.js': 'chat.js',
  '/identity-service/identity.js': 'identity.js',
  '/scripts/frame.js': 'frame.js',
  '/scripts/fingerprint.js': 'fingerprint.js',
};

export const files: OutsideRouteModule = (outside, world) => {
  const folder = join(dirname(fileURLToPath(import.meta.url)), 'files');
  for (const [path, names] of Object.entries(FILES))
    outside.get(path, async (context) => {
      // `flat` lets a single name and a list take the same path. The order of a list matters:
      // `cards/fields.js` defines `cardFields`, which the provider script after it calls.
      const parts = [names].flat().map((name) => readFile(join(folder, name), 'utf8'));
      const type = path.endsWith('.css') ? 'text/css' : 'text/javascript';
      return context.body((await Promise.all(parts)).join('\n'), 200, { 'Content-Type': type });
    });

  outside.post('/chat/messages', async (context) => {
    const body = await context.req.json();
    world.outsideRequests.push({ service: 'chat.js', path: '/chat/messages', body });
    return context.json({ text: 'Thank you! Somebody from your store will answer you in a moment.' });
  });
};
