/*
 * Supplies the house account payment with its readiness, derived from the number in the cart
 * payment on each read, and with the check that the form shares.
 */
import type { Services } from '../../../shell/services';
import { CartPaymentStore } from '../core/cartPayment';
import type { PaymentGatewayService } from '../core/paymentGateway';

/** Charges the shopper's account at the store. */
export class HouseAccountPayment implements PaymentGatewayService {
  constructor(private readonly services: Services) {}

  get status() {
    const { payment } = this.services.get(CartPaymentStore);
    return { loaded: true, ready: this.isValid(String(payment?.house_account?.id ?? '')) };
  }

  isValid(number: string) {
    const {
      houseAccountRegexPattern: pattern,
      maxHouseAccountLength,
      shouldValidateHouseAccount,
    } = this.services.config;
    // Despite its name, the maximum is the exact length here: with 6, a number of 5 characters
    // fails.
    if (shouldValidateHouseAccount && number.length !== maxHouseAccountLength) return false;
    // An empty number is invalid even without other rules. The pattern may match anywhere in the
    // number unless it contains anchors.
    return number !== '' && (!pattern || new RegExp(pattern).test(number));
  }
}
