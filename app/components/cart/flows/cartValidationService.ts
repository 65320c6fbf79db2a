import { makeAutoObservable } from 'mobx';
import type { Decimal } from '../../../shared/records/money';
import type { Services } from '../../../shell/services';

declare module '../../../shell/services' {
  interface Services {
    cartValidationService: CartValidationService;
  }
}

/** Asks the server whether the cart can be ordered. `cartService` offers these operations. */
export class CartValidationService {
  readonly TIMESLOT_UNAVAILABLE_ERROR = new Error('The selected timeslot is no longer available');
  isValidatingCart: Promise<boolean> | undefined = undefined;
  /** Of the last validation. */
  cartFinalTotal: Decimal | undefined = undefined;
  finalTaxTotal: Decimal | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, { TIMESLOT_UNAVAILABLE_ERROR: false }, { deep: false });
  }

  /** Rejects when the cart can't be ordered. */
  async validateCart(payload?: object): Promise<boolean> {
    await this.services.cartStoreService.validateCart(payload);
    return true;
  }
}
