import { makeAutoObservable } from 'mobx';
import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import { readApiError } from '../../../platform/http/apiFailure';
import type { Offer } from '../../../shared/records/offer';
import type { Services } from '../../../shell/services';
import { verifyEditedOrder } from '../../context/model/verifyEditedOrder';
import { getLinesKey } from '../core/orderSnapshot';
import { texts } from './texts';

interface ValidationResult {
  /** The server has the code in the cart. */
  isAccepted?: boolean;
  /** What it is for, unless that can't be had. */
  offer?: Offer;
  /** Why the code isn't taken, for the shopper. */
  message?: string;
}

/** Brings codes that shoppers type in to the server and into the cart. */
export class PromoCodeValidationService {
  /** Stands in the field of the cart's page, and isn't in the cart yet. */
  input = '';
  private applying: Promise<boolean> | undefined = undefined;
  /** The attempt that wasn't taken last: the shopper has been told. */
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

  /** False when there is a code that isn't taken: it stays in its field, and the shopper has been told. */
  async applyInput(): Promise<boolean> {
    const promoCode = this.input.trim();
    if (!promoCode) return true;
    this.applying ??= this.apply(promoCode).finally(() => this.endApplying());
    return this.applying;
  }

  /** For who leads on: what he has been told of a code doesn't keep him here a second time. */
  async applyInputOnce(): Promise<boolean> {
    return this.attempt === this.rejectedAttempt || this.applyInput();
  }

  /** With other goods the same code may do. */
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
    const { api, offersService } = this.services;
    if (!(await verifyEditedOrder(this.services))) return {};
    let id: number | undefined;
    try {
      id = (await api.getCartPromoCodes(body)).offer_id;
    } catch (failure) {
      return this.handleRejection(body.promo_code, readApiError(failure).message || texts.defaultErrorMessage);
    }
    if (!id) return this.handleRejection(body.promo_code, texts.promoCodeError);
    return { isAccepted: true, offer: await offersService.getOffer(id).catch(() => undefined) };
  }

  private handleRejection(promoCode: string, message: string) {
    this.services.get(CheckoutAnalytics).addPromo({ promoCode, success: false });
    return { message };
  }

  /** Puts a code that the server has taken into the cart. The next sync brings the new totals. */
  addToCart(promoCode: string, offer?: Offer) {
    const { cartService, get } = this.services;
    const codes = cartService.cart?.promo_codes ?? [];
    // A cart that was fetched since the server took it has it already.
    const isThere = codes.some((code) => code.toLowerCase() === promoCode.toLowerCase());
    if (!isThere) cartService.updateFields({ promo_codes: [...codes, promoCode] });
    get(CheckoutAnalytics).addPromo({ promoCode, offer, success: true });
  }
}
