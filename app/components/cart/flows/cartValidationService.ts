import type { Services } from '../../../shell/services';

/** Asks the server whether the cart can be ordered. `cartService` offers these operations and keeps what comes of them. */
export class CartValidationService {
  constructor(private readonly services: Services) {}

  /** Rejects when the cart can't be ordered. */
  async validateCart(payload?: object): Promise<boolean> {
    await this.services.cartStoreService.validateCart(payload);
    return true;
  }
}
