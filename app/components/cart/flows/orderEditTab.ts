import { withSessionStorage } from '../../../platform/storage/legacyStorage';
import type { Services } from '../../../shell/services';
import { getCartInstanceId } from '../core/optimisticList';

const KEY = 'kovra-changing-tab';
const STATE_PREFIX_KEY = 'isTemporaryModify';
/** Storage key: the order's lines at the beginning of the edit. */
export const ORDERED_LINES_KEY = 'kovra-ordered-lines';

/** State to show after an edit, whether saved or not. */
export const ORDER_STATE = 'main.account.orderHistory.order';

/**
 * False while a separate page adds items to the order: then the cart holds only those items, without the ordered lines.
 */
export const hasOrderedLines = (statePrefix?: string | null) => !statePrefix || statePrefix.startsWith('main.checkout');

/**
 * Tracks whether this tab edits a placed order on certain pages, such as the checkout. Other tabs and devices don't end
 * that edit. If one of them starts a new edit, this tab is no longer responsible.
 */
export class OrderEditTab {
  /** Instance ID of the cart that holds the order. */
  private editedCartId = withSessionStorage((storage) => storage.getItem(KEY));
  private releaseLock = () => {};

  constructor(private readonly services: Services) {}

  /** Common part of the state names of the pages on which the order is edited. */
  get statePrefix() {
    const { auth, legacyStorage } = this.services;
    const prefix: unknown = auth.getContext().isTemporaryModify ?? legacyStorage.getItem(STATE_PREFIX_KEY);
    // An error here would block all pages.
    return typeof prefix === 'string' ? prefix : null;
  }

  /** Without `statePrefix` the edit isn't bound to certain pages. */
  begin(statePrefix: string | null) {
    const { cartStoreService, legacyStorage } = this.services;
    this.reset();
    legacyStorage.removeItem(KEY);
    const cart = getCartInstanceId(cartStoreService.fields);
    if (!statePrefix || !cart) return;
    legacyStorage.setItem(STATE_PREFIX_KEY, statePrefix);
    // An object, because `legacyStorage` would return a string of digits as a number.
    legacyStorage.setItem(KEY, { cart });
    this.editedCartId = cart;
    withSessionStorage((storage) => storage.setItem(KEY, cart));
    const isOver = new Promise<void>((resolve) => {
      this.releaseLock = resolve;
    });
    // The lock shows other tabs that this page is still open.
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

  /**
   * True if this tab may end the edit after leaving its pages: it belongs to this tab, or to a closed tab of this
   * browser.
   */
  async mayEndEdit() {
    const { auth, cartStoreService, legacyStorage } = this.services;
    if (this.isActive) return true;
    this.reset();
    await auth.fetch();
    const isOfThisBrowser =
      legacyStorage.getItem<{ cart: string }>(KEY)?.cart === getCartInstanceId(cartStoreService.fields);
    // An edit on another device or at the hosted checkout may still be active; that can't be detected.
    if (!isOfThisBrowser || hasOrderedLines(this.statePrefix) || !navigator.locks) return false;
    return navigator.locks.request(KEY, { ifAvailable: true }, Boolean);
  }
}
