import { formatCurrency } from '../../../shared/kit/currency';
import type { Cart, CartItem, CartTotals, CartType } from '../../../shared/records/cart';
import { sameId } from '../../../shared/records/common';
import { type Decimal, toCents } from '../../../shared/records/money';
import type { StoreBanner } from '../../../shell/config/builtin/shopping';
import type { Services } from '../../../shell/services';
import { areAllItemsRx, categoryOf, getItemsTotal, getRxItemsList, groupBy } from './cartItems';

declare module '../../../shell/services' {
  interface Services {
    shoppingListUtils: ShoppingListUtils;
  }
}

/** The kinds of cart that the server keeps apart. */
export const CART_TYPES = ['grocery', 'catering', 'alcohol'] as const satisfies CartType[];

/** The goods of one store in a cart of several. */
interface CartSection extends CartTotals {
  items: CartItem[];
  categorizedItems: Record<string, CartItem[]>;
  banner: StoreBanner | undefined;
  /** Markup; empty once the minimum is reached. */
  cartMinMsg: string;
}

/** What holds for the cart that the shopper fills: its type, its minimum, its parts. */
export class ShoppingListUtils {
  constructor(private readonly services: Services) {}

  inCateringMode() {
    const { enabled, fulfillmentType } = this.services.config.eComLight;
    const { intent, shopping_mode } = this.services.auth.getContext();
    return enabled && intent === fulfillmentType && shopping_mode === 'catering';
  }

  getCurrentCartType() {
    return this.inCateringMode() ? 'catering' : 'grocery';
  }

  /** Nothing where no minimum applies. */
  getMinimumCartSpend(): number | undefined {
    const { enabled, amount, amountByShoppingIntent = {} } = this.services.config.cartMinimum ?? {};
    if (!enabled) return undefined;
    const { intent } = this.services.auth.getContext();
    const catering = this.getCurrentCartType() === 'catering' ? amountByShoppingIntent.cateringOverride : undefined;
    return catering ?? (intent ? amountByShoppingIntent[intent] : undefined) ?? amount;
  }

  getPlaceOrderButtonText() {
    const { checkoutSubmit, checkoutSubmitInCatering } = this.services.lang.values;
    return this.getCurrentCartType() === 'catering' ? checkoutSubmitInCatering : checkoutSubmit;
  }

  /** What a card is asked for when the server doesn't say. */
  getAuthorizationEstimate(
    cart: Pick<Partial<Cart>, 'cart_totals' | 'total'>,
    type: CartType,
    buffer: number,
  ): Decimal {
    return (Math.round(toCents(cart.cart_totals?.[type]?.total || cart.total) * buffer) / 100).toFixed(2);
  }

  /** One section for each type of cart that has items. */
  splitCartByType(
    cart: { cart_totals?: Cart['cart_totals']; items: readonly CartItem[] } | null | undefined,
    banners: readonly StoreBanner[],
  ): Partial<Record<CartType, CartSection>> {
    const { cart_totals, items = [] } = cart ?? {};
    const sections = CART_TYPES.flatMap((type) => {
      const totals = cart_totals?.[type];
      const own = items.filter((item) => (item.cart_type ?? this.getCurrentCartType()) === type);
      return totals && own.length ? [[type, this.sectionOf(totals, own, items, banners)] as const] : [];
    });
    return Object.fromEntries(sections);
  }

  private sectionOf(
    totals: CartTotals,
    items: CartItem[],
    all: readonly CartItem[],
    banners: readonly StoreBanner[],
  ): CartSection {
    const { uncategorizedCategory } = this.services.lang.values;
    return {
      ...totals,
      items,
      categorizedItems: groupBy(items, (item) => categoryOf(item) ?? uncategorizedCategory),
      banner: banners.find(({ bannerExtId }) => sameId(bannerExtId, items[0]?.warehouse_id)),
      cartMinMsg: this.minimumMessage(totals, all),
    };
  }

  /** Prescriptions don't count toward the minimum. */
  private minimumMessage({ pre_discount_product_total }: CartTotals, all: readonly CartItem[]) {
    const { lang } = this.services;
    const minimum = this.getMinimumCartSpend() ?? 0;
    const missing =
      toCents(minimum) - toCents(pre_discount_product_total) + toCents(getItemsTotal(getRxItemsList(all)));
    if (areAllItemsRx(all) || missing <= 0) return '';
    return lang.template(lang.values.cartMinimum.miniCartAlertText, {
      amount: formatCurrency(minimum),
      remainingAmount: formatCurrency(missing / 100),
    });
  }
}
