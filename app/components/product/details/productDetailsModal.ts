import type { CartItem } from '../../../shared/records/cart';
import type { Id } from '../../../shared/records/common';
import type { ProductPlacement } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { texts } from '../texts';

export interface ProductDetailsOptions {
  /** For analytics. */
  location?: string;
  /** Shown above the product. */
  message?: { type: 'warn-light'; content: string };
  /** Quantity to add to the cart, for a product with options. */
  quantity?: number;
  /** Cart line whose options can be changed. */
  item?: CartItem;
}

/** Opens a product in a dialog. */
export class ProductDetailsModal {
  constructor(private readonly services: Services) {}

  open(productId: Id, options: ProductDetailsOptions = {}, placement: ProductPlacement = {}) {
    const { modals, router } = this.services;
    // Links would lead away from the page on which the shopper selects products to add to an order.
    const isExternalRoutesDisabled =
      placement.isExternalRoutesDisabled || router.stateService.includes('main.account.orderHistory.order.edit.append');
    modals.dismissAll();
    modals.open(
      () => import('./ProductDetailsDialog').then((code) => code.ProductDetailsDialog),
      { productId, options, placement: { ...placement, isExternalRoutesDisabled } },
      { windowClass: 'product-details-modal', size: 'lg', label: texts.aria.productDetails },
    );
  }
}
