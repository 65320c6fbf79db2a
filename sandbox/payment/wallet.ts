/*
 * Keeps each shopper's cards in memory and settles orders with a card or through PayPal. Saved and
 * temporary cards sit in separate lists; a charge searches both, then the cards of the cart's
 * order, and redeems a token only if none matches. PayPal payments instead use up an entry that
 * must already be in a map shared by the world. Refusals are thrown, so a caller that gets a
 * return value has an accepted payment.
 */
import { sameId } from '../../app/shared/records/common';
import type { PaymentInstrument, PaymentType } from '../../app/shared/records/payment';
import { cartStateOf } from '../cart/cartState';
import { HttpError, memoizeByOwner, nextId, type Shopper, type World } from '../world';
import { isDeclined, redeemToken } from './cardVault';

/** Stored cards. Shoppers with orders also have one from their Trellisco account. */
const cardsOf = memoizeByOwner(({ seed }: Shopper): PaymentInstrument[] =>
  seed?.hasHistory
    ? [
        createCard({ ext_id: 'card_visa' }),
        createCard({
          ext_id: 'card_master',
          last_four_digits: '4444',
          provider: 'MasterCard',
          exp_month: 3,
          source: 'trellisco',
        }),
      ]
    : [],
);

/**
 * The spread comes last, so each field in `card` wins over its default. With `{ ext_id:
 * 'card_visa' }` the result is a Visa ending in 4242 that expires in 12/2031.
 */
function createCard(card: Partial<PaymentInstrument>): PaymentInstrument {
  return {
    id: nextId(),
    ext_payer_id: 'payer',
    name: '',
    provider: 'Visa',
    last_four_digits: '4242',
    exp_month: 12,
    exp_year: 2031,
    expiry_date: '2031-12-01',
    holder_name: null,
    postal_code: '',
    polytype: 'creditcard',
    source: 'kovra',
    status: true,
    ...card,
  };
}

/** Cards for the current cart only. */
const temporaryCardsOf = memoizeByOwner((_: Shopper): PaymentInstrument[] => []);

export const storedCards = (shopper: Shopper): readonly PaymentInstrument[] => cardsOf(shopper);

export function addCard(shopper: Shopper, card: Partial<PaymentInstrument>, isSaved = true) {
  // `modified` stands before the spread, so a caller can supply its own time.
  const added = createCard({ modified: new Date().toISOString(), ...card });
  // Changes the memoized array in place and puts the newest card first.
  (isSaved ? cardsOf : temporaryCardsOf)(shopper).unshift(added);
  return added;
}

export const removeCard = (shopper: Shopper, card: PaymentInstrument) =>
  void cardsOf(shopper).splice(cardsOf(shopper).indexOf(card), 1);

interface OrderPayment {
  payment_type: PaymentType;
  paypal?: { payment_id?: string | null; payer_id?: string | null } | null;
  auth_capture?: { payment_instrument?: PaymentInstrument | null } | null;
  external_auth?: { payment_instrument?: PaymentInstrument | null } | null;
}

/** Charges the payment and returns the payment fields of the order. */
export function payOrder(world: World, shopper: Shopper, payment: OrderPayment) {
  const { payment_type, paypal } = payment;
  if (payment_type === 'paypal') payWithPayPal(world, paypal?.payment_id, paypal?.payer_id);
  // Types other than the two card types return here, `paypal` once its check above has passed. The
  // test also narrows `payment_type`, so that it can index `payment` below.
  if (payment_type !== 'auth_capture' && payment_type !== 'external_auth')
    return { payment_type, payment_instruments: [] };
  const card = chargeCard(world, shopper, payment[payment_type]?.payment_instrument);
  return { payment_type, payment_instruments: [card] };
}

/** Accepts a stored card, the card of the edited order, or a token. Throws if the card is declined. */
export function chargeCard(world: World, shopper: Shopper, requested?: PaymentInstrument | null): PaymentInstrument {
  const { id, ext_id } = requested ?? {};
  // One id is enough, but with neither there is nothing to look up or redeem.
  if (!id && !ext_id) throw new HttpError(400, 40017, 'Please choose a card.');
  const cards = [
    ...cardsOf(shopper),
    ...temporaryCardsOf(shopper),
    ...(cartStateOf(shopper).order?.payment_instruments ?? []),
  ];
  // The first match on either id wins, in the order of the lists above. Otherwise `ext_id` is
  // redeemed as a token and written over the redeemed fields; the new card joins neither list.
  const card =
    cards.find((candidate) => sameId(candidate.id, id) || sameId(candidate.ext_id, ext_id)) ??
    createCard({ ...redeemToken(world, ext_id), ext_id });
  if (isDeclined(card)) throw new HttpError(402, 40017, 'Your card was declined. Please pay with another one.');
  return card;
}

/** Payer ids by payment id; `undefined` until the shopper has paid. */
export const payPalPayments = memoizeByOwner((_: World) => new Map<string, string | undefined>());

function payWithPayPal(world: World, id?: string | null, payer?: string | null) {
  const payments = payPalPayments(world);
  // An unknown payment and one not yet paid both give `undefined`, which can't equal the payer
  // because an empty payer is refused first.
  if (!id || !payer || payments.get(id) !== payer)
    throw new HttpError(400, 40019, 'This payment was not completed at PayPal. Please try again.');
  // Each payment counts once: a second order with the same id throws above.
  payments.delete(id);
}
