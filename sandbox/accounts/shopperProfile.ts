/*
 * Reads and updates a shopper's profile, and turns a guest into a registered shopper with the same
 * request. The PATCH handler first runs its checks, then merges the fields into `shopper.user`,
 * and finally does the extra steps of a registration. Because the checks come first, a rejected
 * request leaves the profile as it was. The helpers for emails, passwords and registration are
 * exported, so that other ways to sign up or change an account follow the same rules.
 */
import * as v from 'valibot';
import type { User, UserAddress } from '../../app/shared/records/user';
import { findGift, redeemGiftCode } from '../membership/subscriptions';
import { HttpError, parseJsonBody, type RouteModule, type Shopper, type World } from '../world';
import { addAddress } from './addresses';
import { botCheckSchema, verifyBotCheck } from './botCheck';
import { startSession } from './sessions';
import { updateUser } from './users';

const PHONE_KEYS = ['mobile_phone_number', 'home_phone_number', 'work_phone_number', 'other_phone_number'] as const;
/**
 * Null and undefined differ: null is stored and so clears a field, while an absent field keeps its
 * value.
 */
const text = v.optional(v.nullable(v.string()));
const address = v.looseObject({
  first_name: text,
  last_name: text,
  address1: text,
  address2: text,
  city: text,
  province: text,
  postal_code: text,
});

const profileBody = v.object({
  email: v.optional(v.string()),
  password: v.optional(v.string()),
  first_name: text,
  last_name: text,
  birthday: text,
  gender: text,
  primary_number_key: text,
  phone_numbers: v.optional(v.record(v.string(), v.nullable(v.string()))),
  ...Object.fromEntries(PHONE_KEYS.map((key) => [key, text])),
  loyalty_cards: v.optional(v.array(v.looseObject({ card_number: v.string() }))),
  loyalty_card_number: v.optional(v.string()),
  delivery_address: v.optional(address),
  billing_address: v.optional(address),
  social_accounts: v.optional(v.array(v.looseObject({ provider: v.string(), status: v.boolean() }))),
  ext_data: v.optional(v.looseObject({})),
  tl_import_opt_out: v.optional(v.boolean()),
  store_id: v.optional(v.number()),
  accept_terms: v.optional(v.boolean()),
  enterprise_subscription_code: v.optional(v.string()),
  recaptcha: botCheckSchema,
});

/**
 * The minimum for an entry in the address book. Names and province may be missing.
 */
const isComplete = (home: UserAddress | undefined) => Boolean(home?.address1 && home.city && home.postal_code);

const badRequest = (message: string) => new HttpError(400, 40002, message, { dev_message: message });

export const findShopperByEmail = (world: World, email: string) =>
  [...world.shoppers.values()].find(({ user }) => user.email?.toLowerCase() === email.toLowerCase());

/**
 * The shopper's own email is accepted, also in different case, because only a match with another
 * shopper is an error.
 */
export function checkEmail(world: World, shopper: Shopper, email: string) {
  if (!v.is(v.pipe(v.string(), v.email()), email)) throw badRequest('This is not a valid email address.');
  const other = findShopperByEmail(world, email);
  if (other && other !== shopper) throw badRequest('This email is already registered.');
}

export function checkPassword(password: string) {
  if (password.length < 8 || !/[a-z]/i.test(password) || !/\d/.test(password))
    throw badRequest('Password must be a minimum of 8 characters and contain at least 1 letter and 1 number.');
}

/** "MM/DD/YYYY" */
function checkBirthday(birthday: string) {
  // Missing parts become 0 and text becomes NaN, and both fail the comparison below.
  const [month = 0, day = 0, year = 0] = birthday.split('/').map(Number);
  const date = new Date(year, month - 1, day);
  // `Date` rolls impossible days over instead of failing: "02/30/2000" becomes March 1, whose
  // month differs from the one entered, so it's rejected.
  if (date.getMonth() !== month - 1 || date.getDate() !== day) throw badRequest('Invalid birthday.');
  if (date.getTime() > Date.now()) throw badRequest('Your birthday cannot be in the future.');
}

/** Validates the additional fields of a registration. */
function checkNewAccount(world: World, fields: v.InferOutput<typeof profileBody>) {
  // Uses up the bot check's token, even if a later check fails, so another attempt needs a new
  // token.
  verifyBotCheck(world, fields.recaptcha);
  checkPassword(fields.password ?? '');
  // `primary_number_key` names the field to check, for example "mobile_phone_number". A
  // registration without a primary number passes.
  const phone = Object.entries(fields).find(([name]) => name === fields.primary_number_key)?.[1];
  // Only digits count: "(919) 555-0199" has 10 and passes.
  if (phone && String(phone).replace(/\D/g, '').length < 10)
    throw new HttpError(400, 40301, 'This telephone number is too short.');
  if (world.config.collectTermsAcceptanceDuringRegistration && !fields.accept_terms)
    throw badRequest('Please agree to our terms.');
}

/** Turns a guest into a registered shopper. Returns the name for the identity providers. */
export function register(world: World, shopper: Shopper, password?: string) {
  shopper.user = { ...shopper.user, status: 'complete' };
  shopper.password = password;
  const name = `shopper-${shopper.user.id}`;
  // Makes the shopper known to `findShopperByEmail` and to external logins, which look up this
  // name, such as "shopper-42" for the id 42. Without a password, only the external logins work.
  world.shoppers.set(name, shopper);
  return name;
}

/**
 * When spread over a record, an undefined value would overwrite the stored one. Nulls stay,
 * because they clear a field.
 */
const omitUndefined = (record: object) =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined));

export const profile: RouteModule = (app, world) => {
  app.get('/user/profile', (context) => {
    const { store: _, ...fields } = context.var.shopper.user;
    return context.json(fields);
  });

  app.patch('/user/profile', async (context) => {
    const { shopper } = context.var;
    const body = await parseJsonBody(context, profileBody);
    // Takes out what must not be copied to the user as it is. The password, for example, belongs
    // to the shopper and would otherwise be returned with the profile.
    const { password, phone_numbers, loyalty_card_number, store_id, accept_terms, recaptcha, ...otherFields } = body;
    const { enterprise_subscription_code: code, ...fields } = otherFields;
    const { user } = shopper;
    // Only a guest who sends both email and password registers. In other cases, the request is a
    // plain update and a password in it is ignored.
    const isNew = user.status === 'trial' && Boolean(fields.email && password);
    if (fields.email !== undefined && fields.email !== user.email) checkEmail(world, shopper, fields.email);
    if (isNew) checkNewAccount(world, body);
    // The result isn't needed, but an error thrown here stops the registration before anything is
    // stored. The code is redeemed only at the end.
    if (isNew && code) findGift(world, code);
    if (fields.birthday) checkBirthday(fields.birthday);
    const { postal_code } = fields.delivery_address ?? {};
    if (postal_code && !/^\d{5}$/.test(postal_code)) throw badRequest('Zip code is invalid.');
    const currentCards = user.loyalty_cards ?? [];
    // A single card number replaces the whole list and takes precedence over `loyalty_cards`. With
    // neither, the current cards stay.
    const cards = loyalty_card_number ? [{ card_number: loyalty_card_number }] : fields.loyalty_cards;
    // Later spreads win. Addresses are merged field by field, so sending only a city keeps the
    // street. A card starts with 0 points, then gets the stored values of the card with the same
    // number, then those of the request.
    shopper.user = {
      ...user,
      ...(omitUndefined(fields) as Partial<User>),
      ...phone_numbers,
      delivery_address: { ...user.delivery_address, ...omitUndefined(fields.delivery_address ?? {}) },
      billing_address: { ...user.billing_address, ...omitUndefined(fields.billing_address ?? {}) },
      loyalty_cards: cards
        ? cards.map((card, index) => ({
            points_balance: 0,
            primary_card: index === 0,
            ...currentCards.find(({ card_number }) => card_number === card.card_number),
            ...card,
          }))
        : user.loyalty_cards,
    };
    // `user` still refers to the object from before the update, which allows the comparison.
    const [before, after] = [user.delivery_address, shopper.user.delivery_address];
    // Adds to the address book when the delivery address becomes complete or its street changes.
    // Changing only the city of a complete address adds nothing.
    if (isComplete(after) && (!isComplete(before) || before?.address1 !== after?.address1))
      addAddress(shopper, { ...after });
    if (!isNew) return context.json(shopper.user);
    if (store_id) updateUser(shopper, { store_id });
    register(world, shopper, password);
    if (code) redeemGiftCode(world, shopper, code);
    // Registration returns the token of a new session that already has the shopper, so no separate
    // login is needed.
    return context.json({ ...shopper.user, session_token: startSession(world, shopper).token });
  });
};
