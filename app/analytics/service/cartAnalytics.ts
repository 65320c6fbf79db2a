import type { StoreProduct } from '../../shared/records/product';
import type { EventFields } from './analytics';

type CartChange = [
  product: StoreProduct,
  quantity: number,
  index?: number,
  location?: string,
  locationValue?: unknown,
  extra?: EventFields,
];

/** Changes of the cart, for the retailer's analytics. No back end is connected: nothing leaves the page. */
export class CartAnalytics {
  createNewAnalyticScope(): string {
    return '';
  }
  destroyAnalyticScope(_scope: string) {}
  findAnalyticScope(element: Element | null): string | null {
    return element?.closest('[data-analytic-scope]')?.getAttribute('data-analytic-scope') ?? null;
  }
  registerAddToCart(_scope: string | null, _element: Element) {}
  getCornerDistanceInScope(_scope: string | null, _index: number): { x: number; y: number } | undefined {
    return undefined;
  }
  addItem(..._change: CartChange) {}
  removeItem(..._change: CartChange) {}
  updateQuantity(..._change: CartChange) {}
}
