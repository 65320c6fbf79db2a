/*
 * Creates, reads and changes the user record of a shopper. createGuest builds a complete default
 * record, on which both the seeded shoppers and new guests are based. The routes that change a
 * user pass a validated body to updateUser, which puts a new object into shopper.user and keeps
 * the store and the store number of the context in step.
 */
import * as v from 'valibot';
import type { User, UserContext } from '../../app/shared/records/user';
import { SEED_PASSWORD, type ShopperSeed, shopperSeeds } from '../data/shoppers';
import { HOME_STORE } from '../data/stores';
import { storeByExtId, storeById } from '../stores';
import { nextId, notFound, parseJsonBody, type RouteModule, type Shopper } from '../world';

/**
 * Loose, so context fields that are not listed here pass through and are merged into the stored
 * context.
 */
const contextBody = v.looseObject({
  intent: v.optional(v.nullable(v.picklist(['pickup', 'delivery', 'instore']))),
  shopping_mode: v.optional(v.nullable(v.picklist(['pickup', 'delivery', 'instore', 'catering']))),
  storeNumber: v.optional(v.nullable(v.number())),
  deliveryPostalCode: v.optional(v.nullable(v.string())),
});

/**
 * Not loose: fields that are not listed, such as id or status, are dropped and cannot reach the
 * merge in updateUser.
 */
const userBody = v.object({
  store_id: v.optional(v.nullable(v.number())),
  ext_store_id: v.optional(v.string()),
  context: v.optional(contextBody),
  has_changed_store: v.optional(v.boolean()),
  segment_trial_id: v.optional(v.nullable(v.string())),
  always_allow_substitution: v.optional(v.boolean()),
  delivery_address: v.optional(v.looseObject({})),
});

export function createGuest({
  storeId = HOME_STORE,
  intent = null,
}: {
  storeId?: number;
  intent?: UserContext['intent'];
} = {}): Shopper {
  const id = nextId();
  const store = storeById(storeId);
  // Delivery requires a postal code.
  const deliveryPostalCode = (intent === 'delivery' && store?.address.postal_code) || '';
  const user: User = {
    id,
    ext_id: String(id),
    href: '/user',
    status: 'trial',
    store,
    context: { intent, shopping_mode: intent, storeNumber: storeId, deliveryPostalCode },
    loyalty_cards: [],
    social_accounts: [],
    always_allow_substitution: true,
    tl_linked: false,
    tl_user_id: null,
  };
  return { user };
}

/**
 * A seed's fields win over the guest defaults and over the 'complete' status. The context is
 * merged on its own and placed last, because a partial seed.user.context would otherwise replace
 * the whole default context.
 */
export const createSeedShoppers = () =>
  new Map(
    Object.entries<ShopperSeed>(shopperSeeds).map(([name, seed]) => {
      const { user } = createGuest(seed);
      const context = { ...user.context, ...seed.user.context };
      return [
        name,
        { user: { ...user, status: 'complete', ...seed.user, context }, password: SEED_PASSWORD, seed },
      ] as const;
    }),
  );

/** Merges the fields into the user and the user's context. The store is given by id, directly or in the context. */
export function updateUser(
  shopper: Shopper,
  { store_id, ext_store_id, context, ...fields }: v.InferOutput<typeof userBody>,
) {
  const { user } = shopper;
  let { store } = user;
  // A store_id of null removes the store, while a missing one falls back to the context's store
  // number. A null number there leaves the current store in place.
  const requestedId = store_id === undefined ? context?.storeNumber : store_id;
  if (store_id === null) store = undefined;
  else if (requestedId || ext_store_id) {
    // The external id wins if both are given. An unknown store throws before anything is assigned,
    // so the user stays unchanged.
    store = ext_store_id ? storeByExtId(ext_store_id) : storeById(Number(requestedId));
    if (!store) throw notFound('Store');
  }
  const storeNumber = store?.id;
  // storeNumber comes last so that it overrides the number sent in the context and matches the
  // store that was found.
  shopper.user = { ...user, ...fields, store, context: { ...user.context, ...(context as UserContext), storeNumber } };
  return shopper.user;
}

export const users: RouteModule = (app) => {
  app.get('/user', (context) => {
    if (!context.var.shopper) throw notFound('User');
    return context.json(context.var.shopper.user);
  });
  app.post('/users', async (context) => {
    const guest = createGuest();
    // The guest joins the session only after the body was accepted, so a rejected request leaves
    // the session's shopper as it was.
    updateUser(guest, await parseJsonBody(context, userBody));
    context.var.session.shopper = guest;
    return context.json(guest.user);
  });
  app.patch('/user', async (context) =>
    context.json(updateUser(context.var.shopper, await parseJsonBody(context, userBody))),
  );
  app.get('/user/context', (context) => context.json(context.var.shopper.user.context));
  app.patch('/user/context', async (context) => {
    const user = updateUser(context.var.shopper, { context: await parseJsonBody(context, contextBody) });
    return context.json(user.context);
  });
};
