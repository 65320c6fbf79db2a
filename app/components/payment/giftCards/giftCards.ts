import type { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import { trackCheckout } from '../../../analytics/flows/trackCheckout';
import { getErrorText } from '../../../shared/forms/errorText';
import { type Decimal, toCents } from '../../../shared/records/money';
import type { GiftCard } from '../../../shared/records/payment';
import type { ClientConfig } from '../../../shell/config/config';
import type { Services } from '../../../shell/services';
import { CartPaymentStore } from '../core/cartPayment';
import { texts } from './texts';

/** Input of the gift card form. */
export type GiftCardEntry = Record<'card_number' | 'amount', string>;

/** Allowed lengths of the card number. Empty: any length. */
export function getAllowedLengths({ giftCardLength, giftCardLengths }: ClientConfig): readonly number[] {
  if (Array.isArray(giftCardLengths) && giftCardLengths.length) return giftCardLengths;
  return giftCardLength ? [giftCardLength] : [];
}

/** Printed card numbers contain spaces. */
export const removeSpaces = (input: string) => input.replace(/\s/g, '');

/** "$ 10.5" becomes "10.5". Returns an empty string for invalid amounts. */
export function parseAmount(input: string) {
  const amount = removeSpaces(input).replaceAll('$', '');
  return /^(\d+\.?|\d*\.\d{1,2})$/.test(amount) && toCents(amount) > 0 ? amount : '';
}

/** Returns an error message, or `null` if the input is valid. */
export function validateGiftCard(config: ClientConfig, { card_number: number, amount }: GiftCardEntry) {
  const { invalidFields, invalidLength } = texts.giftCard;
  if (!number || !parseAmount(amount)) return invalidFields;
  const lengths = getAllowedLengths(config);
  if (!lengths.length || lengths.includes(number.length)) return null;
  return invalidLength.replace('${giftCardLength}', formatLengths(lengths));
}

/** "16 - 19", "16 or 19" */
function formatLengths(lengths: readonly number[]) {
  const isRange =
    lengths.length > 1 && lengths.every((length, index) => !index || length === (lengths[index - 1] ?? 0) + 1);
  if (isRange) return `${lengths[0]} - ${lengths.at(-1)}`;
  return [...lengths].sort((one, other) => one - other).join(` ${texts.or} `);
}

/** Limits the amounts of the gift cards to the total. */
export function getGiftCardPayments(cards: readonly GiftCard[] = [], total?: Decimal): GiftCard[] {
  let remaining = total === undefined ? Number.MAX_SAFE_INTEGER : toCents(total);
  return cards.map((card) => {
    const paid = Math.min(toCents(card.amount), remaining);
    remaining -= paid;
    return { ...card, amount: (paid / 100).toFixed(2) };
  });
}

/** Sum of all gift card payments, in cents. */
export const getGiftCardCents = (cards?: readonly GiftCard[], total?: Decimal) =>
  getGiftCardPayments(cards, total).reduce((sum, { amount }) => sum + toCents(amount), 0);

/**
 * Returns the amount for which the card is authorized, in cents. An amount below the total already excludes the gift
 * cards.
 */
export function getCardAuthorization(authorized: Decimal, cards?: readonly GiftCard[], total?: Decimal) {
  const amount = toCents(authorized);
  return amount < toCents(total) ? amount : amount - getGiftCardCents(cards, total);
}

/** Shows errors itself. Resolves to whether the card was added. */
export async function addGiftCard(services: Services, entry: GiftCardEntry, ok = texts.ok): Promise<boolean> {
  const { config, errorModalService, get } = services;
  const store = get(CartPaymentStore);
  const error = validateGiftCard(config, entry) ?? (store.payment ? null : texts.defaultErrorMessage);
  const showMessage = (message: string, button = ok) => errorModalService.open(message, button).catch(() => {});
  if (error) {
    await showMessage(error);
    return false;
  }
  const trackChange = (success: boolean) =>
    trackCheckout(services, (checkout: CheckoutAnalytics) =>
      checkout.addPaymentOption({ payment: store.payment, success, user_action: 'GIFT_CARD_CHANGE' }),
    );
  try {
    await store.changeGiftCards((cards) => [...cards, { ...entry, amount: parseAmount(entry.amount) }]);
    trackChange(true);
    return true;
  } catch (failure) {
    trackChange(false);
    await showMessage(getErrorText(failure), texts.acknowledge);
    return false;
  }
}

/** After a failure the list stays unchanged. */
export async function removeGiftCard({ errorModalService, get }: Services, card: GiftCard) {
  const store = get(CartPaymentStore);
  try {
    await store.changeGiftCards((cards) => cards.filter(({ card_number }) => card_number !== card.card_number));
  } catch (failure) {
    await errorModalService.showMessage(getErrorText(failure));
  }
}
