/*
 * Signs shoppers in by password or through an identity provider, links accounts, and changes or
 * resets passwords. Both ways of signing in find a registered shopper first and then hand him to
 * signIn together with the session. The two reset routes share a map of tokens that lives as long
 * as this registration of the routes. Problems are thrown as Refusal, so the steps after a failed
 * check do not run.
 */
import * as v from 'valibot';
import { signIn } from './sessions';
import { checkPassword } from './shopperProfile';
import { type Area, bodyOf, Refusal, registered, type Shopper, type World } from './world';

const newPasswords = { new_password: v.string(), confirm_new_password: v.string() };

/**
 * Callers assign the returned password directly. As both checks throw, a rejected password leaves
 * the old one in place.
 */
function checkNewPassword({ new_password, confirm_new_password }: Record<keyof typeof newPasswords, string>) {
  checkPassword(new_password);
  if (new_password !== confirm_new_password) throw new Refusal(400, 40002, 'The passwords do not match.');
  return new_password;
}

/**
 * Ignores upper and lower case on both sides. Users without an email never match, and the first
 * match wins.
 */
const byEmail = (world: World, email: string) =>
  [...world.shoppers.values()].find(({ user }) => user.email?.toLowerCase() === email.toLowerCase());

const loginBody = v.object({
  identifier: v.string(),
  password: v.string(),
  /** The account with another provider that is to belong to this one from now on. */
  social_account: v.nullish(v.looseObject({ provider: v.string(), signature: v.optional(v.string(), '') })),
});

/**
 * An invalid redirect_response is rejected here, so new URL in answerOf gets an address that it
 * can parse. The loose identifier_data lets uid through, which answerOf reads.
 */
const externalBody = v.object({
  identifier_polytype: v.string(),
  identifier_data: v.looseObject({ redirect_response: v.optional(v.pipe(v.string(), v.url())) }),
  includes_access_token: v.optional(v.boolean()),
});

/** What an identity provider answered: in the address that led back from it, or to a plug-in of the phone. */
function answerOf({
  identifier_data: { redirect_response, uid },
  includes_access_token,
}: v.InferOutput<typeof externalBody>) {
  if (!redirect_response) return String(uid ?? (includes_access_token ? 'emma' : ''));
  const { searchParams } = new URL(redirect_response);
  // The order of the names decides, not the order in the address: "?jwt=x&code=y" gives "y". Empty
  // parameters are skipped like missing ones.
  return ['token', 'code', 'jwt', 'oauth_token'].map((name) => searchParams.get(name)).find(Boolean) ?? '';
}

export const auth: Area = (app, world) => {
  // Maps each reset token to the shopper whose password it may change.
  const resets = new Map<string, Shopper>();

  app.post('/auth/jwt', async (context) => {
    const { identifier, password, social_account } = await bodyOf(context, loginBody);
    const shopper = byEmail(world, identifier);
    // A shopper without a password cannot sign in this way. An unknown email and a wrong password
    // get the same answer.
    if (!shopper?.password || shopper.password !== password)
      throw new Refusal(401, 40101, 'Your email or password is incorrect.');
    signIn(world, context.var.session, shopper);
    if (social_account) {
      // Drops an earlier entry of the same provider, so linking it again replaces the entry
      // instead of adding a second one. Accounts with other providers stay.
      const others = shopper.user.social_accounts?.filter(({ provider }) => provider !== social_account.provider) ?? [];
      shopper.user = { ...shopper.user, social_accounts: [...others, { ...social_account, status: true }] };
    }
    return context.json({ session_token: context.var.session.token });
  });

  app.get('/auth/external', (context) => {
    const provider = encodeURIComponent(context.req.query('identifier_polytype') ?? '');
    return context.json({ identifier_url: `${world.outsideUrl}/identity/${provider}` });
  });

  /** The provider's answer names one of the registered shoppers, or what he still has to do. */
  app.post('/auth/external', async (context) => {
    const body = await bodyOf(context, externalBody);
    const { identifier_polytype } = body;
    const answer = answerOf(body);
    // The status is false because nothing is linked yet. /auth/jwt stores the account with status
    // true once the shopper signs in with a password and sends it along.
    const social_accounts = [{ provider: identifier_polytype, status: false, signature: 'signed' }];
    const reply = { identifier_polytype, session_token: context.var.session.token };
    if (answer === 'registration' || answer === 'link' || answer === 'loyalty')
      return context.json({
        ...reply,
        action: answer,
        social_email: answer === 'link' ? 'emma@example.com' : 'ada@example.com',
        user: { social_accounts },
        user_reg_info: { first_name: 'Ada', last_name: 'Moreno', phone_number: '9195550199' },
      });
    const shopper = world.shoppers.get(answer === 'abc' ? 'emma' : answer);
    if (!shopper) throw new Refusal(401, 40101, 'We could not sign you in. Please try again.');
    signIn(world, context.var.session, shopper);
    return context.json({ ...reply, action: 'login' });
  });

  app.post('/auth/link_account', async (context) => {
    const shopper = registered(context);
    // The body is parsed only for its checks: an empty code is rejected before the user is marked
    // as linked.
    await bodyOf(context, v.object({ code: v.pipe(v.string(), v.nonEmpty()), redirect_response: v.string() }));
    shopper.user = { ...shopper.user, tl_linked: true, tl_user_id: `tl-${shopper.user.id}` };
    return context.json({});
  });

  app.post('/auth/client_signature', async (context) => {
    await bodyOf(context, v.object({ page_url: v.string(), callback: v.string() }));
    return context.json({ client_signature: crypto.randomUUID() });
  });

  app.put('/user/password_reset', async (context) => {
    const { email } = await bodyOf(context, v.object({ email: v.pipe(v.string(), v.email()) }));
    // The reply is the same whether or not a shopper was found. The token and the mail exist only
    // for a known address.
    const shopper = byEmail(world, email);
    if (shopper) {
      const token = crypto.randomUUID();
      resets.set(token, shopper);
      world.sent.push({ party: 'mail', path: email, body: `${world.shopUrl}/change-password?resetToken=${token}` });
    }
    return context.json({ message: 'If we know this address, a mail with a link is on its way to you.' });
  });
  app.put('/user/password_reset/:token', async (context) => {
    const token = context.req.param('token');
    const shopper = resets.get(token);
    if (!shopper) throw new Refusal(400, 40003, 'This link is no longer valid. Please ask for a new one.');
    shopper.password = checkNewPassword(await bodyOf(context, v.object(newPasswords)));
    // The token is removed only after the new password was accepted. A shopper who mistypes the
    // confirmation can therefore try again with the same link, but cannot use it after a
    // successful change.
    resets.delete(token);
    return context.json({ message: 'Your password has been changed.' });
  });
  app.put('/user/change_password', async (context) => {
    const shopper = registered(context);
    const passwords = await bodyOf(context, v.object({ old_password: v.string(), ...newPasswords }));
    // Checked before the new password, so a wrong current password is reported first. A shopper
    // without a password is refused too, because no string equals undefined.
    if (passwords.old_password !== shopper.password)
      throw new Refusal(400, 40002, 'Your current password is incorrect.');
    shopper.password = checkNewPassword(passwords);
    return context.json({});
  });
};
