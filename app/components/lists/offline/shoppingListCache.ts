import type { ShoppingList } from '../../../shared/records/cart';
import type { User } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import type { CategorizedProducts } from '../../cart/core/listSelectors';

interface CachedList {
  /** Latest server state. The list's store persists later changes itself. */
  cart: ShoppingList;
  categorizedProductsAndCategories: CategorizedProducts;
  /** Images as data URLs. */
  defaultProductImage: string;
  defaultHeaderImage: string;
  /** Owner of the list. */
  user: Pick<User, 'id' | 'status' | 'context' | 'store'>;
}

const KEY = 'cached-shopping-list';
const WRITE_DELAY = 1000;

/** Persisted copy of the shopper's list for offline use on phones. */
export class ShoppingListCache {
  private cache: Partial<CachedList> = {};
  private pending: Partial<CachedList> | undefined;

  constructor(private readonly services: Services) {
    // Phones suspend hidden pages, and may close them later.
    document.addEventListener('visibilitychange', () => {
      if (document.visibilityState === 'hidden') void this.write();
    });
  }

  async getCache(): Promise<Partial<CachedList>> {
    this.cache = { ...(await this.services.storage.getItem<Partial<CachedList>>(KEY)), ...this.cache };
    return this.cache;
  }

  /** Merges quick successive changes into one write. */
  async setCache(part: Partial<CachedList>) {
    if (!this.services.mobileService.isMobile) return;
    if (!this.pending) setTimeout(() => void this.write(), WRITE_DELAY);
    this.pending = { ...this.pending, ...part };
  }

  private async write() {
    if (!this.pending) return;
    const { auth, storage } = this.services;
    const { id, status, context, store } = auth.user ?? {};
    const { intent, shopping_mode } = context ?? {};
    const user = id && { id, status, context: { intent, shopping_mode }, store: store && { id: store.id } };
    const part = { ...this.pending, ...(user && { user: user as CachedList['user'] }) };
    this.pending = undefined;
    this.cache = { ...(await this.getCache()), ...part };
    await storage.setItem(KEY, this.cache);
  }

  get defaultProductImage() {
    return this.cache.defaultProductImage;
  }

  get defaultHeaderImage() {
    return this.cache.defaultHeaderImage;
  }

  /** Departments of the list when it was cached. */
  get orderedCategories() {
    return this.cache.categorizedProductsAndCategories?.orderedCategories ?? [];
  }

  /** Restores user and list from the copy if the page was opened offline. */
  async restore() {
    const { auth, cartStoreService, userListStoreService } = this.services;
    const { cart, user } = await this.getCache();
    if (!cart || !user || auth.user) return;
    auth.replaceUser(user);
    await (cart.href === '/cart' ? cartStoreService : userListStoreService).restoreCopy(cart);
  }
}
