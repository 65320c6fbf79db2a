/*
 * Serves the sign-in, registration and sign-out pages, most of which lead back to the shop through
 * `redirect_uri`. The sign-in page lists the shoppers of the world, and choosing one returns the
 * shopper's key in the parameters that the provider uses. Cancelling returns an error in the same
 * way. Registering creates a shopper and then redirects with a token. The pages read
 * `redirect_uri` from their query, so it has to be kept on the way from one to the next.
 */
import type { Context } from 'hono';
import { html } from 'hono/html';
import * as v from 'valibot';
import { findShopperByEmail, register } from '../accounts/shopperProfile';
import { createGuest } from '../accounts/users';
import { HttpError, nextId, type World } from '../world';
import type { OutsideRouteModule } from './index';
import { page } from './page';

const OWNER = 'Dunmore';

/**
 * `last_name` has to be sent but may be empty. The messages are shown to the shopper on the
 * registration page.
 */
const accountForm = v.object({
  first_name: v.pipe(v.string(), v.nonEmpty('Please tell us your name.')),
  last_name: v.string(),
  email: v.pipe(v.string(), v.email('Please enter a valid email address.')),
});

/** Adds the result to `redirect_uri`. Throws if it is not a page of the shop. */
function buildReturnUrl(context: Context, { shopUrl }: World, params: Record<string, string>) {
  // With the shop as base, a path such as "/account" leads into the shop, and a missing value
  // leads to its start page. A full URL ignores the base, which is why the origin is compared
  // afterwards.
  const target = new URL(context.req.query('redirect_uri') ?? '/', shopUrl);
  if (target.origin !== new URL(shopUrl).origin)
    throw new HttpError(400, 40001, 'This address is not a page of the shop.');
  // `set` replaces a parameter of the same name and keeps the others: "/account?tab=2" still has
  // its `tab` after a token is added.
  for (const [name, value] of Object.entries(params)) target.searchParams.set(name, value);
  return target.href;
}

/**
 * These are the parameters with which OAuth 2.0 reports a refused authorization.
 */
const CANCELLED = { error: 'access_denied', error_description: 'The sign-in was cancelled.' };

/** The retailer returns a token, other providers an authorization code. */
const getCallbackParams = (provider: string | undefined, name: string): Record<string, string> => {
  if (!provider) return { token: name };
  // Twitter gets the parameters of OAuth 1.0a, a token and a verifier, instead of a code and a
  // state.
  if (provider === 'twitter') return { oauth_token: name, oauth_verifier: '1' };
  return { code: name, state: '1' };
};

/** Login, registration and logout pages of the retailer, and login pages of other identity providers. */
export const loginPages: OutsideRouteModule = (outside, world) => {
  const loginPage = (context: Context, provider?: string) => {
    const links = [...world.shoppers].map(([name, { user, seed }]) => {
      // `filter` avoids a stray space if one of the names is missing. If both are, the email is
      // shown.
      const fullName = [user.first_name, user.last_name].filter(Boolean).join(' ') || user.email;
      return html`<li>
        <a class="person" href="${buildReturnUrl(context, world, getCallbackParams(provider, name))}">
          <strong>${fullName}</strong><br /><small>${seed?.about ?? user.email}</small>
        </a>
      </li>`;
    });
    // Added to the link for registration, so that page receives the same `redirect_uri`.
    const { search } = new URL(context.req.url);
    return page({
      title: 'Sign in',
      owner: provider ?? OWNER,
      body: html`
        <p class="muted">Who is shopping today?</p>
        <ul>${links}</ul>
        ${provider ? '' : html`<a class="button" href="/retailer/register${search}">Create an account</a>`}
        <a class="button plain" href="${buildReturnUrl(context, world, CANCELLED)}">Cancel</a>
      `,
    });
  };

  // The form has no `action`, so the browser posts to the present address and keeps `redirect_uri`
  // in the query. After a failed attempt, `values` fills the fields again.
  const registerPage = (context: Context, values: Record<string, unknown> = {}, error?: string) =>
    page({
      title: 'Create an account',
      owner: OWNER,
      body: html`
        ${error ? html`<p class="error" role="alert">${error}</p>` : ''}
        <form method="post">
          <div class="pair">
            <label>First name<input name="first_name" autocomplete="given-name" required value="${values.first_name ?? ''}" /></label>
            <label>Last name<input name="last_name" autocomplete="family-name" value="${values.last_name ?? ''}" /></label>
          </div>
          <label>Email<input name="email" type="email" autocomplete="email" required value="${values.email ?? ''}" /></label>
          <button class="button">Create account</button>
        </form>
        <a class="button plain" href="${buildReturnUrl(context, world, CANCELLED)}">Cancel</a>
      `,
    });

  outside.get('/retailer/sign-in', (context) => context.html(loginPage(context)));
  outside.get('/retailer/register', (context) => context.html(registerPage(context)));
  outside.post('/retailer/register', async (context) => {
    const values = await context.req.parseBody();
    const { success, output, issues } = v.safeParse(accountForm, values);
    // The email is looked up just for a valid form, as there is no checked `output` otherwise.
    const isTaken = success && findShopperByEmail(world, output.email);
    // An invalid form shows its first issue. For a taken email the form itself is valid and has no
    // issues, so the fallback message is used.
    if (!success || isTaken)
      return context.html(
        registerPage(context, values, issues?.[0].message ?? 'This email is already registered.'),
        400,
      );
    const shopper = createGuest();
    // Accounts created here get a loyalty card.
    const card_number = String(400_000_000_000 + nextId());
    const loyalty_cards = [{ card_number, primary_card: true, points_balance: 0 }];
    // The entries of the form come after the guest's fields and so replace them.
    shopper.user = { ...shopper.user, ...output, loyalty_cards };
    // Status 303 makes the browser open the shop's page with GET after this POST.
    return context.redirect(buildReturnUrl(context, world, { token: register(world, shopper) }), 303);
  });
  outside.get('/retailer/sign-out', (context) =>
    context.html(
      page({
        title: 'You are signed out',
        owner: OWNER,
        body: html`<p>See you soon!</p>
          <a class="button" href="${world.shopUrl}/">Back to the shop</a>`,
      }),
    ),
  );

  outside.get('/identity/:provider', (context) => {
    const provider = context.req.param('provider');
    const redirect = `/social-redirect/${encodeURIComponent(provider)}`;
    // Without a return address, the page redirects to itself with a default one, such as
    // "/social-redirect/twitter"; otherwise the shopper would end up on the start page. The second
    // request has the parameter, so this happens once.
    if (!context.req.query('redirect_uri'))
      return context.redirect(`${context.req.path}?redirect_uri=${encodeURIComponent(redirect)}`);
    return context.html(loginPage(context, provider));
  });
};
