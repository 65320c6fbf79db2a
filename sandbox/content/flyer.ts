/*
 * Serves the weekly ad as pages of deals, as a list of their categories and as a PDF. `isPreview`
 * decides for each request whether this week or the next is meant, and `getDeals` then picks the
 * products on sale now or invents deals for next week. The list routes pass these through
 * `listProducts` and `getPage`, so the query is applied to deals alone. The PDF is reached by a
 * link from the placement route and chooses its week by file name. Nothing is stored between
 * requests; weeks and deals are worked out anew each time.
 */
import dayjs from 'dayjs';
import type { StoreProduct } from '../../app/shared/records/product';
import { HOME_STORE } from '../data/stores';
import { API_DATE, adWeek, type Week } from '../products/adWeek';
import { listProducts, readListQuery } from '../products/listing';
import { findOffer, toOffer } from '../products/offers';
import { getPage } from '../products/products';
import {
  getRequestedCatalog,
  getShopperCatalog,
  getStoreCatalog,
  type RequestContext,
} from '../products/requestContext';
import { toDollars } from '../products/storeCatalog';
import { HttpError, notFound, type RouteModule, type World } from '../world';
import { bannerUrl } from './banners';
import { createPdf } from './pdf';

/**
 * `/flyer/preview` hands this out and `isPreview` accepts no other token, so both have to use the
 * same constant.
 */
const PREVIEW_TOKEN = 'next-week';
const DATE_FORMAT = 'YYYY-MM-DD';

/**
 * Formats the dates of the ad itself. The `sale_end_date` of products and collections uses
 * `API_DATE` instead.
 */
const period = ({ start, end }: Week) => ({ start_date: start.format(DATE_FORMAT), end_date: end.format(DATE_FORMAT) });

/** True if next week's ad is requested, by its token or by a date. */
function isPreview(context: RequestContext): boolean {
  // An empty token counts as none. A wrong one is an error even if a timestamp is given as well,
  // so the timestamp matters only without a token.
  const token = context.req.query('preview_token');
  const timestamp = context.req.query('preview_timestamp');
  if (token && token !== PREVIEW_TOKEN) throw new HttpError(400, 40001, 'There is no such weekly ad.');
  // Any date after the end of this week selects next week's ad, even one that is months away. A
  // date that can't be parsed is never after anything, so it gets the current ad.
  return Boolean(token) || (timestamp ? dayjs(timestamp).isAfter(adWeek().end) : false);
}

/** Invents the deals of next week: 25 % off for some products that are not on sale now. */
const getNextWeekDeals = (products: StoreProduct[], { start, end }: Week) =>
  products
    .filter(({ id, sale_price, loyalty_price }) => id % 4 === 0 && !sale_price && !loyalty_price)
    .map((product) => ({
      ...product,
      sale_price: toDollars(Math.round(product.base_price * 75)),
      sale_quantity: 1,
      uom_price: product.uom_price && {
        ...product.uom_price,
        price: toDollars(Math.round(product.uom_price.price * 75)),
      },
      promo_tag: `From ${start.format('MMM D')}`,
      sale_end_date: end.format(API_DATE),
    }));

/**
 * The two weeks never share a product of one catalog, since next week's deals are taken from those
 * without a sale or loyalty price. Product 8 at a base price of 4.99 qualifies, as 8 is divisible
 * by 4: 4.99 × 75 is 374.25, rounded to 374 cents, so it will cost 3.74. The deals are copies,
 * which leaves the products of the catalog as they were.
 */
function getDeals(context: RequestContext, world: World): StoreProduct[] {
  const { products } = getRequestedCatalog(context, world);
  return isPreview(context) ? getNextWeekDeals(products, adWeek(1)) : products.filter(({ sale_price }) => sale_price);
}

const toListItem = (product: StoreProduct) => ({ item_type: 'product', product });

export const flyer: RouteModule = (app, world, site) => {
  app.get('/flyer/preview', (context) =>
    context.json({ current: period(adWeek()), preview: { ...period(adWeek(1)), preview_token: PREVIEW_TOKEN } }),
  );
  /** The first page also contains a banner, an offer and a collection. */
  app.get('/flyer', (context) => {
    const { shopper } = context.var;
    const query = readListQuery(context.req.queries());
    // `getDeals` runs before anything else looks at the token, so an unknown one ends the request
    // here with status 400.
    const { products } = listProducts(getDeals(context, world), query, shopper, world);
    const page = getPage(products, query, context, world);
    const items: object[] = page.items.map(toListItem);
    const offer = findOffer(502);
    // The extras appear only at the start of the current ad, and only if more than four products
    // are there to stand between them. They are added after paging, so they take no product's
    // place: a page of 5 products can return 8 entries, while the other fields of `page` stay as
    // `getPage` set them.
    if (!query.offset && query.limit > 4 && items.length > 4 && !isPreview(context)) {
      const { byId } = getShopperCatalog(shopper, world);
      // The order of the three insertions fixes the layout. The offer goes in behind four
      // products, and the banner put in front then moves it to index 5.
      if (offer) items.splice(4, 0, { item_type: 'offer', offer: toOffer(offer, shopper, byId) });
      const image_url = `${bannerUrl(world.shopUrl, 'homepage_banners', 0)}?place=flyer`;
      const media = { span: 2, image_url, alt_text: 'This week’s deals' };
      items.unshift({
        item_type: 'none',
        id: 62,
        name: 'Weekly ad, first picture',
        promoted_media: { desktop: media, mobile: media },
        target: { type: 'collection', collection: { id: 'specials', name: 'Top Deals For You' } },
      });
      // Index 8 already counts the banner and the offer, so six products come before the
      // collection, or seven if there is no offer. On a shorter page `splice` simply appends it.
      items.splice(8, 0, {
        item_type: 'collection',
        collection: {
          id: 5,
          count: 12,
          collection: { id: 5, name: 'Game Day Snacks' },
          images: { tile: { medium: bannerUrl(world.shopUrl, 'homepage_collections', 3) } },
          promo_tag: 'From $2.99',
          sale_end_date: adWeek().end.format(API_DATE),
        },
      });
    }
    return context.json({ ...page, items: items });
  });
  app.get('/flyer/categories', (context) => {
    // Counts only the first category of each product, and products without one are skipped. The
    // map keeps each id once, in the order in which the deals first mention it. Ids become
    // strings, the form in which the route below compares them.
    const names = new Map(
      getDeals(context, world).flatMap(({ categories: [first] = [] }) =>
        first ? [[String(first.id), first.name]] : [],
      ),
    );
    const items = [...names].map(([id, name]) => ({ id, name }));
    return context.json({ items, item_count: items.length });
  });
  app.get('/flyer/categories/:id', (context) => {
    const { shopper } = context.var;
    const id = context.req.param('id');
    // Checked against the categories of the catalog, not against the deals, so a category that has
    // nothing on sale this week is not an error.
    if (!getRequestedCatalog(context, world).categories.some((category) => category.id === id))
      throw notFound('Category');
    // The id from the path replaces any categories given in the query string; the other settings
    // of the query still apply.
    const query = { ...readListQuery(context.req.queries()), categoryIds: [id] };
    const { products } = listProducts(getDeals(context, world), query, shopper, world);
    const page = getPage(products, query, context, world);
    return context.json({ ...page, items: page.items.map(toListItem) });
  });

  app.get('/placements/flyer_pdf', (context) => {
    const week = isPreview(context) ? 'next' : 'this';
    // The file name is all that the link carries: neither the store nor the preview token is
    // passed on. "next" has to stay in step with the name that the picture route compares.
    const url = `${world.shopUrl}/pictures/weekly-ad/${week}.pdf`;
    return context.json({ items: [{ id: 63, name: 'Weekly ad', target: { type: 'url', url } }], item_count: 1 });
  });
  site.get('/pictures/weekly-ad/:file', (context) => {
    // Any name other than `next.pdf` gives the ad of the current week.
    const isNext = context.req.param('file') === 'next.pdf';
    const week = adWeek(isNext ? 1 : 0);
    // The PDF is always made for `HOME_STORE`, so its deals can differ from those that `/flyer`
    // lists for the requested catalog.
    const { products } = getStoreCatalog(HOME_STORE, world);
    const deals = isNext ? getNextWeekDeals(products, week) : products.filter(({ sale_price }) => sale_price);
    const lines = deals.map(({ name, size_string, sale_price, sale_quantity = 1 }) => {
      const price = `$${sale_price?.toFixed(2)}`;
      // A sale price applies to the whole quantity: 2 at 5 is printed as "2 for $5.00", and a
      // single one as "$5.00". A product without a quantity counts as one.
      return `${sale_quantity > 1 ? `${sale_quantity} for ${price}` : price}   ${name}, ${size_string}`;
    });
    const title = `Weekly Ad, ${week.start.format('MMMM D')} to ${week.end.format('MMMM D')}`;
    return context.body(createPdf(title, lines), 200, { 'Content-Type': 'application/pdf' });
  });
};
