import type { Id } from '../../../shared/records/common';
import type { ProductPlacement } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

export interface ProductDetailsOptions {
  /** Where the window was opened, for analytics. */
  location?: string;
  /** Shown above the product. */
  message?: { type: 'warn-light'; content: string };
  /** How many go into the cart once its options are chosen. */
  quantity?: number;
}

/** The page of a product as a window over the current one. */
export class ProductDetailsModal {
  constructor(private readonly services: Services) {}

  open(productId: Id, options: ProductDetailsOptions = {}, placement: ProductPlacement = {}) {
    const { legacyModalService, modals, router } = this.services;
    // Its links would lead away from goods that wait to be added to an order.
    const isExternalRoutesDisabled =
      placement.isExternalRoutesDisabled || router.stateService.includes('main.account.orderHistory.order.edit.append');
    legacyModalService.closeOpenModals();
    modals
      .open(
        () => import('./ProductDetailsDialog').then((code) => code.ProductDetailsDialog),
        { productId, options, placement: { ...placement, isExternalRoutesDisabled } },
        { windowClass: 'product-details-modal', size: 'lg', label: texts.aria.productDetails },
      )
      .result.catch(() => {});
  }
}
