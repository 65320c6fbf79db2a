import { makeAutoObservable } from 'mobx';
import type { CartItem } from '../../shared/records/cart';
import type { StoreProduct } from '../../shared/records/product';

export class ManualUpsellService {
  async getUpsellProducts(_force?: boolean): Promise<StoreProduct[]> {
    return [];
  }
}

interface PromoCodeModalOptions {
  isUserLoggedIn?: boolean;
  promoCode?: string;
  cartItems?: CartItem[];
  onClose?: () => void;
  onSuccess?: () => void;
  newVersion?: boolean;
  disableOfferModal?: boolean;
}

export class PromoCodeService {
  successMessage = '';

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  async open(_options?: PromoCodeModalOptions) {}
  clearSuccessMessage() {
    this.successMessage = '';
  }
}

export class RxUpSellService {
  async open() {}
  fromRxSSO(_isFromPharmacy: boolean) {}
}
