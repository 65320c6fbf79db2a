import { withSessionStorage } from '../../../platform/storage/legacyStorage';
import type { Services } from '../../../shell/services';
import { getCartInstanceId } from '../core/optimisticList';

const KEY = 'kovra-changing-tab';
const STATE_PREFIX_KEY = 'isTemporaryModify';
/** What the order held when it came into the cart. */
export const ORDERED_LINES_KEY = 'kovra-ordered-lines';

/** What follows a change, whichever way it ends. */
export const ORDER_STATE = 'main.account.orderHistory.order';

/** Beside these pages an order only waits for more goods: then the cart holds those, and nothing that was ordered. */
export const hasOrderedLines = (pages?: string | null) => !pages || pages.startsWith('main.checkout');

/**
 * The tab in which an order is changed for a while, on pages of its own. Other tabs and devices leave that alone. When one
 * of them begins anew with an order, that one holds, and this tab has nothing more to do with it.
 */
export class OrderEditTab {
  /** The cart that holds the order. */
  private editedCartId = withSessionStorage((storage) => storage.getItem(KEY));
  private releaseLock = () => {};

  constructor(private readonly services: Services) {}

  /** The names of these pages have this part. */
  get statePrefix() {
    const { auth, legacyStorage } = this.services;
    return auth.getContext().isTemporaryModify ?? legacyStorage.getItem<string>(STATE_PREFIX_KEY);
  }

  /** Without pages it isn't for a while. */
  begin(pages: string | null) {
    const { cartStoreService, legacyStorage } = this.services;
    this.reset();
    legacyStorage.removeItem(KEY);
    const cart = getCartInstanceId(cartStoreService.fields);
    if (!pages || !cart) return;
    legacyStorage.setItem(STATE_PREFIX_KEY, pages);
    // A text of digits alone would come back as a number.
    legacyStorage.setItem(KEY, { cart });
    this.editedCartId = cart;
    withSessionStorage((storage) => storage.setItem(KEY, cart));
    const isOver = new Promise<void>((resolve) => {
      this.releaseLock = resolve;
    });
    // Other tabs see by the lock that this page is still there.
    navigator.locks?.request(KEY, { ifAvailable: true }, (lock) => lock && isOver).catch(() => {});
  }

  end() {
    for (const key of [KEY, ORDERED_LINES_KEY]) this.services.legacyStorage.removeItem(key);
    this.reset();
  }

  private reset() {
    this.services.legacyStorage.removeItem(STATE_PREFIX_KEY);
    this.editedCartId = undefined;
    withSessionStorage((storage) => storage.removeItem(KEY));
    this.releaseLock();
  }

  get isActive() {
    const { fields } = this.services.cartStoreService;
    return Boolean(this.editedCartId) && (!fields?.order || getCartInstanceId(fields) === this.editedCartId);
  }

  /** It is this tab that has left the pages of the change, or the other one of this browser was closed. */
  async isEditAbandoned() {
    const { auth, cartStoreService, legacyStorage } = this.services;
    if (this.isActive) return true;
    this.reset();
    await auth.fetch();
    const isOfThisBrowser =
      legacyStorage.getItem<{ cart: string }>(KEY)?.cart === getCartInstanceId(cartStoreService.fields);
    // Nobody sees whether another device is still at it, nor a tab at the hosted checkout.
    if (!isOfThisBrowser || hasOrderedLines(this.statePrefix) || !navigator.locks) return false;
    return navigator.locks.request(KEY, { ifAvailable: true }, Boolean);
  }
}
