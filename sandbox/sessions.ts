/*
 * Connects requests to sessions, and sessions to shoppers. The middleware looks up the session for
 * the token in the Authorization header and puts it and its shopper on the context, where the
 * routes read them. `POST /user_sessions` is registered before the middleware, since a client
 * calling it may not have a session yet. Sessions live in `world.sessions`, keyed by token.
 */
import * as v from 'valibot';
import { newGuest } from './users';
import { type Area, bodyOf, nextId, Refusal, type Session, type Shopper, type World } from './world';

const HOURS = 3_600_000;

/** What is asked before there is a user. */
const WITHOUT_USER = ['GET /user', 'POST /users', 'POST /auth/jwt', 'GET /auth/external', 'POST /auth/external'];

export function startSession(world: World, shopper?: Shopper): Session {
  // The expiry is set once, 12 hours ahead, and nothing here extends it when the session is used.
  const session = { id: nextId(), token: crypto.randomUUID(), expires: Date.now() + 12 * HOURS, shopper };
  world.sessions.set(session.token, session);
  return session;
}

export function signIn(world: World, session: Session, shopper: Shopper) {
  // Must be read before the next line replaces it. The listeners need both shoppers to carry
  // things over from one to the other.
  const guest = session.shopper;
  session.shopper = shopper;
  if (!guest || guest === shopper) return;
  // A new account begins where the guest was.
  if (!shopper.ready && !shopper.user.context?.intent)
    shopper.user = { ...shopper.user, store: guest.user.store, context: guest.user.context };
  for (const listener of world.onSignIn) listener(guest, shopper);
}

/** The first client sends no token yet: its session is the latest one. */
function interimSession(world: World) {
  // A Map keeps the order of insertion, so the last value is the session started most recently.
  const session = [...world.sessions.values()].at(-1);
  if (session) session.shopper ??= newGuest();
  return session;
}

/** Every request but the first says which session it belongs to. */
function sessionOf(world: World, authorization: string | undefined): Session | undefined {
  if (!authorization) return interimSession(world);
  const session = world.sessions.get(authorization.replace('Bearer ', ''));
  if (!session) throw new Refusal(401, 40102, 'You are not signed in any more. Please start again.');
  if (session.expires < Date.now()) throw new Refusal(401, 40103, 'Your session has expired.');
  return session;
}

export const sessions: Area = (app, world) => {
  app.post('/user_sessions', async (context) => {
    await bodyOf(context, v.looseObject({ binary: v.picklist(['web-ecom', 'mobile-ecom']) }));
    const authorization = context.req.header('Authorization');
    // A client that sends a known token gets its session back. An unknown or expired token throws
    // in `sessionOf` and doesn't lead to a new session.
    const session = (authorization && sessionOf(world, authorization)) || startSession(world);
    return context.json({ id: session.id, session_token: session.token });
  });
  app.use(async (context, next) => {
    const session = sessionOf(world, context.req.header('Authorization'));
    if (!session) throw new Refusal(401, 40102, 'Please start a session first.');
    context.set('session', session);
    // A session without a user gets no further than the routes in `WITHOUT_USER`. The comparison
    // is exact: 'GET /api/v2/user' becomes 'GET /user' and passes, while 'GET /user/context' is
    // refused.
    if (session.shopper) context.set('shopper', session.shopper);
    else if (!WITHOUT_USER.includes(`${context.req.method} ${context.req.path.replace('/api/v2', '')}`))
      throw new Refusal(403, 40300, 'This session has no user yet.');
    await next();
  });
  app.put('/user_sessions', (context) => context.json({}));
  app.delete('/auth', (context) => {
    world.sessions.delete(context.var.session.token);
    return context.json({});
  });
};
