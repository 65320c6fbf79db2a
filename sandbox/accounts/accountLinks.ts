import * as v from 'valibot';
import { linkAccount } from '../membership/membershipState';
import {
  HttpError,
  memoizeByOwner,
  parseJsonBody,
  type RouteModule,
  requireRegistered,
  type Shopper,
  type World,
} from '../world';

/** The last code emailed to a shopper, valid for one use. */
const verificationCodes = memoizeByOwner((_: Shopper): { code?: string } => ({}));

/** Throws a 403 if deliveries need a linked Trellisco account and the shopper has none. */
export function requireLinkedAccount({ config }: World, { user }: Shopper) {
  if (config.trellisco?.enableAccountLinking && user.status !== 'trial' && !user.tl_linked)
    throw new HttpError(403, 40306, 'Please link your Trellisco account to have orders delivered.');
}

/** Links the account and marks it as imported from Trellisco. */
export function importAccount(shopper: Shopper) {
  linkAccount(shopper);
  shopper.user = { ...shopper.user, tl_imported: true };
}

/** Links shopper accounts to Trellisco accounts. */
export const accountLinks: RouteModule = (app, world) => {
  // Shoppers with orders already have a Trellisco account.
  if (world.config.tlImportAccount)
    for (const [name, shopper] of world.shoppers)
      if (shopper.seed?.hasHistory) shopper.user = { ...shopper.user, tl_user_id: `tl-${name}` };

  app.post('/users/verify', (context) => {
    const shopper = requireRegistered(context);
    const code = String(100_000 + Math.floor(Math.random() * 900_000));
    verificationCodes(shopper).code = code;
    world.mails.push({
      to: shopper.user.email ?? '',
      title: `Your code is ${code}`,
      text: 'It links your account with the one at Trellisco.',
    });
    return context.json({});
  });
  app.post('/users/verify/confirm', async (context) => {
    const shopper = requireRegistered(context);
    const { code } = await parseJsonBody(context, v.object({ code: v.string() }));
    if (code !== verificationCodes(shopper).code)
      throw new HttpError(400, 40017, 'This code is not right. Please try again.');
    verificationCodes(shopper).code = undefined;
    return context.json(linkAccount(shopper));
  });
  /** Creates and links a Trellisco account. If one exists, the shopper has to confirm the link with an emailed code. */
  app.post('/users/services', (context) => {
    const shopper = requireRegistered(context);
    return context.json(shopper.seed?.hasHistory ? shopper.user : linkAccount(shopper));
  });

  app.post('/auth/link_account', async (context) => {
    const shopper = requireRegistered(context);
    const { code } = await parseJsonBody(
      context,
      v.object({ code: v.pipe(v.string(), v.nonEmpty()), redirect_response: v.pipe(v.string(), v.url()) }),
    );
    if (world.shoppers.get(code) !== shopper)
      throw new HttpError(409, 40900, 'This Trellisco account is linked to somebody else.');
    importAccount(shopper);
    return context.json({});
  });
};
