import type { Cart, CartType } from '../../../shared/records/cart';
import { type Decimal, toCents } from '../../../shared/records/money';
import type { Order } from '../../../shared/records/order';
import type { ShoppingIntent } from '../../../shell/config/builtin/types';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** Type and minimum of the current cart. */
export class ShoppingListUtils {
  constructor(private readonly services: Services) {}

  private inCateringMode() {
    const { enabled, fulfillmentType } = this.services.config.eComLight;
    const { intent, shopping_mode } = this.services.auth.getContext();
    return enabled && intent === fulfillmentType && shopping_mode === 'catering';
  }

  getCurrentCartType() {
    return this.inCateringMode() ? 'catering' : 'grocery';
  }

  /**
   * Returns `undefined` if there is no minimum. With `order`, the order's fulfillment type counts, not the shopper's.
   */
  getMinimumCartSpend(order?: Pick<Order, 'fulfillment_type'>): number | undefined {
    const { enabled, amount, amountByShoppingIntent = {} } = this.services.config.cartMinimum ?? {};
    if (!enabled) return undefined;
    const intent = order ? order.fulfillment_type : this.services.auth.getContext().intent;
    const isCatering = order ? intent === 'catering_pickup' : this.getCurrentCartType() === 'catering';
    const catering = isCatering ? amountByShoppingIntent.cateringOverride : undefined;
    return catering ?? amountByShoppingIntent[intent as ShoppingIntent] ?? amount;
  }

  /** Returns the difference to the minimum, in cents. */
  getAmountBelowMinimum(cents: number) {
    return Math.max(toCents(this.getMinimumCartSpend()) - cents, 0);
  }

  getPlaceOrderButtonText() {
    const { checkoutSubmit, checkoutSubmitInCatering } = texts;
    return this.getCurrentCartType() === 'catering' ? checkoutSubmitInCatering : checkoutSubmit;
  }

  /** Estimates the card authorization if the server returns no amount. */
  getAuthorizationEstimate(
    cart: Pick<Partial<Cart>, 'cart_totals' | 'total'>,
    type: CartType,
    buffer: number,
  ): Decimal {
    return (Math.round(toCents(cart.cart_totals?.[type]?.total || cart.total) * buffer) / 100).toFixed(2);
  }
}
