/*
 * Expands the short store seeds into full records when the module loads and answers searches over
 * them by id, postal code, service, banner and distance. The records are built first; a loop then
 * links each one to its nearest store of another banner, which needs the complete array. The same
 * record objects are shared by the lookups and the routes, so changing one changes it for
 * everybody.
 */
import type { PaymentType } from '../app/shared/records/payment';
import type { Store, Weekday } from '../app/shared/records/store';
import { storeSeeds } from './data/stores';
import { notFound, type RouteModule } from './world';

const WEEK: Weekday[] = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'];
const PAYMENT_TYPES: PaymentType[] = ['auth_capture', 'cash'];

/**
 * A seed without hours is open from 08:00 to 22:00. Its `overrides` are spread last, so they win
 * over any default in the record.
 */
const stores: Store[] = storeSeeds.map(
  ({ id, name, place, deliveryPostalCodes, hours: [start, end] = ['08:00:00', '22:00:00'], overrides }) => {
    const [address1, city, postal_code, latitude, longitude] = place;
    return {
      id,
      ext_id: String(id),
      href: `/stores/${id}`,
      name,
      phone_number: `9195550${id}`,
      external_url: null,
      store_hours: Object.fromEntries(WEEK.map((day) => [day, { start, end }])),
      address: { address1, address2: '', address3: '', city, province: 'NC', postal_code, country: 'US' },
      location: { latitude, longitude },
      has_pickup: true,
      show_pickup: true,
      has_delivery: deliveryPostalCodes.length > 0,
      show_delivery: deliveryPostalCodes.length > 0,
      has_catering: false,
      show_catering: false,
      show_ecommerce: true,
      last_purchased: null,
      store_banner: { key: 'dunmore', name: 'Dunmore' },
      banner: 'dunmore',
      associated_stores: [],
      amenities: [],
      tipping_pickup: false,
      tipping_delivery: true,
      tipping_catering: false,
      ebt_enabled_in_state: true,
      payment_types: {
        pickup: PAYMENT_TYPES,
        delivery: ['auth_capture'],
        instore: PAYMENT_TYPES,
        catering_pickup: PAYMENT_TYPES,
      },
      ...overrides,
    } satisfies Store;
  },
);

export const storeById = (id: number): Store | undefined => stores.find((store) => store.id === id);
export const storeByExtId = (id: string): Store | undefined => stores.find((store) => store.ext_id === id);

/** Stores that deliver to a postal code, best match first. */
function deliverTo(postalCode: string): Store[] {
  // Gives the length of the longest matching prefix: for 27513, the prefixes 27 and 2751 give 4.
  // The leading 0 covers stores without a match, because `Math.max` of nothing is -Infinity, which
  // the filter below would let through.
  const matchLength = ({ deliveryPostalCodes }: (typeof storeSeeds)[number]) =>
    Math.max(0, ...deliveryPostalCodes.filter((start) => postalCode.startsWith(start)).map((start) => start.length));
  // The filter drops stores with a length of 0 and returns a new array, so sorting leaves the
  // seeds in their order. Equal matches stay in seed order.
  return storeSeeds
    .filter(matchLength)
    .sort((one, other) => matchLength(other) - matchLength(one))
    .flatMap(({ id }) => storeById(id) ?? []);
}

/** Distance in degrees, only for comparisons. */
const distance = ({ location }: Store, latitude: number, longitude: number) =>
  Math.hypot(Number(location.latitude) - latitude, Number(location.longitude) - longitude);

// Each store is associated with the nearest store of another banner.
for (const store of stores) {
  const { latitude, longitude } = store.location;
  const distanceTo = (other: Store) => distance(other, Number(latitude), Number(longitude));
  // Only a few fields are copied, not the whole store. Two stores can be nearest to each other,
  // and full records would then form a cycle that can't be turned into JSON. If there is no other
  // banner, the array stays empty.
  store.associated_stores = stores
    .filter(({ store_banner }) => store_banner?.key !== store.store_banner?.key)
    .sort((one, other) => distanceTo(one) - distanceTo(other))
    .slice(0, 1)
    .map(({ id, store_banner, address, location, has_pickup, has_delivery }) => ({
      id,
      store_banner: store_banner ?? { key: '' },
      address,
      location,
      has_pickup,
      has_delivery,
    }));
}

export const storeRoutes: RouteModule = (app, { config }) => {
  const hasBanners = config.multipleBanners?.enabled;
  // While multiple banners are off, every store counts as 'dunmore', whatever its own banner is.
  const bannerOf = ({ store_banner }: Store) => (hasBanners && store_banner?.key) || 'dunmore';
  app.get('/stores/retailer_slugs', (context) => {
    // Accepts the parameter in either spelling, the one with underscores first.
    const postalCode = context.req.query('delivery_postal_code') ?? context.req.query('deliveryPostalCode') ?? '';
    // The Set removes repeated banners and keeps the order, so the banner of the best match comes
    // first.
    return context.json({ items: [...new Set(deliverTo(postalCode).map(bannerOf))], is_tl_retailer: true });
  });
  app.get('/stores', (context) => {
    const { delivery_postal_code, banner, retailer_slug, lat, long, ...query } = context.req.query();
    // A flag narrows the result only if it is exactly 'true'. Sending 'false' doesn't ask for
    // stores without the service; it has no effect.
    const wanted = (['show_pickup', 'show_delivery', 'show_catering', 'show_ecommerce'] as const).filter(
      (flag) => query[flag] === 'true',
    );
    // A store must have all the wanted flags and fit both names, where a name that wasn't sent
    // fits every store. Filtering creates a new array, so the sort below doesn't disturb the
    // shared `stores`.
    const items = (delivery_postal_code ? deliverTo(delivery_postal_code) : stores).filter(
      (store: Store) =>
        wanted.every((flag) => store[flag]) &&
        [banner, retailer_slug].every((name) => !name || name === bannerOf(store)),
    );
    // Needs both coordinates. Nearest first then replaces the order by postal code.
    if (lat && long)
      items.sort((one, other) => distance(one, Number(lat), Number(long)) - distance(other, Number(lat), Number(long)));
    return context.json({ items, item_count: items.length });
  });
  app.get('/stores/:id', (context) => {
    // Text that isn't a number becomes NaN, which equals no id, so it ends in 404 as well.
    const store = storeById(Number(context.req.param('id')));
    if (!store) throw notFound('Store');
    return context.json(store);
  });
};
