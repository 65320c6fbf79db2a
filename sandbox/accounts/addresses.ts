/*
 * Keeps an address book for each shopper in memory and serves it over HTTP. The list is created
 * from the shopper's seed data on first use, and the routes then change that same array in place.
 * Guests can read their list and validate an address, while adding, changing and deleting need a
 * registered shopper. Other modules add entries through `addAddress`, which skips the body
 * validation of the routes.
 */
import * as v from 'valibot';
import type { UserAddress } from '../../app/shared/records/user';
import { cities } from '../data/places';
import {
  memoizeByOwner,
  nextId,
  notFound,
  parseJsonBody,
  type RouteModule,
  requireRegistered,
  type Shopper,
} from '../world';

const text = v.nullish(v.string(), '');
const required = v.pipe(v.string(), v.nonEmpty('Please fill this in.'));

const addressBody = v.object({
  first_name: text,
  last_name: text,
  phone_number: text,
  address1: required,
  address2: text,
  city: required,
  province: required,
  postal_code: v.pipe(v.string(), v.regex(/^\d{5}$/, 'Zip code is invalid.')),
  instructions: text,
});

/**
 * Seed addresses are copied and get new ids, so changes to the list don't reach the seed. Callers
 * rely on getting the same array each time, because they push to it and splice it.
 */
export const addressesOf = memoizeByOwner(({ seed }: Shopper) =>
  (seed?.addresses ?? []).map((address): UserAddress => ({ ...address, id: nextId() })),
);

export function addAddress(shopper: Shopper, address: object) {
  const added = { ...address, id: nextId() };
  addressesOf(shopper).push(added);
  return added;
}

function findAddressIndex(shopper: Shopper, id: string) {
  // The id from the path is a string, so the stored id is converted before the comparison.
  const index = addressesOf(shopper).findIndex((address) => String(address.id) === id);
  if (index < 0) throw notFound('Address');
  return index;
}

export const addresses: RouteModule = (app) => {
  app.get('/user_addresses', (context) => {
    const items = addressesOf(context.var.shopper);
    return context.json({ items, item_count: items.length });
  });
  app.post('/user_addresses/validate', async (context) => {
    const { address1, address2, province, postal_code } = await parseJsonBody(context, addressBody);
    // Postal codes are matched by prefix: a city with the prefix "277" would accept "27701". The
    // suggestion then has that city's name instead of the one entered. Without a match, the reply
    // is still a success, with `is_valid` false.
    const city = cities.find(({ postalCodes }) => postalCodes.some((prefix) => postal_code.startsWith(prefix)));
    return context.json({
      is_valid: Boolean(city),
      suggestions: city ? [{ address1, address2, city: city.name, province, postal_code }] : [],
    });
  });
  app.post('/user_addresses', async (context) => {
    const shopper = requireRegistered(context);
    return context.json(addAddress(shopper, await parseJsonBody(context, addressBody)));
  });
  app.put('/user_addresses/:id', async (context) => {
    const shopper = requireRegistered(context);
    const index = findAddressIndex(shopper, context.req.param('id'));
    // Replaces the whole address except for its id, so optional fields that the request leaves out
    // become empty.
    const address = { ...(await parseJsonBody(context, addressBody)), id: addressesOf(shopper)[index]?.id };
    addressesOf(shopper)[index] = address;
    return context.json(address);
  });
  app.delete('/user_addresses/:id', (context) => {
    const shopper = requireRegistered(context);
    addressesOf(shopper).splice(findAddressIndex(shopper, context.req.param('id')), 1);
    return context.json({});
  });
};
