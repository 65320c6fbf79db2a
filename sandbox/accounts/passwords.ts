/*
 * Changes passwords, either for a signed-in shopper who knows the current one or through an
 * emailed link. `sendResetLink` stores a random token with the shopper and an expiry time, and
 * `resetPassword` exchanges that token for a new password. Both are exported and take the page or
 * the source of the password as a parameter, so that other flows can reuse them with their own
 * page and checks.
 */
import * as v from 'valibot';
import {
  HttpError,
  memoizeByOwner,
  parseJsonBody,
  type RouteModule,
  requireRegistered,
  type Shopper,
  type World,
} from '../world';
import { checkPassword, findShopperByEmail } from './shopperProfile';

const HOUR = 3_600_000;

const newPasswordFields = { new_password: v.string(), confirm_new_password: v.string() };

/**
 * Checks the strength before the confirmation, so a weak password is reported even if the two
 * entries differ too.
 */
function checkNewPassword({ new_password, confirm_new_password }: Record<keyof typeof newPasswordFields, string>) {
  checkPassword(new_password);
  if (new_password !== confirm_new_password) throw new HttpError(400, 40002, 'The passwords do not match.');
  return new_password;
}

/**
 * Reset requests by token. A second request adds another token and leaves earlier ones valid until
 * they expire or are used.
 */
const passwordResets = memoizeByOwner((_: World) => new Map<string, { shopper: Shopper; expires: number }>());

/** Emails a link to the page, with a token appended. Does nothing if the email is unknown. */
export function sendResetLink(world: World, email: string, page: string) {
  // Returning silently lets the route give the same reply for every address, known or not.
  const shopper = findShopperByEmail(world, email);
  if (!shopper) return;
  const token = crypto.randomUUID();
  passwordResets(world).set(token, { shopper, expires: Date.now() + HOUR });
  world.mails.push({
    to: email,
    title: 'Your new password',
    text: 'Somebody has asked for a new password for your account. If it was you, choose one within the hour.',
    link: { url: `${world.shopUrl}${page}${token}`, label: 'Choose a new password' },
  });
}

/** Sets a new password. The token stays valid if `getNewPassword` throws. */
export function resetPassword(world: World, token: string, getNewPassword: () => string) {
  // An unknown token gives no shopper, so it gets the same error as an expired one.
  const { shopper, expires = 0 } = passwordResets(world).get(token) ?? {};
  if (!shopper || expires < Date.now())
    throw new HttpError(400, 40003, 'This link is no longer valid. Please ask for a new one.');
  // The order matters: if `getNewPassword` throws, the deletion below isn't reached and the
  // shopper can try again with the same link.
  shopper.password = getNewPassword();
  passwordResets(world).delete(token);
}

export const passwords: RouteModule = (app, world) => {
  app.put('/user/password_reset', async (context) => {
    const { email } = await parseJsonBody(context, v.object({ email: v.pipe(v.string(), v.email()) }));
    // The token is appended as it is, so the path has to end with the parameter's equals sign.
    sendResetLink(world, email, '/change-password?resetToken=');
    return context.json({ message: 'If we know this address, a mail with a link is on its way to you.' });
  });
  app.put('/user/password_reset/:token', async (context) => {
    const body = await parseJsonBody(context, v.object(newPasswordFields));
    // Passed as a function so that the token is checked first. With an expired link, the shopper
    // learns that before any complaint about the password.
    resetPassword(world, context.req.param('token'), () => checkNewPassword(body));
    return context.json({ message: 'Your password has been changed.' });
  });
  app.put('/user/change_password', async (context) => {
    const shopper = requireRegistered(context);
    const body = await parseJsonBody(context, v.object({ old_password: v.string(), ...newPasswordFields }));
    if (body.old_password !== shopper.password) throw new HttpError(400, 40002, 'Your current password is incorrect.');
    shopper.password = checkNewPassword(body);
    return context.json({});
  });
};
