import { once } from '../../../shell/later';
import type { Services } from '../../../shell/services';

const fetchCode = once(() => import('./checkCart'));

/** Asks the server whether the cart can be ordered. `cartService` offers these operations and keeps what comes of them. */
export class CartValidationService {
  constructor(private readonly services: Services) {}

  /**
   * One check at a time: whoever asks meanwhile gets its outcome. Rejects once the shopper has been told why the cart
   * can't be ordered: with false, or with `TIMESLOT_UNAVAILABLE_ERROR`. A check without an answer rejects at once, with
   * what was in its way.
   */
  async validateCart(payload: object = {}): Promise<boolean> {
    const { cartService } = this.services;
    cartService.isValidatingCart ??= this.check(payload).finally(() => {
      cartService.isValidatingCart = undefined;
    });
    return cartService.isValidatingCart;
  }

  private async check(payload: object) {
    const { checkCart } = await fetchCode();
    await checkCart(this.services, payload);
    return true;
  }
}
