import type { ShoppingList } from '../../../shared/records/cart';
import type { User } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import type { CategorizedProducts } from '../../cart/core/listSelectors';

interface CachedList {
  /** As the server has last sent it. What has changed since is kept by the list's store. */
  cart: ShoppingList;
  categorizedProductsAndCategories: CategorizedProducts;
  /** Pictures as texts. */
  defaultProductImage: string;
  defaultHeaderImage: string;
  /** Whose list it is. */
  user: Pick<User, 'id' | 'status' | 'context' | 'store'>;
}

const KEY = 'cached-shopping-list';
const WRITE_DELAY = 1000;

/** What a phone keeps of the shopper's list, for the time without a connection. */
export class ShoppingListCache {
  private cache: Partial<CachedList> = {};
  private pending: Partial<CachedList> | undefined;

  constructor(private readonly services: Services) {}

  async getCache(): Promise<Partial<CachedList>> {
    this.cache = { ...(await this.services.storage.getItem<Partial<CachedList>>(KEY)), ...this.cache };
    return this.cache;
  }

  /** A burst of changes is written once. */
  async setCache(part: Partial<CachedList>) {
    if (!this.services.mobileService.isMobile) return;
    if (!this.pending) setTimeout(() => void this.write(), WRITE_DELAY);
    this.pending = { ...this.pending, ...part };
  }

  private async write() {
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

  /** A page that was opened without a connection goes on with the copy. */
  async restore() {
    const { authModule, cartStoreService, userListStoreService } = this.services;
    const { cart, user } = await this.getCache();
    if (!cart || !user || authModule.user) return;
    authModule.user = user;
    await (cart.href === '/cart' ? cartStoreService : userListStoreService).restoreCopy(cart);
  }

  /** What was changed meanwhile goes to the server, unless others have changed the same later. */
  putCacheToCart() {
    this.services.cartService.resync();
  }
}
