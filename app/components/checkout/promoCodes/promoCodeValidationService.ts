import { makeAutoObservable } from 'mobx';
import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import { isRejected } from '../../../platform/http/apiFailure';
import { getErrorText } from '../../../shared/forms/errorText';
import type { Offer } from '../../../shared/records/offer';
import type { Services } from '../../../shell/services';
import { getLinesKey } from '../../cart/order/orderSnapshot';
import { verifyEditedOrder } from '../../context/model/verifyEditedOrder';
import { texts } from './texts';

interface ValidationResult {
  /** True if the server has added the code to the cart. */
  isAccepted?: boolean;
  /** True if the response was lost, but the code is in the cart. The offer is unknown then. */
  isRecovered?: boolean;
  /** `undefined` if the offer could not be loaded. */
  offer?: Offer;
  /** Reason of a rejection, for the shopper. */
  message?: string;
}

/** Sends promo codes to the server and adds them to the cart. */
export class PromoCodeValidationService {
  /** Content of the input field on the cart page. */
  input = '';
  private applying: Promise<boolean> | undefined = undefined;
  /** The last rejected attempt. The shopper has seen the reason. */
  private rejectedAttempt = '';

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  setInput(code: string) {
    this.input = code;
  }

  get isApplying() {
    return Boolean(this.applying);
  }

  /** Resolves to `false` if the code is rejected. It then stays in the field, and the shopper sees the reason. */
  async applyInput(): Promise<boolean> {
    const promoCode = this.input.trim();
    if (!promoCode) return true;
    this.applying ??= this.apply(promoCode).finally(() => this.endApplying());
    return this.applying;
  }

  /** For the continue button: a code that was already rejected doesn't block the shopper again. */
  async applyInputOnce(): Promise<boolean> {
    return this.attempt === this.rejectedAttempt || this.applyInput();
  }

  /** Includes the items, because a code may be valid for other items. */
  private get attempt() {
    return `${this.input.trim()} ${getLinesKey(this.services.cartService.items)}`;
  }

  private async apply(promo_code: string) {
    const { cartService, errorModalService } = this.services;
    const { attempt } = this;
    const { isAccepted, offer, message } = await this.checkIfValidPromoCode({ promo_code });
    if (message) errorModalService.open(message, texts.acknowledge).catch(() => {});
    if (!isAccepted) {
      this.rejectedAttempt = attempt;
      return false;
    }
    this.addToCart(promo_code, offer);
    this.setInput('');
    return Boolean(await cartService.sync());
  }

  private endApplying() {
    this.applying = undefined;
  }

  async checkIfValidPromoCode(body: { promo_code: string }): Promise<ValidationResult> {
    const { cartService, http, offersService } = this.services;
    if (!(await verifyEditedOrder(this.services))) return {};
    let id: number | undefined;
    try {
      // Quiet: the form shows the error.
      const options = { body, quiet: true };
      id = (await http.request<{ offer_id?: number }>('POST', ['cart', 'promo_codes'], options)).offer_id;
    } catch (failure) {
      const cart = isRejected(failure) ? undefined : await cartService.fetch(true).catch(() => undefined);
      // The server would reject a second request, because the code is in use.
      if (cart && this.isInCart(body.promo_code)) return { isAccepted: true, isRecovered: true };
      return this.handleRejection(body.promo_code, getErrorText(failure));
    }
    if (!id) return this.handleRejection(body.promo_code, texts.promoCodeError);
    return { isAccepted: true, offer: await offersService.getOffer(id).catch(() => undefined) };
  }

  private handleRejection(promoCode: string, message: string) {
    this.services.get(CheckoutAnalytics).addPromo({ promoCode, success: false });
    return { message };
  }

  private isInCart(promoCode: string) {
    const codes = this.services.cartService.cart?.promo_codes ?? [];
    return codes.some((code) => code.toLowerCase() === promoCode.toLowerCase());
  }

  /** Adds a code that the server has accepted. The next sync updates the totals. */
  addToCart(promoCode: string, offer?: Offer) {
    const { cartService, get } = this.services;
    const codes = cartService.cart?.promo_codes ?? [];
    // The cart may have been fetched after the server added the code.
    if (!this.isInCart(promoCode)) cartService.updateFields({ promo_codes: [...codes, promoCode] });
    get(CheckoutAnalytics).addPromo({ promoCode, offer, success: true });
  }
}
