/*
 * Serves a few text pages with a link back to the shop, and a stand-alone page under the video
 * addresses. Both go through `page`, which adds the document around the body.
 */
import { html } from 'hono/html';
import { notFound } from '../world';
import type { OutsideArea } from './index';
import { page } from './page';

const PAGES: Record<string, [title: string, text: string]> = {
  'gift-cards': ['Gift Cards', 'Good food for your favorite people. Ask for a card at any of our stores.'],
  farms: ['Our Farms', 'Forty farms within a day’s drive bring us what is in season.'],
};

/** Pages of the retailer's web site that the shop leads to, and the player of a site for videos. */
export const pages: OutsideArea = (outside, { shopUrl }) => {
  outside.get('/pages/:name', (context) => {
    // An unknown name falls back to an empty list, which leaves `title` undefined and triggers the
    // error below.
    const [title, text] = PAGES[context.req.param('name')] ?? [];
    if (!title) throw notFound('Page');
    return context.html(
      page({
        title,
        owner: 'Dunmore',
        body: html`<p>${text}</p><a class="button" href="${shopUrl}">Back to the shop</a>`,
      }),
    );
  });
  // Both addresses show the requested id, so one can see which video was asked for.
  for (const address of ['/embed/:id', '/video/:id'])
    outside.get(address, (context) =>
      context.html(
        page({ title: 'Behind the scenes', owner: 'Videos', body: html`<p>${context.req.param('id')}</p>` }),
      ),
    );
};
