/*
 * Creates guests and applies changes to user records. `POST /users` and both PATCH routes go
 * through `change`, which puts a new object into `shopper.user` instead of altering the old one.
 * Code that needs the current user must therefore read it from the shopper or use the returned
 * value, not a reference taken earlier.
 */
import * as v from 'valibot';
import type { User, UserContext } from '../app/shared/records/user';
import { storeById } from './stores';
import { type Area, bodyOf, nextId, notFound, type Shopper } from './world';

const DEFAULT_STORE = 312;

/**
 * Members not named here are let through and end up in the user's context.
 */
const contextBody = v.looseObject({
  intent: v.optional(v.nullable(v.picklist(['pickup', 'delivery', 'instore']))),
  shopping_mode: v.optional(v.nullable(v.picklist(['pickup', 'delivery', 'instore', 'catering']))),
  storeNumber: v.optional(v.nullable(v.number())),
});

const userBody = v.looseObject({
  store_id: v.optional(v.nullable(v.number())),
  ext_store_id: v.optional(v.string()),
  context: v.optional(contextBody),
});

export function newGuest({
  storeId = DEFAULT_STORE,
  intent = null,
}: {
  storeId?: number;
  intent?: UserContext['intent'];
} = {}): Shopper {
  const id = nextId();
  return {
    user: {
      id,
      ext_id: String(id),
      href: '/user',
      status: 'trial',
      store: storeById(storeId),
      context: { intent, shopping_mode: intent, storeNumber: storeId, deliveryPostalCode: '' },
      loyalty_cards: [],
    },
  };
}

/** Changes a user. His store is named by its id, and nothing takes it away; his context is changed member by member. */
function change(shopper: Shopper, { store_id, ext_store_id: _, context, ...fields }: v.InferOutput<typeof userBody>) {
  const { user } = shopper;
  const store = store_id === null ? undefined : store_id === undefined ? user.store : storeById(store_id);
  // Thrown before the user is replaced, so a request with an unknown store changes nothing.
  if (store_id && !store) throw notFound('Store');
  // The order matters: `id` and `status` come after the fields of the request, so a request can't
  // overwrite them.
  shopper.user = {
    ...user,
    ...(fields as Partial<User>),
    id: user.id,
    status: user.status,
    store,
    context: { ...user.context, ...(context as UserContext) },
  };
  return shopper.user;
}

export const users: Area = (app) => {
  app.get('/user', (context) => {
    // Sessions without a user get as far as this route, so the check is needed here.
    if (!context.var.shopper) throw notFound('User');
    return context.json(context.var.shopper.user);
  });
  app.post('/users', async (context) => {
    const body = await bodyOf(context, userBody);
    const guest = newGuest();
    // Runs before the guest is attached to the session. If it throws, the session keeps the
    // shopper it had, or none.
    change(guest, body);
    context.var.session.shopper = guest;
    return context.json(guest.user);
  });
  app.patch('/user', async (context) => context.json(change(context.var.shopper, await bodyOf(context, userBody))));
  app.get('/user/context', (context) => context.json(context.var.shopper.user.context));
  app.patch('/user/context', async (context) => {
    // Passes the body on as the context alone, so the user's store and other fields stay as they
    // are.
    const changed = change(context.var.shopper, { context: await bodyOf(context, contextBody) });
    return context.json(changed.context);
  });
};
