/*
 * Adds an EBT card in two steps. A registered shopper first gets a session id, and posting that id
 * later turns the digits stored under it into the shopper's card. Sessions belong to the world and
 * are exported for other code to fill in, while cards belong to the shopper.
 */
import * as v from 'valibot';
import {
  HttpError,
  memoizeByOwner,
  nextId,
  parseJsonBody,
  type RouteModule,
  requireRegistered,
  type Shopper,
  type World,
} from '../world';

/** Last four digits of the tokenized EBT card by session id. */
export const ebtSessions = memoizeByOwner((_: World) => new Map<string, string | undefined>());
const ebtCardOf = memoizeByOwner((_: Shopper): { card?: { card_last_four: string; instrument_id: string } } => ({}));

/** EBT cards, one per shopper. */
export const ebt: RouteModule = (app, world) => {
  app.get('/payment/ebt/card', (context) => context.json(ebtCardOf(context.var.shopper).card ?? {}));
  app.get('/payment/ebt/session_token', (context) => {
    requireRegistered(context);
    const ebt_session_id = crypto.randomUUID();
    // The session has no digits yet. Posting the card before they are set fails with the 400
    // below.
    ebtSessions(world).set(ebt_session_id, undefined);
    return context.json({ ebt_session_id });
  });
  app.post('/payment/ebt/card', async (context) => {
    const shopper = requireRegistered(context);
    const { ebt_session_id } = await parseJsonBody(context, v.object({ ebt_session_id: v.optional(v.string(), '') }));
    const card_last_four = ebtSessions(world).get(ebt_session_id);
    if (!card_last_four) throw new HttpError(400, 40016, 'This card could not be added. Please check its number.');
    // Reached only on success, so a session adds one card, but can be tried again after a failure.
    ebtSessions(world).delete(ebt_session_id);
    ebtCardOf(shopper).card = { card_last_four, instrument_id: String(nextId()) };
    return context.json(ebtCardOf(shopper).card);
  });
  app.post('/payment/ebt/deactivate', async (context) => {
    const shopper = requireRegistered(context);
    await parseJsonBody(context, v.object({ ebt_card_id: v.union([v.string(), v.number()]) }));
    ebtCardOf(shopper).card = undefined;
    return context.json({});
  });
};
