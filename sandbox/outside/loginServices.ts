/*
 * Provides a page with the sent emails, tokens for the bot check, and single sign-on. Single
 * sign-on checks the posted login, logs in the session named by the cookie, and redirects to an
 * address on this server. The return route then sends the browser on to the shop page in
 * `relayState`.
 */
import { getCookie } from 'hono/cookie';
import { html } from 'hono/html';
import { issueToken } from '../accounts/botCheck';
import { logIn } from '../accounts/sessions';
import { findShopperByEmail } from '../accounts/shopperProfile';
import { HttpError } from '../world';
import type { OutsideRouteModule } from './index';
import { page } from './page';

/** Parses a redirect URL. Throws if it has another origin. */
function requireOrigin(url: string, origin: string) {
  // `canParse` comes first, because `new URL` would throw a TypeError for an empty or relative
  // address instead of the HttpError expected here.
  if (!URL.canParse(url) || new URL(url).origin !== origin)
    throw new HttpError(400, 40001, 'This address is not a page of the shop.');
  return new URL(url);
}

/** Services for the shop's own login forms: emails, bot check and single sign-on. */
export const loginServices: OutsideRouteModule = (outside, world) => {
  outside.get('/mails', (context) => {
    // `toReversed` returns a copy, so the page starts with the last email while the order of
    // `world.mails` stays the same.
    const mails = world.mails.toReversed().map(
      ({ to, title, text, link }) => html`<li class="person">
        <small>To ${to}</small>
        <h2>${title}</h2>
        <p>${text}</p>
        ${link && html`<a class="button" href="${link.url}">${link.label}</a>`}
      </li>`,
    );
    const body = mails.length ? html`<ul>${mails}</ul>` : html`<p>There are none yet.</p>`;
    return context.html(page({ title: 'Emails', owner: 'What the shop has sent', body }));
  });

  outside.post('/botCheck/tokens', async (context) => {
    const { signature } = await context.req.json();
    return context.json({ token: issueToken(world, signature) });
  });

  // Below "/api", so that the browser sends the shop's session cookie: its path is "/api", and cookies ignore the port.
  outside.post('/api/single-sign-on', async (context) => {
    const { username = '', password, redirectTo = '' } = (await context.req.parseBody()) as Record<string, string>;
    // Both addresses are checked before the login, so a wrong one throws while the session is
    // still unchanged. `redirectTo` has to be on this server, and the `relayState` inside it has
    // to be a page of the shop.
    const redirect = requireOrigin(redirectTo, world.outsideUrl);
    const returnUrl = requireOrigin(redirect.searchParams.get('relayState') ?? '', world.shopUrl);
    const shopper = findShopperByEmail(world, username);
    const session = world.sessions.get(getCookie(context, 'session') ?? '');
    // A shopper without a password is refused. Otherwise a form without one would match, since
    // both values would be undefined.
    if (session && shopper?.password && shopper.password === password) {
      logIn(world, session, shopper);
      return context.redirect(redirect.href, 303);
    }
    return context.html(
      page({
        title: 'That didn’t work',
        owner: 'Dunmore',
        body: html`<p class="error" role="alert">Your email or password is incorrect.</p>
          <a class="button" href="${returnUrl.href}">Try again</a>`,
      }),
      401,
    );
  });
  // Checks `relayState` again, because this address can also be opened without the step before it.
  outside.get('/api/single-sign-on/return', (context) =>
    context.redirect(requireOrigin(context.req.query('relayState') ?? '', world.shopUrl).href),
  );
};
