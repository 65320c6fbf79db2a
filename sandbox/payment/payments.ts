/*
 * Manages the payment chosen for the cart and the cards stored for a shopper. Cart payment is one
 * mutable record, taken from the cart state while an order is edited and from the shopper's
 * regular payment otherwise. Choosing a payment type that needs a provider also creates the tokens
 * or ids that lead to its pages. New cards arrive as tokens, which are redeemed in the card vault
 * before the wallet stores the card.
 */
import * as v from 'valibot';
import type { Order } from '../../app/shared/records/order';
import { PAYMENT_TYPES } from '../../app/shared/records/payment';
import { cartStateOf } from '../cart/cartState';
import {
  HttpError,
  memoizeByOwner,
  notFound,
  parseJsonBody,
  type RouteModule,
  requireRegistered,
  type Shopper,
  type World,
} from '../world';
import { redeemToken } from './cardVault';
import { addCard, payPalPayments, removeCard, storedCards } from './wallet';

const text = v.nullish(v.string());

/** Shoppers by payer token, which identifies them to payment providers. */
export const shoppersByPayerToken = memoizeByOwner((_: World) => new Map<string, Shopper>());
/**
 * Keyed by transaction setup id, unlike the map above, which is keyed by payer token.
 */
export const returnUrlsOf = memoizeByOwner((_: World) => new Map<string, string>());

/**
 * Loose objects keep fields not listed here, which the cart route then merges into the payment
 * record.
 */
const paymentBody = v.looseObject({
  payment_type: v.optional(v.union([v.literal(''), v.enum(PAYMENT_TYPES)])),
  gift_cards: v.optional(
    v.array(v.looseObject({ card_number: v.string(), amount: v.union([v.string(), v.number()]) })),
  ),
  auth_capture: v.nullish(v.looseObject({ web_url: v.optional(v.pipe(v.string(), v.url())) })),
});

/** Payment of the regular cart. The payment type is remembered for the next order, gift cards are not. */
const regularPaymentOf = memoizeByOwner(
  (shopper: Shopper): Record<string, unknown> => ({
    payment_type: shopper.seed?.hasHistory ? 'auth_capture' : '',
    gift_cards: [],
  }),
);
/**
 * Changes the existing record, so the payment type survives.
 */
export const clearGiftCards = (shopper: Shopper) => void Object.assign(regularPaymentOf(shopper), { gift_cards: [] });

/** Returns the initial payment of a cart in order edit mode. */
export const getPaymentOfOrder = (shopper: Shopper, { gift_cards, payment_instruments = [], payment_type }: Order) => ({
  ...regularPaymentOf(shopper),
  payment_type,
  ...(payment_type && payment_instruments[0] && { [payment_type]: { payment_instrument: payment_instruments[0] } }),
  gift_cards,
});

/**
 * Unlike the loose schema above, this one drops unknown fields, so they cannot end up on a stored
 * card.
 */
const cardBody = v.object({
  ext_id: v.pipe(v.string(), v.nonEmpty('This card could not be read.')),
  last_four_digits: text,
  provider: text,
  holder_name: text,
  postal_code: text,
  expiry_date: text,
  name: text,
  ext_data: v.optional(v.looseObject({ save_on_file: v.optional(v.boolean()) })),
});

/**
 * Checks run in order for all cards together: format, then balance, then duplicates. A number
 * ending in "0000" counts as an empty card.
 */
function checkGiftCards(cards: readonly { card_number: string }[]) {
  const numbers = cards.map(({ card_number }) => card_number);
  if (numbers.some((number) => !/^\d{16,19}$/.test(number)))
    throw new HttpError(400, 40015, 'This gift card is not valid.');
  if (numbers.some((number) => number.endsWith('0000')))
    throw new HttpError(400, 40015, 'There is nothing left on this gift card.');
  if (new Set(numbers).size < numbers.length) throw new HttpError(400, 40015, 'This gift card is in use already.');
}

/**
 * Drops null, undefined and empty strings, so that spreading or assigning the result does not
 * overwrite existing values with them.
 */
const omitEmpty = (record: object) => Object.fromEntries(Object.entries(record).filter(([, value]) => value));

/** Stored cards, and the payment of the cart. Card numbers only go to the payment providers. */
export const payments: RouteModule = (app, world) => {
  /** Returns tokens for the payment providers. `returnUrl` is where their pages redirect to. */
  const createPaymentSession = (shopper: Shopper, returnUrl = world.shopUrl) => {
    // Compares whole origins, so a path on the shop is accepted but another scheme, host or port
    // is not.
    if (new URL(returnUrl).origin !== new URL(world.shopUrl).origin)
      throw new HttpError(400, 40001, 'web_url: This is not the shop.');
    const [token, transaction_setup_id] = [crypto.randomUUID(), crypto.randomUUID()];
    shoppersByPayerToken(world).set(token, shopper);
    returnUrlsOf(world).set(transaction_setup_id, returnUrl);
    return { payer_token: token, token, transaction_setup_id, has_cards: storedCards(shopper).length > 0 };
  };

  /** In order edit mode, the payment of the edited order. */
  const paymentOf = (shopper: Shopper) => cartStateOf(shopper).payment ?? regularPaymentOf(shopper);
  const recordOf = (shopper: Shopper) => ({
    ...paymentOf(shopper),
    cart_id: cartStateOf(shopper).ids.grocery,
    href: '/cart/payment',
  });

  app.get('/cart/payment', (context) => context.json(recordOf(context.var.shopper)));
  app.put('/cart/payment', async (context) => {
    // This is the stored record itself, not a copy, so the assignments below are what saves the
    // payment.
    const payment = paymentOf(context.var.shopper);
    const body = await parseJsonBody(context, paymentBody);
    // Must come before the assignment, so that a rejected gift card leaves the payment as it was.
    checkGiftCards(body.gift_cards ?? []);
    // Fields missing from the body keep their earlier values, which allows partial updates.
    Object.assign(payment, body);
    // Each such request creates a new session. Fields sent by the client are spread last and win
    // over those of the session.
    if (body.payment_type === 'auth_capture')
      payment.auth_capture = {
        ...createPaymentSession(context.var.shopper, body.auth_capture?.web_url),
        ...body.auth_capture,
      };
    if (body.payment_type === 'paypal') {
      const id = `PAY-${crypto.randomUUID()}`;
      // Registers the id without a value before the approval address containing it is handed out.
      payPalPayments(world).set(id, undefined);
      payment.paypal = { approval_url: `${world.outsideUrl}/paypal/${id}` };
    }
    return context.json(recordOf(context.var.shopper));
  });

  app.get('/user/payment', (context) => {
    const payment_instruments = storedCards(context.var.shopper);
    // The requested payment type only names the key of the response. The cards are the same for
    // any type.
    return context.json({ [context.req.query('payment_type') ?? 'auth_capture']: { payment_instruments } });
  });
  app.post('/user/payment', async (context) => {
    const shopper = requireRegistered(context);
    const { ext_data, ...card } = await parseJsonBody(context, cardBody);
    // Only an explicit false prevents saving. A missing flag counts as true.
    const isSaved = ext_data?.save_on_file !== false;
    // `ext_id` is the vault token, and redeeming it throws if it is unknown or expired, before a
    // card is added. Non-empty fields of the request replace those from the vault.
    return context.json(addCard(shopper, { ...redeemToken(world, card.ext_id), ...omitEmpty(card) }, isSaved));
  });
  // Shared by the update and delete routes, so cards from a Trellisco account are refused in both.
  const findCard = (shopper: Shopper, id: string) => {
    const card = storedCards(shopper).find((one) => String(one.id) === id);
    if (!card) throw notFound('Card');
    if (card.source === 'trellisco') throw new HttpError(403, 40300, 'This card is kept in your Trellisco account.');
    return card;
  };
  app.put('/user/payment/:id', async (context) => {
    const shopper = requireRegistered(context);
    const card = findCard(shopper, context.req.param('id'));
    // `status` is separated from the other fields because it is a command to remove the card, not
    // a value to store on it.
    const { status, ...changes } = await parseJsonBody(
      context,
      v.object({ name: text, postal_code: text, status: v.optional(v.boolean()) }),
    );
    if (status === false) removeCard(shopper, card);
    // Changes the card object in place. Empty texts are left out, so a name or postal code can be
    // replaced but not cleared.
    return context.json(Object.assign(card, omitEmpty(changes)));
  });
  app.delete('/user/payment/:id', (context) => {
    const shopper = requireRegistered(context);
    removeCard(shopper, findCard(shopper, context.req.param('id')));
    return context.json({});
  });
  app.post('/user/payer', (context) => context.json({ id: requireRegistered(context).user.id }));

  app.post('/payment/session', (context) => {
    // No return URL is given, so the session falls back to the shop's own address.
    const { token } = createPaymentSession(requireRegistered(context));
    return context.json({ ext_data: { clientToken: token, publicKeyBase64: btoa(token) } });
  });
  app.get('/payment/config', (context) =>
    context.json({
      iFrameJavaScript: `${world.outsideUrl}/colpay/client.js`,
      payPageId: 'sandbox',
      payPageReportGroup: 'sandbox',
      iFrameStyleSheet: 'sandbox',
    }),
  );
};
