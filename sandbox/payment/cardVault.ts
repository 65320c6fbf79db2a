/*
 * Exchanges card data for a token that works once and for ten minutes. `tokenizeCard` validates
 * the input and keeps only a reduced card in a map that belongs to the world, and `redeemToken`
 * later takes it out again.
 */
import dayjs from 'dayjs';
import type { PaymentInstrument } from '../../app/shared/records/payment';
import { HttpError, memoizeByOwner, type World } from '../world';

/** Card data as entered by the shopper. */
interface CardInput {
  number: string;
  /** "MM/YY" */
  expiry: string;
  cvc: string;
  name?: string;
}

interface TokenizedCard {
  card: Partial<PaymentInstrument>;
  /** Timestamp in milliseconds. */
  expires: number;
}

/** In milliseconds. */
const TOKEN_LIFETIME = 600_000;

const BRANDS: [prefix: RegExp, provider: string][] = [
  [/^4/, 'Visa'],
  [/^(5[1-5]|2[2-7])/, 'MasterCard'],
  [/^3[47]/, 'AmericanExpress'],
  [/^6/, 'Discover'],
];

/** Last digits of test cards. */
const [INVALID_CVC, DECLINED] = ['0127', '0002'];

export const isDeclined = ({ last_four_digits }: Partial<PaymentInstrument>) => last_four_digits === DECLINED;

/** Cards by token. Full card numbers are not stored. */
const vaultOf = memoizeByOwner((_: World) => new Map<string, TokenizedCard>());

/** Checks length and check digit. */
function isCardNumber(number: string) {
  const digits = [...number].reverse().map(Number);
  // Luhn checksum from the right, where every second digit is doubled and reduced to its digit
  // sum: 7 gives 14, and 14 % 9 = 5 = 1 + 4. For 9 the remainder is 0, so `|| digit` restores the
  // 9.
  const sum = digits.reduce((total, digit, index) => total + (index % 2 ? (digit * 2) % 9 || digit : digit), 0);
  return /^\d{13,19}$/.test(number) && sum % 10 === 0;
}

/** Validates a card and returns a token for one use. */
export function tokenizeCard(world: World, { number: rawNumber, expiry, cvc, name }: CardInput) {
  const number = rawNumber.replace(/\s/g, '');
  const [, month, year] = /^(0[1-9]|1[0-2])\/?(\d\d)$/.exec(expiry.replace(/\s/g, '')) ?? [];
  if (!isCardNumber(number)) throw new HttpError(400, 40017, 'Your card number is invalid.');
  // A card is valid through the last day of its month. An expiry that does not match the pattern
  // leaves `month` undefined and fails here too.
  if (!month || dayjs(`20${year}-${month}-01`).endOf('month').isBefore(dayjs()))
    throw new HttpError(400, 40017, "Your card's expiration date is invalid.");
  if (!/^\d{3,4}$/.test(cvc)) throw new HttpError(400, 40017, "Your card's security code is incomplete.");
  if (number.endsWith(INVALID_CVC)) throw new HttpError(402, 40017, "Your card's security code is incorrect.");
  const token = `tok_${crypto.randomUUID()}_${number.slice(-4)}`;
  const card = {
    provider: BRANDS.find(([prefix]) => prefix.test(number))?.[1] ?? 'Card',
    last_four_digits: number.slice(-4),
    exp_month: Number(month),
    exp_year: 2000 + Number(year),
    expiry_date: `20${year}-${month}-01`,
    holder_name: name ?? null,
  };
  vaultOf(world).set(token, { card, expires: Date.now() + TOKEN_LIFETIME });
  // The first six digits are only returned to the caller, not kept with the token.
  return { token, card, firstSix: number.slice(0, 6) };
}

/** Returns the card and invalidates its token. */
export function redeemToken(world: World, token: unknown) {
  const tokenizedCard = vaultOf(world).get(String(token));
  // Deleted before the checks, so an expired token is removed as well and a second attempt finds
  // nothing.
  vaultOf(world).delete(String(token));
  if (!tokenizedCard || tokenizedCard.expires < Date.now())
    throw new HttpError(400, 40018, 'We no longer have the details of your card. Please enter it again.');
  return tokenizedCard.card;
}
