import type { Id } from '../../../shared/records/common';
import type { ProductPlacement } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';

declare module '../../../shell/services' {
  interface Services {
    productDetailsModal: ProductDetailsModal;
  }
}

export interface ProductDetailsOptions {
  /** Where the window was opened, for analytics. */
  location?: string;
  /** Shown above the product. */
  message?: { type: 'warn-light'; content: string };
}

/** The page of a product as a window over the current one. */
export class ProductDetailsModal {
  constructor(private readonly services: Services) {}

  open(productId: Id, options: ProductDetailsOptions = {}, placement: ProductPlacement = {}) {
    const { lang, legacyModalService, modals } = this.services;
    legacyModalService.closeOpenModals();
    modals
      .open(
        () => import('./ProductDetailsWindow').then((code) => code.ProductDetailsWindow),
        { productId, options, placement },
        { windowClass: 'product-details-modal', size: 'lg', label: lang.aria.productDetails },
      )
      .result.catch(() => {});
  }
}
