import { makeAutoObservable } from 'mobx';
import type { Services } from '../../../shell/services';
import { texts } from '../../../shell/texts';
import { OfferDetailsModalService } from '../../offers/details/offerDetailsModalService';

export interface PromoCodeModalOptions {
  /** Called when the window has closed, for whichever reason. Who has it brings an accepted code to the server. */
  onClose?: () => void;
  /** Called before an accepted code is in the cart. */
  onSuccess?: () => void;
  /** Phones get a layout of their own. */
  newVersion?: boolean;
  /** The offer of an accepted code doesn't open. */
  disableOfferModal?: boolean;
}

/** Codes that shoppers type in for an offer. */
export class PromoCodeService {
  /** Shown until the next order. */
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

  /** Asks for a code. */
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
