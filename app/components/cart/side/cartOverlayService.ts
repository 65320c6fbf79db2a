import { makeAutoObservable } from 'mobx';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import type { ListProduct } from '../core/cartItems';

/** A recently added product. */
interface OverlayItem extends StoreProduct {
  quantity: number;
  /** Time of its removal, in seconds since 1970. */
  timeout: number;
}

const DISPLAY_SECONDS = 3;
/** More would cover the products below. */
const MAX_ITEMS = 3;

/** Notices about added items, shown below the cart button of the desktop header. */
export class CartOverlayService {
  items: readonly OverlayItem[] = [];

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Adds to the existing notice of the same product. */
  addOverlayItem({ product, quantity }: { product: StoreProduct; quantity: number }) {
    const timeout = Math.round(Date.now() / 1000 + DISPLAY_SECONDS);
    const existing = this.items.find(({ id }) => id === product.id);
    // Removes the floating-point error of the addition.
    const added = { ...product, quantity: Number((quantity + (existing?.quantity ?? 0)).toFixed(4)), timeout };
    const items = existing ? this.items.map((item) => (item === existing ? added : item)) : [...this.items, added];
    this.setOverlayItems(items.slice(-MAX_ITEMS));
    const remove = () => this.setOverlayItems(this.items.filter((item) => item !== added));
    setTimeout(remove, timeout * 1000 - Date.now());
  }

  setOverlayItems(items: readonly OverlayItem[]) {
    this.items = items;
  }

  /** Shows a notice on desktop if the quantity has increased. */
  showAddedItem(product: ListProduct, increase: number) {
    if (typeof product === 'string' || increase <= 0 || this.services.mobileService.isMobile) return;
    this.addOverlayItem({ product, quantity: increase });
  }
}
