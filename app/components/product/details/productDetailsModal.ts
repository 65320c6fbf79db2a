import type { Id } from '../../../shared/records/common';
import type { ProductPlacement } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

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
    const { legacyModalService, modals } = this.services;
    legacyModalService.closeOpenModals();
    modals
      .open(
        () => import('./ProductDetailsWindow').then((code) => code.ProductDetailsWindow),
        { productId, options, placement },
        { windowClass: 'product-details-modal', size: 'lg', label: texts.aria.productDetails },
      )
      .result.catch(() => {});
  }
}
