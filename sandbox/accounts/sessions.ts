/*
 * Creates sessions, finds the one that a request belongs to and ends it at logout. A client first
 * posts to `/user_sessions` to get a token, which it then sends with each request. The middleware
 * turns the token into `session` and `shopper` on the context, where the route handlers read them.
 * A session starts without a shopper and gets one when somebody logs in.
 */
import type { Context } from 'hono';
import { getCookie, setCookie } from 'hono/cookie';
import * as v from 'valibot';
import { HttpError, nextId, parseJsonBody, type RouteModule, type Session, type Shopper, type World } from '../world';

const HOUR = 3_600_000;
const COOKIE = 'session';

/** Requests that are allowed before the session has a user. */
const REQUESTS_WITHOUT_USER = [
  'GET /user',
  'POST /users',
  'POST /auth/jwt',
  'GET /auth/external',
  'POST /auth/external',
];

/**
 * The 12 hours count from the start of the session; `getSession` checks the time but doesn't
 * extend it.
 */
export function startSession(world: World, shopper?: Shopper): Session {
  const session = { id: nextId(), token: crypto.randomUUID(), expires: Date.now() + 12 * HOUR, shopper };
  world.sessions.set(session.token, session);
  return session;
}

export function logIn(world: World, session: Session, shopper: Shopper) {
  const guest = session.shopper;
  session.shopper = shopper;
  // Without a different guest before the login, there is nothing to hand over, and the listeners
  // aren't called.
  if (!guest || guest === shopper) return;
  // A new account takes over the guest's store and shopping mode.
  if (!shopper.seed && !shopper.user.context?.intent)
    shopper.user = { ...shopper.user, store: guest.user.store, context: guest.user.context };
  // At this point, the session already belongs to the new shopper. Listeners get the guest first
  // and can carry over what they keep for that guest.
  for (const listener of world.onLogin) listener(guest, shopper);
}

/** The token is in the `Authorization` header or, with `authUseCookies`, in a cookie. */
const readToken = (context: Context, { config }: World) =>
  config.authUseCookies ? getCookie(context, COOKIE) : context.req.header('Authorization')?.replace('Bearer ', '');

/**
 * A missing token is handled like an unknown one. The two errors have different codes, so a client
 * can tell an ended session from an expired one.
 */
function getSession(world: World, token = ''): Session {
  const session = world.sessions.get(token);
  if (!session) throw new HttpError(401, 40102, 'You are not signed in any more. Please start again.');
  if (session.expires < Date.now()) throw new HttpError(401, 40103, 'Your session has expired.');
  return session;
}

export const sessions: RouteModule = (app, world) => {
  // Has to be registered before the middleware below, which would reject a client that has no
  // token yet.
  app.post('/user_sessions', async (context) => {
    await parseJsonBody(context, v.looseObject({ binary: v.picklist(['web-ecom', 'mobile-ecom']) }));
    const token = readToken(context, world);
    // Scripts can't delete an `HttpOnly` cookie, so a request with an expired session's cookie gets a new session.
    const isActive = (world.sessions.get(token ?? '')?.expires ?? 0) > Date.now();
    // An active token gets its own session back and a missing one starts a new session. With a
    // token that is unknown or expired, the mode decides: with cookies, a new session starts,
    // while with the header, `getSession` throws a 401.
    const session =
      token && (isActive || !world.config.authUseCookies) ? getSession(world, token) : startSession(world);
    // The path limits the cookie to API requests, and scripts on the page can't read it.
    if (world.config.authUseCookies)
      setCookie(context, COOKIE, session.token, { httpOnly: true, sameSite: 'Strict', path: '/api' });
    return context.json({ id: session.id, session_token: session.token });
  });
  app.use(async (context, next) => {
    const session = getSession(world, readToken(context, world));
    context.set('session', session);
    // Without a shopper, only the listed requests pass. They are compared without the API prefix,
    // so a GET of "/api/v2/user" is looked up as "GET /user".
    if (session.shopper) context.set('shopper', session.shopper);
    else if (!REQUESTS_WITHOUT_USER.includes(`${context.req.method} ${context.req.path.replace('/api/v2', '')}`))
      throw new HttpError(403, 40300, 'This session has no user yet.');
    await next();
  });
  /** Registers the device for push messages. */
  app.put('/user_sessions', async (context) => {
    const device_type = v.picklist(['ios', 'android', 'unknown']);
    await parseJsonBody(
      context,
      v.object({ device: v.object({ channel_id: v.pipe(v.string(), v.nonEmpty()), device_type }) }),
    );
    return context.json({});
  });
  app.delete('/auth', (context) => {
    world.sessions.delete(context.var.session.token);
    return context.json({});
  });
};
