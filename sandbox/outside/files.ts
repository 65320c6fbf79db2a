import { readFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { OutsideArea } from './index';

/** The scripts that pages of the shop load, and the style of the pages here, by their addresses. */
const ADDRESSES = {
  '/pages.css': 'pages.css',
  '/gtm.js': 'tagManager.js',
  '/analytics.js': 'webAnalytics.js',
  '/analytics.js/v1/:key/analytics.min.js': 'eventCollection.js',
  '/c/:name': 'recording.js',
  '/js/ld/ld.js': 'retargeting.js',
  '/maps/api/js': 'places.js',
  '/v3/': 'cardGateways.js',
  '/js/braintree-2.32.1.min.js': 'cardGateways.js',
  '/lib/:mode/client-2.0.0.js': 'cardGateways.js',
  '/colpay/client.js': 'cardGateways.js',
  '/jquery-3.4.0.min.js': 'cardGateways.js',
  '/scripts/promotions.js': 'promotions.js',
  '/scripts/botCheck.js': 'botCheck.js',
  '/scripts/chat.js': 'chat.js',
};

export const files: OutsideArea = (outside, world) => {
  const folder = join(dirname(fileURLToPath(import.meta.url)), 'files');
  for (const [address, name] of Object.entries(ADDRESSES))
    outside.get(address, async (context) =>
      context.body(await readFile(join(folder, name), 'utf8'), 200, {
        'Content-Type': name.endsWith('.css') ? 'text/css' : 'text/javascript',
      }),
    );

  outside.post('/chat/messages', async (context) => {
    const body = await context.req.json();
    world.sent.push({ party: 'chat.js', path: '/chat/messages', body });
    return context.json({ text: 'Thank you! Somebody from your store will answer you in a moment.' });
  });
};
