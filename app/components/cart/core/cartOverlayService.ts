/*
 * Keeps a list of short-lived notices for products added to the cart. An addition is compared with
 * the lines as they were before; the difference becomes a notice that carries its own expiry time,
 * and a timer then clears whatever has expired.
 */
import { makeAutoObservable } from 'mobx';
import type { CartItem } from '../../../shared/records/cart';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import type { Chosen } from '../../product/options/configuration';
import { isShoppingListItemAndProductEqual, type ListProduct } from './cartItems';

declare module '../../../shell/services' {
  interface Services {
    cartOverlayService: CartOverlayService;
  }
}

/** What was just added. */
export interface OverlayItem extends StoreProduct {
  quantity: number;
  /** When it goes, in seconds since 1970. */
  timeout: number;
}

const SECONDS = 3;

/** The notices under the cart button of the desktop header. */
export class CartOverlayService {
  overlayItems: readonly OverlayItem[] = [];

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  get items() {
    return this.overlayItems;
  }

  addOverlayItem({ product, quantity }: { product: StoreProduct; quantity: number }) {
    // Rounded to whole seconds, so a notice stays for 2.5 to 3.5 seconds: at 1000.4 it gets 1003
    // and goes after 2.6.
    const timeout = Math.round(Date.now() / 1000 + SECONDS);
    // A new array, because with `deep: false` MobX notices the assignment but not a push.
    this.overlayItems = [...this.overlayItems, { ...product, quantity, timeout }];
    setTimeout(() => this.removeExpired(), timeout * 1000 - Date.now());
  }

  setOverlayItems(items: readonly OverlayItem[]) {
    this.overlayItems = items;
  }

  /** Told of every addition, with the items before it. */
  shouldDisplayOverlay(
    product: ListProduct,
    quantity: number,
    _options: Chosen | null | undefined,
    items: readonly CartItem[],
  ) {
    if (typeof product === 'string' || this.services.mobileService.isMobile) return;
    // `quantity` is the new total: going from 2 to 5 shows 3, and a decrease shows nothing.
    const before = items.find((item) => isShoppingListItemAndProductEqual(item, product))?.quantity ?? 0;
    if (quantity > before) this.addOverlayItem({ product, quantity: quantity - before });
  }

  private removeExpired() {
    this.setOverlayItems(this.overlayItems.filter(({ timeout }) => timeout * 1000 > Date.now()));
  }
}
