import { compareShallow, makeAutoObservable, observable } from 'mobx';
import type { CartItem, CartTotals, CartType, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import { toCents } from '../../../shared/records/money';
import { deepEqual } from '../../../shared/util/functions';
import type { Services } from '../../../shell/services';
import { type Chosen, formatConfigForCart } from '../../product/options/configuration';
import {
  buildCartItem,
  countOf,
  getItemDelta,
  groupBy,
  type ItemChange,
  type ItemDelta,
  isItemMatching,
  isPseudoItem,
  isShoppingListItemAndProductEqual,
  type ListProduct,
  updateItems,
} from './cartItems';
import { Changes } from './changes';
import { Turns } from './turns';
import { keepUnsent, takeUnsent } from './unsentChanges';

declare module '../../../shell/services' {
  interface Services {
    /** The cart… */
    cartStoreService: ShoppingListStore;
    /** …and the list for the store. */
    userListStoreService: ShoppingListStore;
  }
}

type ListFields = Omit<ShoppingList, 'items'>;

/** How the server is asked about the list. */
interface ListApi {
  get(): Promise<ShoppingList>;
  update(body: Partial<ShoppingList>): Promise<ShoppingList>;
  remove(): Promise<ShoppingList>;
}

type Keyed = Pick<CartItem, 'pseudo_product'> & { store_product?: { id: Id } | null };

/** Lines of one product have one key. */
const keyOf = ({ pseudo_product, store_product }: Keyed) =>
  pseudo_product ? `"${pseudo_product.name}"` : String(store_product?.id);

const keyOfProduct = (product: ListProduct) =>
  keyOf(typeof product === 'string' ? { pseudo_product: { name: product } } : { store_product: product });

const CHANGEABLE = ['quantity', 'comment', 'checked', 'allow_substitutions'] as const;

/** What the changes make of the item, the latest last. */
function changesOf(item: CartItem, deltas: readonly ItemDelta[]): ItemChange {
  const matching = deltas.filter((delta) => isItemMatching(item, delta));
  return Object.fromEntries(
    matching.flatMap((delta) => CHANGEABLE.filter((field) => field in delta).map((field) => [field, delta[field]])),
  );
}

/**
 * The cart, or the list for the store. Every change shows at once and waits in a queue until the server has taken it:
 * requests go one after the other, and no reply undoes a change that it doesn't know.
 */
export class ShoppingListStore {
  items: readonly CartItem[] = [];
  readonly itemDeltas = new Changes<ItemDelta>();
  /** Changes of the record itself: its note, its tip. */
  private readonly fieldChanges = new Changes<Partial<ListFields>>();
  private fields: ListFields | null = null;
  /** The same items by product, for the many cells that each show one. */
  private readonly lines = observable.map<string, readonly CartItem[]>({}, { deep: false });
  private readonly turns = new Turns();
  /** The update whose turn has not come: it takes along what changes until then. */
  private nextUpdate: Promise<ShoppingList> | undefined = undefined;

  constructor(
    private readonly services: Services,
    private readonly api: ListApi,
    private readonly initial: ShoppingList,
  ) {
    makeAutoObservable<this, 'services' | 'api' | 'initial' | 'turns' | 'nextUpdate'>(
      this,
      { services: false, api: false, initial: false, turns: false, nextUpdate: false },
      { deep: false },
    );
  }

  /** Nothing until the server has sent it. */
  get shoppingList(): ShoppingList | null {
    return this.fields && { ...this.fields, items: this.items as CartItem[] };
  }

  // Changes

  updateItemQuantity(product: ListProduct, quantity?: number, configuration?: Chosen | null) {
    this.change(buildCartItem(this.linesOf(product), product, quantity, configuration), 'quantity');
  }

  updateItemComment(item: CartItem, comment: string) {
    this.change({ ...item, comment }, 'comment');
  }

  updateItemAllowSubstitutions(item: CartItem, allow_substitutions: boolean) {
    this.change({ ...item, allow_substitutions }, 'allow_substitutions');
  }

  updateItemChecked(item: CartItem, checked: boolean) {
    this.change({ ...item, checked }, 'checked');
  }

  uncheckAllItems() {
    this.itemDeltas.add(...this.items.map((item) => getItemDelta(item, 'checked', false)));
    this.show(this.items.map((item) => ({ ...item, checked: false })));
  }

  deleteCheckedItems() {
    for (const item of this.items) if (item.checked) this.change({ ...item, quantity: 0 }, 'quantity');
  }

  /** Changes the record itself. */
  updateFields(fields: Partial<ListFields>) {
    if (!this.fields) return;
    this.fields = { ...this.fields, ...fields };
    this.fieldChanges.add(fields);
  }

  initializeCartLocal() {
    this.take(this.initial);
  }

  private change(item: CartItem, field: keyof ItemChange) {
    const known = this.items.find((one) => isItemMatching(one, item));
    this.itemDeltas.add(getItemDelta(item, field));
    this.show(updateItems(this.items, known ? { ...known, [field]: item[field] } : item));
  }

  /** Each product's lines are replaced only when they differ: other cells stay as they are. */
  private show(items: readonly CartItem[]) {
    this.items = items;
    const lines = groupBy(items, keyOf);
    for (const key of [...this.lines.keys()]) if (!(key in lines)) this.lines.delete(key);
    for (const [key, own] of Object.entries(lines))
      if (!compareShallow(this.lines.get(key), own)) this.lines.set(key, own);
  }

  // Requests

  getShoppingList() {
    return this.inTurn(async () => this.take(await this.api.get()));
  }

  /** Empties the list. What was changed before is forgotten with it, what changes meanwhile isn't. */
  removeShoppingList() {
    const [items, fields] = [new Set(this.itemDeltas.all), new Set(this.fieldChanges.all)];
    const remove = async () => {
      const reply = await this.api.remove();
      this.itemDeltas.keep((delta) => !items.has(delta));
      this.fieldChanges.keep((change) => !fields.has(change));
      return this.take(reply);
    };
    return this.inTurn(remove, true);
  }

  /** Sends what has changed. While another request runs, all that waits goes together. */
  updateShoppingList(): Promise<ShoppingList> {
    if (this.nextUpdate) return this.nextUpdate;
    let hasStarted = false;
    const update = this.inTurn(() => {
      hasStarted = true;
      this.nextUpdate = undefined;
      return this.update();
    });
    if (!hasStarted) this.nextUpdate = update;
    return update;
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
    return this.inTurn(async () => this.take((await this.services.cartApi.validateCart(body)) as ShoppingList));
  }

  private inTurn<Reply>(request: () => Promise<Reply>, isFirst = false) {
    return this.turns.take(request, isFirst);
  }

  private async update() {
    // Without changed lines all of them go: they must be what the server has, or another tab's changes were undone.
    if (!this.fields || (this.items.length && !this.itemDeltas.queued.length)) this.take(await this.api.get());
    const body = this.updateBody();
    this.updateStarts();
    try {
      const reply = await this.api.update(body);
      this.updateSucceeds(reply);
      return reply;
    } catch (failure) {
      this.updateFails();
      throw failure;
    }
  }

  private updateBody(): Partial<ShoppingList> {
    const changed = this.items.filter((item) => this.itemDeltas.queued.some((delta) => isItemMatching(item, delta)));
    return { ...this.fields, items: changed.length ? changed : [...this.items] };
  }

  private updateStarts() {
    this.itemDeltas.updateStarts();
    this.fieldChanges.updateStarts();
  }

  private updateFails() {
    this.itemDeltas.updateFails();
    this.fieldChanges.updateFails();
  }

  /** Lines that the server lists and the shopper hasn't seen wait for the next fetch. */
  private updateSucceeds({ items: sent = [], ...fields }: ShoppingList) {
    this.itemDeltas.updateSucceeds();
    this.fieldChanges.updateSucceeds();
    this.fields = this.withChanges(fields);
    const lines = groupBy(sent, keyOf);
    const isRemoved = (item: CartItem) =>
      !item.quantity && changesOf(item, this.itemDeltas.queued).quantity === undefined;
    const kept = this.items.filter((item) => !isRemoved(item));
    this.settle(kept.map((item) => ({ ...item, ...lines[keyOf(item)]?.find((line) => isItemMatching(item, line)) })));
  }

  /** For a reload of the page. */
  keepUnsentChanges() {
    if (!this.fields) return;
    const deltas = this.itemDeltas.all;
    const items = this.items.filter((item) => deltas.some((delta) => isItemMatching(item, delta)));
    keepUnsent(this.fields, { items, deltas, fields: this.fieldChanges.all });
  }

  private restoreUnsentChanges(list: ListFields) {
    const unsent = takeUnsent(list);
    if (!unsent) return;
    const isMissing = (item: CartItem) => !this.items.some((one) => isItemMatching(one, item));
    this.items = [...unsent.items.filter(isMissing), ...this.items];
    this.itemDeltas.restore(unsent.deltas);
    this.fieldChanges.restore(unsent.fields);
  }

  /** The server's word for all that hasn't changed since. */
  take({ items = [...this.items], ...fields }: ShoppingList): ShoppingList {
    if (!this.fields) this.restoreUnsentChanges(fields);
    this.fields = this.withChanges(fields);
    const lines = groupBy(items, keyOf);
    const isNew = (item: CartItem) =>
      !lines[keyOf(item)]?.some((line) => isItemMatching(item, line)) && changesOf(item, this.itemDeltas.all).quantity;
    this.settle([...items, ...this.items.filter(isNew)]);
    return this.shoppingList as ShoppingList;
  }

  private withChanges(fields: ListFields): ListFields {
    return Object.assign({}, this.fields, fields, ...this.fieldChanges.all);
  }

  /** Lays what has changed over the server's lines. A line that stays as it was stays the same record. */
  private settle(items: CartItem[]) {
    const deltas = this.itemDeltas.all;
    this.itemDeltas.keep((delta) => items.some((item) => isItemMatching(item, delta)));
    this.show(
      items.map((item) => {
        const settled = { ...item, ...changesOf(item, deltas) };
        return this.lines.get(keyOf(item))?.find((line) => deepEqual(line, settled)) ?? settled;
      }),
    );
  }

  // What the list says

  /** The items of that product: a cell that asks follows just these. */
  private linesOf(product: ListProduct): readonly CartItem[] {
    return this.lines.get(keyOfProduct(product)) ?? [];
  }

  getItem(product: ListProduct, configuration?: Chosen | null) {
    const options = configuration && typeof product === 'object' ? formatConfigForCart(product, configuration) : null;
    return this.linesOf(product).find((item) => isShoppingListItemAndProductEqual(item, product, options));
  }

  getItems() {
    return this.items;
  }

  getAllItems() {
    return this.items;
  }

  getQueuedItemDeltas() {
    return this.itemDeltas.queued;
  }

  /** Something waits for the server, or is on its way there. */
  get isShoppingListUpdating() {
    return this.itemDeltas.all.length > 0;
  }

  /** The same, with changes of the record itself. A refused update leaves them for the next. */
  get hasUnsentChanges() {
    return this.isShoppingListUpdating || this.fieldChanges.all.length > 0;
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
    return this.getCartTypeToItemsMap()[this.currentType].filter((item) => item.store_product);
  }

  getAllStoreProductsByCategory() {
    const { uncategorizedCategory } = this.services.lang.values;
    return groupBy(
      this.getAllStoreProductsInShoppingList(),
      (item) => item.store_product?.categories?.[0]?.name ?? uncategorizedCategory,
    );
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
