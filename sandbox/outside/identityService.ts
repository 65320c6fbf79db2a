/*
 * Answers the requests of the identity service, with one action for each path. All actions share
 * one form, which the route checks together with the API key before it runs the action. `login`
 * and `register` start a session, and the actions that need a login find the shopper by the
 * session id sent with the form. Success and expected errors both come back as JSON, told apart by
 * `errorCode`, which is 0 for success.
 */
import * as v from 'valibot';
import { signIdentity } from '../accounts/hostedIdentity';
import { resetPassword, sendResetLink } from '../accounts/passwords';
import { checkEmail, checkPassword, findShopperByEmail, register } from '../accounts/shopperProfile';
import { createGuest } from '../accounts/users';
import { HttpError, memoizeByOwner, type Shopper, type World } from '../world';
import type { OutsideRouteModule } from './index';

/**
 * Each action reads just some of the fields, so a missing one becomes an empty string instead of
 * making the form invalid.
 */
const text = v.optional(v.string(), '');
const form = v.object({
  apikey: v.string(),
  session: text,
  email: text,
  password: text,
  current: text,
  first_name: text,
  last_name: text,
  address1: text,
  city: text,
  province: text,
  postal_code: text,
});
type Form = v.InferOutput<typeof form>;

/** User ids by session of the identity service. */
const sessions = memoizeByOwner((_: World) => new Map<string, string>());

/** A hosted identity service, which stores the accounts. Its script renders the forms. */
export const identityService: OutsideRouteModule = (outside, world) => {
  const badRequest = (message: string) => new HttpError(400, 400002, message);

  // Returns the session id together with the signed identity, so the client gets both in one
  // response.
  function startSession(uid: string) {
    const session = crypto.randomUUID();
    sessions(world).set(session, uid);
    return { session, ...signIdentity(world, uid) };
  }
  // Throws before the action changes anything. The user id is returned as well, because `info` has
  // to sign it.
  function requireLogin({ session }: Form): [uid: string, shopper: Shopper] {
    const uid = sessions(world).get(session) ?? '';
    const shopper = world.shoppers.get(uid);
    if (!shopper) throw new HttpError(403, 403005, 'Unauthorized user');
    return [uid, shopper];
  }
  function checkedPassword({ password }: Form) {
    checkPassword(password);
    return password;
  }

  // The keys are the last part of the path. The fields of the returned object are merged into the
  // successful response.
  const actions: Record<string, (input: Form) => object> = {
    login({ email, password }) {
      const shopper = findShopperByEmail(world, email);
      // The search by email returns the shopper without the id, so the id is found by looking for
      // the same object in the map.
      const [uid] = [...world.shoppers].find(([, candidate]) => candidate === shopper) ?? [];
      // An unknown email and a wrong password give the same message.
      if (!uid || shopper?.password !== password) throw badRequest('Invalid login or password');
      return startSession(uid);
    },
    register(input) {
      const { email, first_name, last_name } = input;
      const shopper = createGuest();
      // Email and password are both checked before `register` is called, so a rejected form
      // creates no account.
      checkEmail(world, shopper, email);
      const password = checkedPassword(input);
      shopper.user = { ...shopper.user, email, first_name, last_name };
      return startSession(register(world, shopper, password));
    },
    forgot({ email }) {
      sendResetLink(world, email, '/change-password-gigya?pwrt=');
      return {};
    },
    reset(input) {
      // `session` is not looked up in `sessions` here, so a reset works without a login. The
      // password check is handed over as a function, which leaves it to `resetPassword` when to
      // run it.
      resetPassword(world, input.session, () => checkedPassword(input));
      return {};
    },
    change(input) {
      const [, shopper] = requireLogin(input);
      if (shopper.password !== input.current) throw badRequest('Your current password is incorrect.');
      shopper.password = checkedPassword(input);
      return {};
    },
    update(input) {
      const [, shopper] = requireLogin(input);
      const { email, first_name, last_name } = input;
      checkEmail(world, shopper, email);
      shopper.user = { ...shopper.user, email, first_name, last_name };
      return {};
    },
    address(input) {
      const [, shopper] = requireLogin(input);
      const { address1, city, province, postal_code } = input;
      // Copies the present address first, so fields that the form doesn't have are kept.
      const delivery_address = { ...shopper.user.delivery_address, address1, city, province, postal_code };
      shopper.user = { ...shopper.user, delivery_address };
      return {};
    },
    info(input) {
      const [uid, { user }] = requireLogin(input);
      // Where the address and the user have a field of the same name, that of the user wins.
      return { ...signIdentity(world, uid), profile: { ...user.delivery_address, ...user } };
    },
    logout({ session }) {
      sessions(world).delete(session);
      return {};
    },
  };

  outside.post('/identity-service/:action', async (context) => {
    const action = actions[context.req.param('action')];
    const { success, output } = v.safeParse(form, await context.req.json());
    try {
      // An unknown action, an invalid form and a wrong key get the same answer. The check has to
      // come before `action(output)`, which needs all three to be right.
      if (!action || !success || output.apikey !== world.config.gigya?.APIKey) throw badRequest('Invalid request');
      return context.json({ errorCode: 0, status: 'OK', statusReason: 'OK', ...action(output) });
    } catch (failure) {
      // Expected errors are sent with HTTP status 200, so the client has to look at `errorCode` or
      // `status`. Other errors are passed on to the server's error handler.
      if (!(failure instanceof HttpError)) throw failure;
      const { error, message } = failure;
      return context.json({ errorCode: error, status: 'FAIL', statusReason: 'Bad Request', errorMessage: message });
    }
  });
};
