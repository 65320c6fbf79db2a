import { html } from 'hono/html';
import type { OutsideArea } from './index';
import { page } from './page';

const OWNER = 'Dunmore';

/** Pages that the shop links to. */
const PAGES: Record<string, [title: string, text: string]> = {
  'gift-cards': ['Gift cards', 'Give good food. Our cards come in any amount and never expire.'],
  farms: ['Our farms', 'Forty farms within two hours of your store grow what you find on our shelves.'],
  loyalty: ['Gather & Gain', 'Collect points with every purchase, and pay with them whenever you like.'],
  contact: ['Contact us', 'Call your store, or write to hello@dunmore.example. We answer within a day.'],
};

const menu = (name: string, links: string[], shopUrl: string) => ({
  name,
  slug: name,
  items: links.map((title) => ({
    title,
    post_name: title.toLowerCase().replaceAll(' ', '-'),
    url: `${shopUrl}/${title === 'Weekly Ad' ? 'flyer' : ''}`,
  })),
});

const STYLE = 'display:flex;gap:1rem;align-items:center;padding:.75rem 1.5rem;background:#17457a;color:#fff';

/** Parts of the retailer's pages that the shop can show as its own header and footer. */
const fragment = (shopUrl: string, content: unknown) => html`<template>
  <style>
    a { color: inherit; }
  </style>
  <nav style="${STYLE}" aria-label="Dunmore"><a href="${shopUrl}/">Dunmore</a>${content}</nav>
</template>`;

/** The retailer's own web site with its CMS, and the sites that show its videos. */
export const retailerSite: OutsideArea = (outside, world) => {
  outside.get('/pages/:name', (context) => {
    const [title, text] = PAGES[context.req.param('name')] ?? [];
    if (!title) return context.notFound();
    const body = html`<p>${text}</p>
      <a class="button plain" href="${world.shopUrl}/">To the shop</a>`;
    return context.html(page({ title, owner: OWNER, body }));
  });

  outside.get('/wp-json/kovra/v1/menus/:name', (context) =>
    context.json(menu(context.req.param('name'), ['Weekly Ad', 'Our farms'], world.shopUrl)),
  );
  outside.get('/wp-json/kovra/v2/menus', (context) =>
    context.json([menu('kovra-sample-menu', ['Weekly Ad'], world.shopUrl)]),
  );
  outside.get('/wp-json/wp/v2/pages', (context) => {
    const term = context.req.query('search')?.toLowerCase() ?? '';
    const found = Object.entries(PAGES).filter(([, texts]) => texts.join(' ').toLowerCase().includes(term));
    return context.json(
      found.map(([slug, [title, text]], id) => ({
        id,
        slug,
        link: `${world.outsideUrl}/pages/${slug}`,
        title: { rendered: title },
        excerpt: { rendered: `<p>${text}</p>` },
      })),
    );
  });
  outside.get('/wp-json/wp/v2/:kind{categories|tags}', (context) =>
    context.json([{ id: 1, name: 'News', slug: 'news' }]),
  );

  outside.get('/fragments/:file{[a-z-]+-header\\.html}', (context) =>
    context.html(fragment(world.shopUrl, html`<kovra-cart-total-label></kovra-cart-total-label>`)),
  );
  outside.get('/fragments/desktop-footer.html', (context) =>
    context.html(fragment(world.shopUrl, html`<a href="/pages/contact">Contact us</a>`)),
  );

  for (const address of ['/watch', '/embed/:id', '/video/:id'])
    outside.get(address, (context) =>
      context.html(page({ title: 'A look into our kitchens', owner: 'Video', body: html`<p>▶ 0:00 / 1:24</p>` })),
    );

  /** Pictures come as they are; of other servers none is fetched. */
  outside.get('/kovra/image/fetch/:how/:address{.+}', (context) => {
    const address = decodeURIComponent(context.req.param('address'));
    const isOurs = [world.shopUrl, world.outsideUrl].some((origin) => address.startsWith(`${origin}/`));
    return isOurs ? context.redirect(address) : context.notFound();
  });
  outside.get('/beacons/*', (context) => {
    world.sent.push({ party: 'beacons', path: context.req.path, body: context.req.query() });
    return context.body(null, 204);
  });
};
