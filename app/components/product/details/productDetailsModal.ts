import type { Id } from '../../../shared/records/common';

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

/** How a product was opened. */
export interface ProductPlacement {
  promoted?: boolean;
  source?: string;
  isExternalRoutesDisabled?: boolean;
}

/** The page of a product as a window over the current one. */
export class ProductDetailsModal {
  open(_productId: Id, _options?: ProductDetailsOptions, _placement: ProductPlacement = {}) {}
}
