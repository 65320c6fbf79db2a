/*
 * Splits a cart into sections by cart type. A section joins the totals of its type with its lines,
 * their categories, a store banner and a message if the spending is below the minimum. Amounts are
 * compared in cents and formatted only for the text.
 */
import { formatCurrency } from '../../../shared/kit/currency';
import type { Cart, CartItem, CartTotals, CartType } from '../../../shared/records/cart';
import { CART_TYPES } from '../../../shared/records/cart';
import { sameId } from '../../../shared/records/common';
import { toCents } from '../../../shared/records/money';
import type { StoreBanner } from '../../../shell/config/builtin/shopping';
import type { Services } from '../../../shell/services';
import { areAllItemsRx, getItemsTotal, getRxItemsList, groupByCategory } from './cartItems';
import { texts } from './texts';

interface CartSection extends CartTotals {
  items: CartItem[];
  categorizedItems: Record<string, CartItem[]>;
  banner: StoreBanner | undefined;
  /** HTML; empty if the minimum is reached. */
  cartMinMsg: string;
}

/** Returns one section per cart type that has items. */
export function splitCartByType(
  services: Services,
  cart: { cart_totals?: Cart['cart_totals']; items: readonly CartItem[] } | null | undefined,
  banners: readonly StoreBanner[],
): Partial<Record<CartType, CartSection>> {
  const { cart_totals, items: all = [] } = cart ?? {};

  // `items` isn't empty here, so the first line's warehouse picks the banner for the whole
  // section.
  const sectionOf = (totals: CartTotals, items: CartItem[]): CartSection => ({
    ...totals,
    items,
    categorizedItems: groupByCategory(items),
    banner: banners.find(({ bannerExtId }) => sameId(bannerExtId, items[0]?.warehouse_id)),
    cartMinMsg: minimumMessage(services, totals, all),
  });

  const sections = CART_TYPES.flatMap((type) => {
    const totals = cart_totals?.[type];
    // A line without a type belongs to the current cart type.
    const own = all.filter((item) => (item.cart_type ?? services.shoppingListUtils.getCurrentCartType()) === type);
    // A type needs both totals and lines. The pair is wrapped in another array because `flatMap`
    // removes one level.
    return totals && own.length ? [[type, sectionOf(totals, own)] as const] : [];
  });
  return Object.fromEntries(sections);
}

/** Prescriptions don't count toward the minimum. */
function minimumMessage(services: Services, totals: CartTotals, all: readonly CartItem[]) {
  // In cents: a total of 40.00 with prescriptions of 15.50 counts as 4000 - 1550 = 2450.
  const counted = toCents(totals.pre_discount_product_total) - toCents(getItemsTotal(getRxItemsList(all)));
  const missing = services.shoppingListUtils.getAmountBelowMinimum(counted);
  // A cart of prescriptions alone gets no message, whatever amount is missing.
  return areAllItemsRx(all) || !missing ? '' : textForMissing(services, missing);
}

/** Returns HTML. */
export const textForMissing = ({ lang, shoppingListUtils }: Services, cents: number) =>
  lang.template(texts.cartMinimum.miniCartAlertText, {
    amount: formatCurrency(shoppingListUtils.getMinimumCartSpend() ?? 0),
    remainingAmount: formatCurrency(cents / 100),
  });
