import { getCookie } from 'hono/cookie';
import { html } from 'hono/html';
import { issueToken } from '../accounts/botCheck';
import { logIn } from '../accounts/sessions';
import { findShopperByEmail } from '../accounts/shopperProfile';
import { HttpError } from '../world';
import type { OutsideRouteModule } from './index';
import { page } from './page';

interface Mail {
  title: string;
  text: string;
  /** Target of the button. */
  link?: string;
  action?: string;
}

/** Parses a redirect URL. Throws if it has another origin. */
function requireOrigin(url: string, origin: string) {
  if (!URL.canParse(url) || new URL(url).origin !== origin)
    throw new HttpError(400, 40001, 'This address is not a page of the shop.');
  return new URL(url);
}

/** Services for the shop's own login forms: emails, bot check and single sign-on. */
export const loginServices: OutsideRouteModule = (outside, world) => {
  const createPasswordMail = (link: unknown) => ({
    title: 'Your new password',
    text: 'Somebody has asked for a new password for your account. If it was you, choose one within the hour.',
    link: String(link),
    action: 'Choose a new password',
  });
  outside.get('/mails', (context) => {
    const mails = world.outsideRequests.filter(({ service }) => service === 'mail').reverse();
    return context.html(
      page({
        title: 'Mails',
        owner: 'What the shop has sent',
        body: mails.length
          ? html`<ul>${mails.map(({ path, body }) => {
              const mail = typeof body === 'object' ? (body as Mail) : createPasswordMail(body);
              return html`<li class="person">
                <small>To ${path}</small>
                <h2>${mail.title}</h2>
                <p>${mail.text}</p>
                ${mail.link ? html`<a class="button" href="${mail.link}">${mail.action}</a>` : ''}
              </li>`;
            })}</ul>`
          : html`<p>There are none yet.</p>`,
      }),
    );
  });

  outside.post('/botCheck/tokens', async (context) => {
    const { signature } = await context.req.json();
    return context.json({ token: issueToken(world, signature) });
  });

  // Below "/api", so that the browser sends the shop's session cookie: its path is "/api", and cookies ignore the port.
  outside.post('/api/single-sign-on', async (context) => {
    const { username = '', password, redirectTo = '' } = (await context.req.parseBody()) as Record<string, string>;
    const redirect = requireOrigin(redirectTo, world.outsideUrl);
    const returnUrl = requireOrigin(redirect.searchParams.get('relayState') ?? '', world.shopUrl);
    const shopper = findShopperByEmail(world, username);
    const session = world.sessions.get(getCookie(context, 'session') ?? '');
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
  outside.get('/api/single-sign-on/return', (context) =>
    context.redirect(requireOrigin(context.req.query('relayState') ?? '', world.shopUrl).href),
  );
};
