import { makeAutoObservable } from 'mobx';
import type { CartItem, CartTotals, CartType, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import { toCents } from '../../../shared/records/money';
import { actions, fetchActions } from '../../../shell/later';
import type { Services } from '../../../shell/services';
import { type Chosen, formatConfigForCart } from '../../product/options/configuration';
import {
  buildCartItem,
  categoryOf,
  countOf,
  groupBy,
  isPseudoItem,
  isShoppingListItem,
  isShoppingListItemAndProductEqual,
  type ListProduct,
} from './cartItems';
import { type ListFields, OptimisticList } from './optimisticList';
import { isRefusal, RefusedChanges } from './refusedChanges';
import { texts } from './texts';
import { Turns } from './turns';

/** How the server is asked about the list. */
export interface ListApi {
  get(): Promise<ShoppingList>;
  update(body: Partial<ShoppingList>): Promise<ShoppingList>;
  remove(): Promise<ShoppingList>;
}

/**
 * The cart, or the list for the store. Every change shows at once and waits in a queue until the server has taken it:
 * requests go one after the other, and no reply undoes a change that it doesn't know.
 */
export class ShoppingListStore {
  private readonly list = new OptimisticList();
  private readonly turns = new Turns();
  /** The update whose turn has not come: it takes along what changes until then. */
  private nextUpdate: Promise<ShoppingList> | undefined = undefined;
  /** What the last refused update has carried. */
  private refused: readonly object[] = [];

  constructor(
    private readonly services: Services,
    private readonly api: ListApi,
    private readonly loadInitial: () => Promise<ShoppingList>,
  ) {
    makeAutoObservable<this, 'services' | 'api' | 'loadInitial' | 'turns' | 'nextUpdate' | 'refused'>(
      this,
      { services: false, api: false, loadInitial: false, turns: false, nextUpdate: false, refused: false },
      { deep: false },
    );
  }

  /** Nothing until the server has sent it. */
  get shoppingList(): ShoppingList | null {
    return this.list.record;
  }

  get items(): readonly CartItem[] {
    return this.list.items;
  }

  private get fields() {
    return this.list.fields;
  }

  // Changes

  updateItemQuantity(product: ListProduct, quantity?: number, configuration?: Chosen | null) {
    this.list.change(buildCartItem(this.list.linesOf(product), product, quantity, configuration), 'quantity');
  }

  updateItemComment(item: CartItem, comment: string) {
    this.list.change({ ...item, comment }, 'comment');
  }

  updateItemAllowSubstitutions(item: CartItem, allow_substitutions: boolean) {
    this.list.change({ ...item, allow_substitutions }, 'allow_substitutions');
  }

  updateItemChecked(item: CartItem, checked: boolean) {
    this.list.change({ ...item, checked }, 'checked');
  }

  uncheckAllItems() {
    this.list.uncheckAll();
  }

  deleteCheckedItems() {
    for (const item of this.items) if (item.checked) this.list.change({ ...item, quantity: 0 }, 'quantity');
  }

  /** Changes the record itself. */
  updateFields(fields: Partial<ListFields>) {
    this.list.changeFields(fields);
  }

  /** An empty list, for when there is no server to ask. */
  async initializeCartLocal() {
    this.take(await this.loadInitial());
  }

  /** The server's word for all that hasn't changed since. */
  take(list: ShoppingList): ShoppingList {
    return this.list.take(list);
  }

  /** For a reload of the page. */
  keepUnsentChanges() {
    this.list.keepUnsentChanges();
  }

  // Requests

  getShoppingList() {
    return this.turns.take(async () => this.take(await this.api.get()));
  }

  /** Empties the list. What was changed before is forgotten with it, what changes meanwhile isn't. */
  removeShoppingList() {
    const before = this.list.unsentChanges;
    const remove = async () => {
      const reply = await this.api.remove();
      this.list.forget(before);
      return this.take(reply);
    };
    return this.turns.take(remove, true);
  }

  /**
   * Sends what has changed. While another request runs, all that waits goes together: by its turn, an update of its own
   * would find that the one before it has taken everything along.
   */
  updateShoppingList(): Promise<ShoppingList> {
    if (this.nextUpdate) return this.nextUpdate;
    let hasStarted = false;
    const update = this.turns.take(() => {
      hasStarted = true;
      this.nextUpdate = undefined;
      return this.updateShoppingListInner();
    });
    if (!hasStarted) this.nextUpdate = update;
    return update;
  }

  private async updateShoppingListInner(): Promise<ShoppingList> {
    const { api, list } = this;
    // Without changed lines all of them go: they must be what the server has, or another tab's changes were undone.
    if (!list.fields || (list.items.length && !list.itemDeltas.queued.length)) list.take(await api.get());
    const body = list.updateBody();
    const sent = list.unsentChanges;
    list.updateStarts();
    try {
      const reply = await api.update(body);
      list.updateSucceeds(reply);
      return reply;
    } catch (failure) {
      list.updateFails();
      if (isRefusal(failure)) return this.followRefusal(sent, failure);
      throw failure;
    }
  }

  /**
   * What is refused for the second time would keep everything behind it from being saved. Only what the server refuses by
   * itself is given up.
   */
  private async followRefusal(sent: readonly object[], failure: unknown): Promise<ShoppingList> {
    const isFirst = !sent.some((change) => this.refused.includes(change));
    this.refused = sent;
    if (isFirst) throw failure;
    const { sendApart } = await actions(this.services);
    const parts = this.list.unsentParts;
    const refused = await sendApart(parts, this.api);
    if (!refused) throw failure;
    const saved = await this.api.get();
    this.list.forget(parts.flatMap(({ changes }) => changes));
    const list = this.take(saved);
    if (refused.length) throw new RefusedChanges(refused, list);
    return list;
  }

  /** A note for the whole order. */
  async modifyNote(note: string, { checkoutId, userInfo }: { checkoutId?: string; userInfo?: unknown } = {}) {
    const log = (success: boolean) =>
      this.services.analytics.logSegmentEvent('cart.modify_note', {
        success,
        note,
        checkout_id: checkoutId,
        cart_id: this.fields?.cart_instance_id,
        userInfo,
      });
    this.updateFields({ comment: note });
    try {
      const reply = await this.updateShoppingList();
      log(true);
      return reply;
    } catch (failure) {
      log(false);
      throw failure;
    }
  }

  /** Asks the server whether the cart can be ordered as it is. What is wrong comes as the body of the failure. */
  validateCart(body: object = {}) {
    return this.turns.take(async () => this.take((await this.services.cartApi.validateCart(body)) as ShoppingList));
  }

  // What the list says

  getItem(product: ListProduct, configuration?: Chosen | null) {
    const options = configuration && typeof product === 'object' ? formatConfigForCart(product, configuration) : null;
    return this.list.linesOf(product).find((item) => isShoppingListItemAndProductEqual(item, product, options));
  }

  getItems() {
    return this.items;
  }

  getAllItems() {
    return this.items;
  }

  getQueuedItemDeltas() {
    return this.list.itemDeltas.queued;
  }

  /** Something waits for the server, or is on its way there. */
  get isShoppingListUpdating() {
    return this.list.itemDeltas.all.length > 0;
  }

  /** The same, with changes of the record itself. A refused update leaves them for the next. */
  get hasUnsentChanges() {
    return this.list.unsentChanges.length > 0;
  }

  /** All that counts, in or out of stock. */
  countItems(type?: CartType) {
    return (type ? this.getCartTypeToItemsMap()[type] : this.items).reduce((sum, item) => sum + countOf(item), 0);
  }

  countCustomItems() {
    return this.getCustomItems().length;
  }

  getCustomItems() {
    return this.items.filter(isPseudoItem);
  }

  getNonCustomItems() {
    return this.items.filter((item) => !isPseudoItem(item));
  }

  getCartTypes() {
    return [...new Set(this.items.map((item) => this.typeOf(item)))];
  }

  getCartTypeToItemsMap(): Record<CartType, CartItem[]> {
    return { grocery: [], catering: [], alcohol: [], ...groupBy(this.items, (item) => this.typeOf(item)) };
  }

  /** A line that the server hasn't seen belongs to the cart that is being filled. */
  private typeOf({ cart_type }: CartItem) {
    return cart_type ?? this.currentType;
  }

  private get currentType() {
    return this.services.shoppingListUtils.getCurrentCartType();
  }

  getAllStoreProductsInShoppingList() {
    return this.getCartTypeToItemsMap()[this.currentType].filter(isShoppingListItem);
  }

  getAllStoreProductsByCategory() {
    const { uncategorizedCategory } = texts;
    return groupBy(this.getAllStoreProductsInShoppingList(), (item) => categoryOf(item) ?? uncategorizedCategory);
  }

  isCategoryForCurrentCartType(category: string) {
    return category in this.getAllStoreProductsByCategory();
  }

  getAllProductsByAisle() {
    const { unknownAisleText } = this.services.config;
    return groupBy(this.getNonCustomItems(), (item) => item.store_product?.aisle || unknownAisleText);
  }

  getAllCartTypeOffers() {
    return (this.fields?.offer_progress ?? []).filter(({ condition }) => condition.type === 'cart');
  }

  getOfferProgress(id: Id) {
    return this.fields?.offer_progress?.find((progress) => sameId(progress.id, id));
  }

  getCartId(type: CartType) {
    return this.fields?.ids ? this.fields.ids[type] : this.getCartTypeToItemsMap()[type][0]?.cart_id;
  }

  isCartBelowMin() {
    const { cartMinimum, cartTotalKey } = this.services.config;
    const minimum = this.services.shoppingListUtils.getMinimumCartSpend();
    if (!cartMinimum.enabled || !minimum || !this.fields) return false;
    return toCents((this.fields as Record<string, unknown>)[cartTotalKey] as string) < toCents(minimum);
  }

  /** The placed order that the cart changes. */
  getCartOrder() {
    return this.fields?.order ?? undefined;
  }

  /** Of the cart that is being filled; a cart of one type says them itself. */
  getShoppingListTotals(): Partial<CartTotals> | null {
    return this.fields && (this.fields.cart_totals?.[this.currentType] ?? this.fields);
  }

  getShoppingListTotalForCurrentType() {
    return this.getShoppingListTotals()?.product_total ?? null;
  }

  getShoppingListTotalForAllTypes() {
    return this.fields?.product_total ?? null;
  }

  /** What a card is asked for. */
  getAuthorizationAmount() {
    if (!this.fields) return '0';
    const { authorization_amount, carts } = this.fields;
    const { config, shoppingListUtils } = this.services;
    return String(
      carts?.[this.currentType]?.authorization_amount ??
        authorization_amount ??
        shoppingListUtils.getAuthorizationEstimate(this.fields, this.currentType, config.authBuffer),
    );
  }

  hasAlcohol() {
    return this.fields?.carts?.[this.currentType]?.has_alcohol ?? false;
  }
}

/** The order that the cart changes was placed with the maker. */
export const isTrelliscoOrder = (list?: Pick<ShoppingList, 'order'> | null) =>
  Boolean(list?.order?.ext_data?.trellisco_order_url);

export function cartStore(services: Services): ShoppingListStore {
  return new ShoppingListStore(services, services.cartApi, () => fetchActions().then((code) => code.initialCart));
}

export function inStoreListStore(services: Services): ShoppingListStore {
  return new ShoppingListStore(services, services.defaultListApi, () =>
    fetchActions().then((code) => code.initialList),
  );
}
