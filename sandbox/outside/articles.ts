/*
 * Simulates the articles of a web site, along with the search APIs that return them. A fixed table
 * feeds everything: the search routes and the list page go through findArticles and differ in the
 * shape of their answers, while the page and the picture of an article look up its slug in the
 * table directly. Nothing changes after registration, so the routes can be called in any order.
 */
import { html } from 'hono/html';
import { loadIcon } from '../products/pictures';
import type { OutsideRouteModule } from './index';
import { page } from './page';

/**
 * The slug is part of the links and the key for lookups, so it has to be unique: find would return
 * only the first of two. The icon becomes the picture of the article.
 */
const ARTICLES: [slug: string, type: string, icon: string, title: string, text: string][] = [
  [
    'how-to-keep-herbs',
    'Kitchen Tips',
    '🌿',
    'How to keep fresh herbs for two weeks',
    'A jar of water, a loose bag, and the warmest shelf of the fridge. Basil stays on the counter.',
  ],
  [
    'milk-and-its-cousins',
    'Guides',
    '🥛',
    'Milk & its cousins',
    'Which milk froths, which one bakes, and why oat milk splits in coffee.',
  ],
  [
    'from-cow-to-carton',
    'Our Farms',
    '🐄',
    'From cow to carton in a day',
    'We followed a gallon of milk from the meadow to our dairy wall.',
  ],
  [
    'the-milk-run',
    'Stories',
    '🚚',
    'The milk run',
    'Walt has brought milk to our Durham store since 1994. He has never been late.',
  ],
  [
    'freeze-it',
    'Kitchen Tips',
    '🧊',
    'Freeze it: bread, milk and nine other things',
    'What freezes well, how long it keeps, and how to bring it back.',
  ],
  [
    'a-cheese-board',
    'Entertaining',
    '🧀',
    'A cheese board in ten minutes',
    'Something soft, something old, something blue. And a glass of cold milk, says our cheesemonger.',
  ],
  [
    'packing-lunch',
    'Families',
    '🥪',
    'Packing lunch without tears',
    'A plan for five days, with fruit, milk and no soggy bread.',
  ],
  [
    'coffee-at-home',
    'Guides',
    '☕',
    'Coffee at home, better than outside',
    'Fresh beans, warm milk, and a scale that costs less than four lattes.',
  ],
  [
    'how-we-handle-reviews',
    'About Us',
    '⭐',
    'How we handle reviews',
    'Be honest, be kind, and write about the food. We publish what keeps to that.',
  ],
];

/**
 * Upper bound for the limit that a client asks for, and the limit of the list page.
 */
const MAX_LIMIT = 100;

/** Articles of the retailer's web site, with the search APIs of its CMS and of two other services. */
export const articles: OutsideRouteModule = (outside, { outsideUrl }) => {
  // Built once from the table, since the links depend only on outsideUrl.
  const articles = ARTICLES.map(([slug, type, icon, title, text]) => ({
    link: `${outsideUrl}/articles/${slug}`,
    // One article has no thumbnail.
    thumbnail: icon === '⭐' ? undefined : `${outsideUrl}/articles/${slug}/picture`,
    type,
    title,
    excerpt: `<p>${text}</p>`,
  }));
  function findArticles(term = '', offset = '0', limit = '5') {
    // Searches the JSON of the whole article, so the type and the link count, too: "kitchen" finds
    // two articles by their type. An empty term matches all.
    const found = articles.filter((article) => JSON.stringify(article).toLowerCase().includes(term.toLowerCase()));
    const start = Number(offset);
    // Query values arrive as text. Of the 9 articles, offset 5 and limit 5 return the last 4,
    // because slice stops at the end, while `found` still holds all matches for the total.
    return { found, items: found.slice(start, start + Math.min(Number(limit), MAX_LIMIT)) };
  }

  // Two paths with one handler, so both return the same answer. itemCount is the number of
  // matches, not of returned items, which lets clients page on.
  for (const path of ['/search/:term', '/wp-json/kovra/v2/search/:term'])
    outside.get(path, (context) => {
      const { offset, limit } = context.req.query();
      const { found, items } = findArticles(context.req.param('term'), offset, limit);
      return context.json({ items, itemCount: found.length });
    });
  outside.get('/search', (context) => {
    const { search_term, offset, limit } = context.req.query();
    const { found, items } = findArticles(search_term, offset, limit);
    // This API nests the same data differently, and uses the link as id.
    const hits = items.map(({ link, thumbnail, type, title, excerpt }) => ({
      id: link,
      fields: { description: excerpt, search_thumbnail: thumbnail, title, category: type },
    }));
    return context.json({ hits, found: found.length });
  });

  outside.get('/articles', (context) => {
    const { items } = findArticles(context.req.query('search'), '0', String(MAX_LIMIT));
    // The html helper escapes inserted text, so the "&" in a title is shown correctly; the
    // finished rows aren't escaped again when the list is inserted.
    const list = items.map(({ link, title }) => html`<a class="row" href="${link}">${title}</a>`);
    return context.html(page({ title: 'Good to know', owner: 'Dunmore', body: html`${list}` }));
  });
  outside.get('/articles/:slug', (context) => {
    // An unknown slug falls back to an empty array, which leaves the title undefined and leads to
    // the 404.
    const [, , , title, text] = ARTICLES.find(([slug]) => slug === context.req.param('slug')) ?? [];
    return title ? context.html(page({ title, owner: 'Dunmore', body: html`<p>${text}</p>` })) : context.notFound();
  });
  outside.get('/articles/:slug/picture', async (context) => {
    const [, , icon] = ARTICLES.find(([slug]) => slug === context.req.param('slug')) ?? [];
    if (!icon) return context.notFound();
    const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 240 160"><rect width="240" height="160" fill="#e6efe4"/><circle cx="190" cy="20" r="80" fill="#fff" fill-opacity=".4"/><image href="${await loadIcon(icon)}" x="68" y="28" width="104" height="104"/></svg>`;
    // Browsers draw an SVG in an image element only if it is sent with this content type.
    return context.body(picture, 200, { 'Content-Type': 'image/svg+xml' });
  });
};
