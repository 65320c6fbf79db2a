import { when } from 'mobx';
import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import { type Decimal, toCents } from '../../../shared/records/money';
import type { Services } from '../../../shell/services';

/** In dollars, for custom amounts. */
export const MAX_TIP_AMOUNT = 500;
export const CUSTOM_TIP_OPTION = 'custom';

/** `option` is a percentage or `CUSTOM_TIP_OPTION`. */
export interface TipSelection {
  option: string | number | null;
  customAmount: number | null;
}

/** Tip fields of a cart: either a percentage or an amount. */
export interface TipFields {
  tip_percent: Decimal | number | null;
  tip_total?: Decimal;
}

export const isTipValid = (amount: number) => amount >= 0 && amount <= MAX_TIP_AMOUNT;

export const getTipPercents = ({ config }: Services) => config.tipPercents.filter((percent) => percent !== null);

/** In dollars. Prefers the amount calculated by the server. */
export function getTipAmount({ cartService, config }: Services, percent: number): number {
  const { pre_discount_product_total, product_total, tip_options } = cartService.getCartTotals();
  const calculated = tip_options?.[percent];
  if (calculated) return Number(calculated);
  const base = config.tipUsesPreDiscountProductTotal ? pre_discount_product_total : product_total;
  return (percent * toCents(base)) / 100 / 100;
}

/**
 * Saves the tip. After a failure the shopper sees an error and the cart retries. Calls `onSaved` once the server has
 * the tip, unless the page has changed.
 */
export async function saveTip(
  { cartService, get, router }: Services,
  fields: Partial<TipFields>,
  tip: TipSelection,
  onSaved: () => void,
) {
  const page = router.globals.current;
  cartService.updateFields(fields);
  const success = Boolean(await cartService.sync());
  get(CheckoutAnalytics).editTipOptions({ tip, success });
  if (success) onSaved();
  else
    void when(() => !cartService.currentListStore?.hasUnsentChanges).then(() => {
      // The tip may have been rejected or replaced.
      if (router.globals.current === page && hasTip(cartService.fields, fields)) onSaved();
    });
  return success;
}

const isEqual = (one: unknown, other: unknown) => Number(one ?? 0) === Number(other ?? 0);

const hasTip = (cart: Services['cartService']['fields'], { tip_percent, tip_total }: Partial<TipFields>) =>
  isEqual(cart?.tip_percent, tip_percent) && (tip_total === undefined || isEqual(cart?.tip_total, tip_total));
