import { makeAutoObservable } from 'mobx';
import type { Services } from '../../../shell/services';
import { texts } from '../../../shell/texts';
import { OfferDetailsModalService } from '../../offers/details/offerDetailsModalService';

export interface PromoCodeModalOptions {
  /**
   * Called when the dialog has closed for any reason. The caller has to sync the cart; without `onClose` the service
   * does.
   */
  onClose?: () => void;
  /** Uses the new layout on phones. */
  newVersion?: boolean;
  /** Doesn't open the offer of an accepted code. */
  disableOfferModal?: boolean;
}

export class PromoCodeService {
  /** Cleared after the next order. */
  successMessage = '';

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  setSuccessMessage(message: string) {
    this.successMessage = message;
  }

  clearSuccessMessage() {
    this.successMessage = '';
  }

  /** Opens the promo code dialog. */
  async open(options: PromoCodeModalOptions = {}): Promise<void> {
    const { cartService, get, modals } = this.services;
    const load = () => import('./PromoCodeDialog').then((code) => code.PromoCodeDialog);
    const accepted = await modals
      .open(load, { options }, { size: 'sm', label: texts.promoCode })
      .result.catch(() => undefined);
    if (options.onClose) options.onClose();
    else void cartService.sync();
    if (accepted && !options.disableOfferModal) get(OfferDetailsModalService).open(accepted);
  }
}
