/*
 * Signs shoppers in, either with email and password or with an account of an identity provider.
 * Each way ends in `logIn`, which attaches the shopper found to the session that the request
 * already has, so the session's token stays the same. For an external login, the page first asks
 * for the provider's address and later posts what the provider returned. That is resolved to a key
 * of `world.shoppers` or to an action that the page still has to take.
 */
import * as v from 'valibot';
import { HttpError, parseJsonBody, type RouteModule } from '../world';
import { importAccount } from './accountLinks';
import { botCheckSchema, issueSignature, verifyBotCheck } from './botCheck';
import { verifyIdentity } from './hostedIdentity';
import { logIn } from './sessions';
import { findShopperByEmail } from './shopperProfile';

const loginBody = v.object({
  identifier: v.string(),
  password: v.string(),
  recaptcha: botCheckSchema,
  /** Account of another identity provider, to be linked to this one. */
  social_account: v.nullish(v.looseObject({ provider: v.string(), signature: v.optional(v.string(), '') })),
});

const externalBody = v.object({
  identifier_polytype: v.string(),
  identifier_data: v.looseObject({ redirect_response: v.optional(v.pipe(v.string(), v.url())) }),
  includes_access_token: v.optional(v.boolean()),
});

/** Returns the shopper's name from the provider's callback URL, or Emma's for a token from a phone plug-in. */
function readIdentity({
  identifier_data: { redirect_response },
  includes_access_token,
}: v.InferOutput<typeof externalBody>) {
  // Without a callback URL, only the flag for an access token leads to a shopper. Otherwise, the
  // empty name makes the login fail with a 401.
  if (!redirect_response) return includes_access_token ? 'emma' : '';
  const { searchParams } = new URL(redirect_response);
  // Providers name their parameter differently. The first one with a value wins, in this order,
  // and empty ones are skipped: "?code=&jwt=emma" gives "emma".
  return ['token', 'code', 'jwt', 'oauth_token'].map((name) => searchParams.get(name)).find(Boolean) ?? '';
}

export const auth: RouteModule = (app, world) => {
  app.post('/auth/jwt', async (context) => {
    const { identifier, password, recaptcha, social_account } = await parseJsonBody(context, loginBody);
    verifyBotCheck(world, recaptcha);
    const shopper = findShopperByEmail(world, identifier);
    // An unknown email, a shopper without a password and a wrong password get the same reply, so
    // it doesn't tell which emails are registered.
    if (!shopper?.password || shopper.password !== password)
      throw new HttpError(401, 40101, 'Your email or password is incorrect.');
    logIn(world, context.var.session, shopper);
    if (social_account) {
      // An entry of the same provider is replaced rather than duplicated, so the list has at most
      // one new entry per login and keeps those of other providers.
      const others = shopper.user.social_accounts?.filter(({ provider }) => provider !== social_account.provider) ?? [];
      shopper.user = { ...shopper.user, social_accounts: [...others, { ...social_account, status: true }] };
    }
    return context.json({ session_token: context.var.session.token });
  });

  app.get('/auth/external', (context) => {
    const provider = encodeURIComponent(context.req.query('identifier_polytype') ?? '');
    return context.json({ identifier_url: `${world.outsideUrl}/identity/${provider}` });
  });

  /**
   * Logs in the shopper that the identity provider returns, or responds with the required action: registration, link or
   * loyalty.
   */
  app.post('/auth/external', async (context) => {
    const body = await parseJsonBody(context, externalBody);
    const { identifier_polytype } = body;
    // Gigya's data has a signature that must match one issued by `signIdentity`, and yields the
    // user id. For other providers, the value from the callback is used as the shopper's name.
    const identity = identifier_polytype === 'gigya' ? verifyIdentity(world, body.identifier_data) : readIdentity(body);
    const social_accounts = [{ provider: identifier_polytype, status: false, signature: 'signed' }];
    const reply = { identifier_polytype, session_token: context.var.session.token };
    // These three values are outcomes, not shopper names. The session isn't logged in, but its
    // token is returned so that the page can continue with it.
    if (identity === 'registration' || identity === 'link' || identity === 'loyalty')
      return context.json({
        ...reply,
        action: identity,
        social_email: identity === 'link' ? 'emma@example.com' : 'ada@example.com',
        user: { social_accounts },
        user_reg_info: { first_name: 'Ada', last_name: 'Moreno', phone_number: '9195550199' },
      });
    // Unit tests log in with the token "abc".
    const shopper = world.shoppers.get(identity === 'abc' ? 'emma' : identity);
    if (!shopper) throw new HttpError(401, 40101, 'We could not sign you in. Please try again.');
    logIn(world, context.var.session, shopper);
    // Coming back from Trellisco with this type also links the account and marks it as imported,
    // in addition to the login.
    if (identifier_polytype === 'trellisco_link') importAccount(shopper);
    return context.json({ ...reply, action: 'login' });
  });

  app.post('/auth/client_signature', async (context) => {
    await parseJsonBody(context, v.object({ page_url: v.string(), callback: v.string() }));
    return context.json({ client_signature: issueSignature(world) });
  });
};
