/*
 * Plays the retailer's web site: text pages, loyalty card, CMS menus and search, video pages,
 * image addresses and beacons. `PAGES` feeds both the pages and the search, so an entry added
 * there appears in both. Shoppers and base URLs are read from the shared world on each request,
 * and beacons are appended to its list of outside requests.
 */
import { html } from 'hono/html';
import { loadIcon } from '../products/pictures';
import type { OutsideRouteModule } from './index';
import { page } from './page';

const OWNER = 'Dunmore';

/**
 * The key is the last part of the page's address and also the slug in search results.
 */
const PAGES: Record<string, [title: string, text: string]> = {
  'gift-cards': ['Gift cards', 'Give good food. Our cards come in any amount and never expire.'],
  farms: ['Our farms', 'Forty farms within two hours of your store grow what you find on our shelves.'],
  loyalty: ['Gather & Gain', 'Collect points with every purchase, and pay with them whenever you like.'],
  app: ['Dunmore To Go', 'Your store in your pocket. This is where phones would find the app.'],
  contact: ['Contact us', 'Call your store, or write to hello@dunmore.example. We answer within a day.'],
};

const FARMS = [
  'Alder Creek',
  'Bell Hollow',
  'Cane Ridge',
  'Dogwood Hill',
  'Eno Bend',
  'Fox Run',
  'Green Gate',
  'Haw River',
];

/** Shown in an iframe of the shop that adapts to the height of the content. */
const farms = html`<details>
    <summary>All farms</summary>
    ${FARMS.map((name) => html`<h2>${name} Farm</h2><p>Vegetables, eggs and honey, brought to us each morning.</p>`)}
  </details>
  <script src="/scripts/frame.js"></script>`;

/** A video player. */
const videoPage = (picture: string) => html`<!doctype html>
<html lang="en">
  <head>
    <title>A look into our kitchens</title>
    <link rel="icon" href="data:," />
    <style>
      body { display: grid; place-content: center; justify-items: center; height: 100vh; margin: 0; background: #17324d; color: #fff; font: 1rem system-ui, sans-serif; }
      h1 { font-size: 1.5rem; }
      img { width: min(45vh, 45vw); animation: toss 1.2s infinite alternate ease-in-out; }
      @keyframes toss { to { transform: translateY(-8%) rotate(-9deg); } }
    </style>
  </head>
  <body>
    <img src="${picture}" alt="" />
    <h1>A look into our kitchens</h1>
  </body>
</html>`;

/** Mobile menus by name. The second one requires a login. */
const MENUS: Record<string, [title: string, url: string][]> = {
  'kovra-sample-menu': [
    ['Departments', 'shop:/shop/categories'],
    ['Weekly Ad', 'shop:/shop/flyer'],
    ['Our Farms', 'shop:/external/7'],
    ['Good to Know', '/articles'],
    ['Gift Cards', '/pages/gift-cards'],
  ],
  'kovra-secure-sample-menu': [
    ['Previous Purchases', 'shop:/shop/purchases'],
    ['Order History', 'shop:/account/order-history'],
  ],
};

/** The retailer's web site with its CMS, and video sites. */
export const retailerSite: OutsideRouteModule = (outside, world) => {
  outside.get('/pages/:name', (context) => {
    const name = context.req.param('name');
    const [title, text] = PAGES[name] ?? [];
    if (!title) return context.notFound();
    // For other pages the condition yields false, which `html` renders as nothing. The link
    // targets the top window because the page can be inside an iframe, where the shop would
    // otherwise open within itself.
    const body = html`<p>${text}</p>
      ${name === 'farms' && farms}
      <a class="button plain" href="${world.shopUrl}/" target="_top">To the shop</a>`;
    return context.html(page({ title, owner: OWNER, body }));
  });

  /** Phones would add this card to their wallet. */
  outside.get('/wallet/:user', (context) => {
    // Ids are compared as strings since the one from the path is text. An unknown shopper and one
    // without a primary card both end in the 404 below.
    const shopper = [...world.shoppers.values()].find(({ user }) => String(user.id) === context.req.param('user'));
    const card = shopper?.user.loyalty_cards?.find(({ primary_card }) => primary_card);
    if (!card) return context.notFound();
    return context.html(page({ title: 'Gather & Gain', owner: OWNER, body: html`<p>Card ${card.card_number}</p>` }));
  });

  // Resolves the two kinds of address in `MENUS`. "/articles" gets the outside URL in front, and
  // in "shop:/shop/flyer" the marker "shop:" is replaced by the shop URL. The title "Weekly Ad"
  // becomes the post name "weekly-ad".
  const menu = (name: string) => ({
    name,
    slug: name,
    items: (MENUS[name] ?? []).map(([title, url]) => ({
      title,
      post_name: title.toLowerCase().replaceAll(' ', '-'),
      url: url.startsWith('/') ? world.outsideUrl + url : url.replace('shop:', world.shopUrl),
    })),
  });
  outside.get('/wp-json/kovra/v1/menus/:name', (context) => {
    const name = context.req.param('name');
    return name in MENUS ? context.json(menu(name)) : context.json({ message: 'No menu found.' }, 404);
  });
  outside.get('/wp-json/wp/v2/pages', (context) => {
    // Without a search term this is the empty string, which every text includes, so all pages are
    // returned.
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

  // The id is ignored: these addresses all show the same video page.
  for (const path of ['/watch', '/embed/:id', '/video/:id'])
    outside.get(path, async (context) => context.html(videoPage(await loadIcon('🍳'))));

  /** Redirects to the original image instead of transforming it. Images of other servers are rejected. */
  outside.get('/kovra/image/fetch/:how/:url{.+}', (context) => {
    const url = decodeURIComponent(context.req.param('url'));
    // The slash after the origin matters. Without it, an origin ending in port 3000 would also
    // match an address on port 30001.
    const isOwnUrl = [world.shopUrl, world.outsideUrl].some((origin) => url.startsWith(`${origin}/`));
    return isOwnUrl ? context.redirect(url) : context.notFound();
  });
  outside.get('/beacons/*', (context) => {
    // Beacons carry their data in the query string, so that is recorded as the body. The reply has
    // no content.
    world.outsideRequests.push({ service: 'beacons', path: context.req.path, body: context.req.query() });
    return context.body(null, 204);
  });
};
