import type { CartItem, CartTotals, CartType, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import { type Decimal, toCents } from '../../../shared/records/money';
import type { OfferProgress } from '../../../shared/records/offer';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import type { Chosen } from '../../product/options/configuration';
import { isProductAvailable, isSubscription } from '../../product/record/products';
import {
  areAllItemsRx,
  categoryOf,
  countOf,
  groupBy,
  hasRxItem,
  type ItemOrProduct,
  isPseudoItem,
  isShoppingListItem,
} from './cartItems';
import type { ListFields } from './optimisticList';
import { texts } from './texts';

export type ProductsByCategory = Record<string, CartItem[]>;

export interface CategorizedProducts {
  productsByCategory: ProductsByCategory;
  orderedCategories: string[];
}

/** Every row of the cart asks for them whenever it draws. */
const itemIdsOfOffers = new WeakMap<object, string[]>();

/**
 * What a list says, answered once: each list is asked through its store, and the one that the shopper fills through
 * `cartService`. For an `observer` all answers follow the list.
 */
export abstract class ListFacts {
  abstract readonly items: readonly CartItem[];
  /** The list's record; nothing until the server has sent it. */
  abstract readonly fields: ListFields | null;
  abstract getItem(item: ItemOrProduct, options?: Chosen | null): CartItem | undefined;

  constructor(protected readonly services: Services) {}

  // Lines

  getItems() {
    return this.items;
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

  getCheckedItemsCount() {
    return this.items.filter((item) => item.checked).length;
  }

  cartHasEbtItem() {
    return this.items.some((item) => item.store_product?.usa_snap_eligible);
  }

  cartHasRxItem() {
    return hasRxItem(this.items);
  }

  /** Markup, as the name is. */
  getItemDescription({ store_product: product }: Pick<CartItem, 'store_product'>) {
    return `${product?.name ?? ''} ${product?.size_string ?? ''}`;
  }

  getUpSellProductsInCart(products: StoreProduct[]) {
    if (!this.items.length) return [];
    return this.services.analytics
      .getProductListAnalytics(products)
      .filter((record) => this.items.some((item) => sameId(item.id, record.id as Id)));
  }

  // Types of cart

  getCurrentCartType() {
    return this.services.shoppingListUtils.getCurrentCartType();
  }

  /** A line that the server hasn't seen belongs to the cart that is being filled. */
  private typeOf({ cart_type }: CartItem) {
    return cart_type ?? this.getCurrentCartType();
  }

  getCartTypes() {
    return [...new Set(this.items.map((item) => this.typeOf(item)))];
  }

  getCartTypeToItemsMap(): Record<CartType, CartItem[]> {
    return { grocery: [], catering: [], alcohol: [], ...groupBy(this.items, (item) => this.typeOf(item)) };
  }

  /** What the cart lists: where catering has a cart of its own, the other one waits. */
  get shownItems(): readonly CartItem[] {
    if (this.services.config.useMultiContextCart) return this.items;
    return this.items.filter((item) => this.typeOf(item) === this.getCurrentCartType());
  }

  private get shownTotals(): Partial<CartTotals> {
    return (this.services.config.useMultiContextCart ? this.fields : this.getCartTotals()) ?? {};
  }

  /** What these cost. */
  get shownTotal() {
    return this.shownTotals.product_total ?? 0;
  }

  /** What offers take off the sum of the lines. */
  get shownDiscount() {
    const { pre_discount_product_total, product_total } = this.shownTotals;
    return Math.max(toCents(pre_discount_product_total) - toCents(product_total), 0) / 100;
  }

  /** As shoppers count: of the current type of cart unless another is asked for, without what can't be had. */
  countItems(type: CartType = this.getCurrentCartType()) {
    const { [type]: items } = this.getCartTypeToItemsMap();
    return items.filter((item) => this.isAvailable(item)).reduce((sum, item) => sum + countOf(item), 0);
  }

  private isAvailable({ store_product }: CartItem) {
    return !store_product || isProductAvailable(store_product, this.services.config);
  }

  // Groups

  getAllStoreProductsInShoppingList() {
    return this.getCartTypeToItemsMap()[this.getCurrentCartType()].filter(isShoppingListItem);
  }

  getAllStoreProductsInCart() {
    return this.getAllStoreProductsInShoppingList();
  }

  /** What can't be had now stands in a group of its own. */
  getAllStoreProductsByCategory(): ProductsByCategory {
    const { currentlyUnavailable, uncategorizedCategory } = texts;
    const products = this.getAllStoreProductsInCart().filter((item) => !isSubscription(item.store_product));
    return groupBy(products, (item) =>
      this.isAvailable(item) ? (categoryOf(item) ?? uncategorizedCategory) : currentlyUnavailable,
    );
  }

  async getCategorizedProductsAndCategories(): Promise<CategorizedProducts> {
    await this.services.catalogCategoriesService.fetchCategories();
    return this.categorizeProducts();
  }

  /** The groups follow the departments of the store, once these are known; others come after them. */
  categorizeProducts(): CategorizedProducts {
    const { catalogCategoriesService } = this.services;
    const { currentlyUnavailable, prescription, uncategorizedCategory } = texts;
    const productsByCategory = this.getAllStoreProductsByCategory();
    const departments = catalogCategoriesService.categories ? catalogCategoriesService.rootCategories() : [];
    const last = [currentlyUnavailable, prescription];
    const first = [uncategorizedCategory, ...departments.map(({ name }) => name)];
    const others = Object.keys(productsByCategory).filter((name) => !last.includes(name));
    const ordered = [...new Set([...first, ...others, ...last])];
    return { productsByCategory, orderedCategories: ordered.filter((name) => Object.hasOwn(productsByCategory, name)) };
  }

  getAllProductsByAisle() {
    const { unknownAisleText } = this.services.config;
    return groupBy(this.getNonCustomItems(), (item) => item.store_product?.aisle || unknownAisleText);
  }

  // Offers

  getOfferProgress(id: Id) {
    return this.fields?.offer_progress?.find((progress) => sameId(progress.id, id));
  }

  getAllCartTypeOffers() {
    return (this.fields?.offer_progress ?? []).filter(({ condition }) => condition.type === 'cart');
  }

  getCartItemIdsFromOffers(offers: readonly OfferProgress[] = []) {
    const known = itemIdsOfOffers.get(offers);
    if (known) return known;
    const ids = offers.toReversed().flatMap(({ product_discounts }) => Object.keys(product_discounts ?? {}));
    itemIdsOfOffers.set(offers, ids);
    return ids;
  }

  itemHasOffer({ id }: CartItem) {
    const offers = this.fields?.offer_progress;
    return Boolean(offers) && this.getCartItemIdsFromOffers(offers ?? []).includes(String(id));
  }

  // Totals

  getCartTotals(): Partial<CartTotals> {
    return this.getShoppingListTotals() ?? {};
  }

  /** A cart without parts says its totals itself. */
  getShoppingListTotals(): Partial<CartTotals> | null {
    const { cart_totals } = this.fields ?? {};
    // Those of the groceries aren't those of an empty cart for catering.
    return cart_totals?.[this.getCurrentCartType()] ?? (cart_totals?.grocery ? {} : this.fields);
  }

  getCartTotalForCurrentType() {
    return this.getCartTotals().product_total;
  }

  getShoppingListTotalForCurrentType() {
    return this.getCartTotalForCurrentType() ?? null;
  }

  getShoppingListTotalForAllTypes() {
    return this.fields?.product_total ?? null;
  }

  /** Who pays with an EBT card can order whatever it costs, and so can who has nothing but prescriptions. */
  needsNoMinimum() {
    const { config, ebtCardService } = this.services;
    const hasEbt = config.ebt.enabled && ebtCardService.userHasEbtCard && this.cartHasEbtItem();
    return hasEbt || areAllItemsRx(this.items);
  }

  /** What the current cart lacks to its minimum, in cents. */
  getMissingToMinimum() {
    const { config, shoppingListUtils } = this.services;
    if (!this.fields || this.needsNoMinimum()) return 0;
    const total = (this.getCartTotals() as Record<string, unknown>)[config.cartTotalKey];
    return shoppingListUtils.getMissingToMinimum(toCents(total as Decimal));
  }

  isCartBelowMin() {
    return this.getMissingToMinimum() > 0;
  }

  /** What a card is asked for. */
  getAuthorizationAmount() {
    if (!this.fields) return '0';
    const { config, shoppingListUtils } = this.services;
    const type = this.getCurrentCartType();
    return String(
      this.fields.carts?.[type]?.authorization_amount ??
        this.fields.authorization_amount ??
        shoppingListUtils.getAuthorizationEstimate(this.fields, type, config.authBuffer),
    );
  }

  /** Those that come with the order; nothing where points don't show. */
  getPointsGained() {
    const { hasLoyaltyPoints, showPointsGained } = this.services.config;
    return hasLoyaltyPoints && showPointsGained ? (this.fields?.points?.awarded ?? 0) : undefined;
  }

  // The record

  /** What was chosen for the whole cart. */
  get wishes(): Partial<ListFields> {
    const { comment, leave_unattended, promo_codes: codes, tip_percent, tip_total } = this.fields ?? {};
    const promo_codes = codes?.length ? codes : undefined;
    const wishes = Object.entries({ comment, leave_unattended, promo_codes, tip_percent, tip_total });
    // "Not at my door" and an emptied note are wishes, too.
    return Object.fromEntries(wishes.filter(([, value]) => value != null));
  }

  getCartId(type: CartType = this.getCurrentCartType()) {
    return this.fields?.ids?.[type] ?? this.fields?.id;
  }

  getHasAlcohol(type: CartType = this.getCurrentCartType()) {
    return this.fields?.carts?.[type]?.has_alcohol ?? this.fields?.has_alcohol ?? false;
  }

  /** The placed order that the cart changes. */
  getCartOrder() {
    return this.fields?.order ?? undefined;
  }

  /** It was placed with the maker. */
  isTrelliscoOrder(list: Pick<ShoppingList, 'order'> | null = this.fields) {
    return Boolean(list?.order?.ext_data?.trellisco_order_url);
  }

  /** Alcohol is never left at the door. */
  getOrderDeliveryInstruction() {
    const { carts, comment, leave_unattended, order } = this.fields ?? {};
    const asked = leave_unattended ?? carts?.grocery?.leave_unattended;
    return { comment, leaveUnattended: order?.leave_unattended === true || (!this.getHasAlcohol() && asked) };
  }

  getModifyOrderDeliveryInstruction() {
    const { comment, order } = this.fields ?? {};
    return { comment, leaveUnattended: Boolean(order?.leave_unattended) };
  }

  /** What host pages are told. */
  kovraCommCartPayload(list: Pick<ShoppingList, 'product_total'> | null = this.fields) {
    return { cart: { total: toCents(list?.product_total) / 100, count: this.countItems() } };
  }
}
