/*
 * Answers questions about the current shopping list by reading from the list store in use, the
 * cart record that store holds, and the configuration and session services. Item and offer
 * questions go through `store`, which always resolves to a store, while totals, ids and delivery
 * notes read `cart`, which may be undefined and so needs fallbacks. Many answers depend on the
 * current cart type: a value for that type wins, and the cart's own value stands in when there is
 * none. The final totals are kept here between calls to their setters, and ids of discounted items
 * are cached per offer array.
 */
import { makeObservable, observableRef } from 'mobx';
import { EventType } from '../../../platform/comm/eventType';
import type { CartItem, CartTotals, CartType, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import { type Decimal, toCents } from '../../../shared/records/money';
import type { OfferProgress } from '../../../shared/records/offer';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import type { Chosen } from '../../product/options/configuration';
import { isProductAvailable } from '../../product/record/products';
import { categoryOf, countOf, groupBy, hasRxItem, type ListProduct } from './cartItems';
import { isTrelliscoOrder, type ShoppingListStore } from './shoppingListStore';
import { texts } from './texts';

/** A line of the list, or the product that it holds. */
export type ItemOrProduct = ListProduct | CartItem;

/**
 * The presence of a key decides, not its value: a line with `store_product: null` still counts as
 * an item.
 */
const isItem = (item: ItemOrProduct): item is CartItem =>
  typeof item === 'object' && ('store_product' in item || 'pseudo_product' in item);

/**
 * Falls from the store product to the custom item's name, then to an empty string, so the result
 * is never undefined.
 */
export const productOf = (item: ItemOrProduct): ListProduct =>
  isItem(item) ? (item.store_product ?? item.pseudo_product?.name ?? '') : item;

export type ProductsByCategory = Record<string, CartItem[]>;

export interface CategorizedProducts {
  productsByCategory: ProductsByCategory;
  /**
   * Holds exactly the keys of `productsByCategory`, each once, in display order.
   */
  orderedCategories: string[];
}

/** What the rest of the storefront asks about the cart, or the list for the store. */
export class CartFacts {
  /** Holds the list that fits the shopper's intent; nothing before the session has started. */
  currentEnterpriseService: ShoppingListStore | undefined = undefined;
  /** As last checked by the server. */
  cartFinalTotal: Decimal | undefined = undefined;
  finalTaxTotal: Decimal | undefined = undefined;

  /** Every row of the cart asks for them whenever it draws. */
  private readonly itemIdsOfOffers = new WeakMap<object, string[]>();

  constructor(protected readonly services: Services) {
    // Only replacing one of these values notifies observers; a change inside the referenced object
    // does not. The offer cache stays unobserved, so filling it while a row draws triggers
    // nothing.
    makeObservable(this, {
      currentEnterpriseService: observableRef,
      cartFinalTotal: observableRef,
      finalTaxTotal: observableRef,
    });
  }

  /** Nothing before the first fetch. */
  get cart(): ShoppingList | undefined {
    return this.currentEnterpriseService?.shoppingList ?? undefined;
  }

  /**
   * Before a list is selected this falls back to the cart's store, so item questions work while
   * `cart` is still undefined.
   */
  protected get store(): ShoppingListStore {
    return this.currentEnterpriseService ?? this.services.cartStoreService;
  }

  // Items

  getItem(item: ItemOrProduct, options?: Chosen | null) {
    return this.store.getItem(productOf(item), options);
  }

  getItems() {
    return this.store.items;
  }

  /** As shoppers count: of the current type of cart unless another is asked for. */
  countItems(type: CartType = this.getCurrentCartType()) {
    const { [type]: items } = this.getCartTypeToItemsMap();
    return items.filter((item) => this.isAvailable(item)).reduce((sum, item) => sum + countOf(item), 0);
  }

  /**
   * Custom items have no store product to check, so they count as available.
   */
  private isAvailable({ store_product }: CartItem) {
    return !store_product || isProductAvailable(store_product, this.services.config);
  }

  countCustomItems() {
    return this.store.countCustomItems();
  }

  getCustomItems() {
    return this.store.getCustomItems();
  }

  getNonCustomItems() {
    return this.store.getNonCustomItems();
  }

  /**
   * Counts lines, not quantities: one checked line with quantity 3 adds 1.
   */
  getCheckedItemsCount() {
    return this.getItems().filter((item) => item.checked).length;
  }

  getCartTypes() {
    return this.store.getCartTypes();
  }

  getCartTypeToItemsMap() {
    return this.store.getCartTypeToItemsMap();
  }

  get itemsGroupedByCartType() {
    return this.getCartTypeToItemsMap();
  }

  getAllStoreProductsInCart() {
    return this.store.getAllStoreProductsInShoppingList();
  }

  /** What can't be had now stands in a group of its own. */
  getAllStoreProductsByCategory(): ProductsByCategory {
    const { currentlyUnavailable, uncategorizedCategory } = texts;
    const products = this.getAllStoreProductsInCart().filter(
      (item) => item.store_product?.product_type !== 'subscription',
    );
    return groupBy(products, (item) =>
      this.isAvailable(item) ? (categoryOf(item) ?? uncategorizedCategory) : currentlyUnavailable,
    );
  }

  /**
   * Waits for the departments so that the order can follow them. If the fetch rejects, so does
   * this, and nothing is grouped.
   */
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
    // The set keeps the first occurrence of each name, so a department that also appears in
    // `others` stays in its department position. With departments Bakery and Dairy, and groups
    // Gifts, Dairy and the unavailable one, the result after filtering is Dairy, Gifts,
    // unavailable. Bakery drops out because it has no group.
    const ordered = [...new Set([...first, ...others, ...last])];
    return { productsByCategory, orderedCategories: ordered.filter((name) => Object.hasOwn(productsByCategory, name)) };
  }

  getAllProductsByAisle() {
    return this.store.getAllProductsByAisle();
  }

  /** The names of the categories that each type of cart holds. */
  get cartTypeToCategoryMapping() {
    const groups = Object.entries(this.getAllStoreProductsByCategory());
    // A group takes its type from its first item, so each name lands in exactly one of the two
    // lists.
    const isCatering = ([, [first]]: [string, CartItem[]]) => first?.cart_type === 'catering';
    const names = (some: [string, CartItem[]][]) => some.map(([name]) => name);
    return {
      grocery: names(groups.filter((group) => !isCatering(group))),
      catering: names(groups.filter(isCatering)),
    };
  }

  createCartTypeToCategoryMapping() {
    return this.cartTypeToCategoryMapping;
  }

  isCategoryForCurrentCartType(name: string) {
    return this.cartTypeToCategoryMapping[this.getCurrentCartType()].includes(name);
  }

  /** Markup, as the name is. */
  getItemDescription({ store_product: product }: CartItem) {
    return `${product?.name ?? ''} ${product?.size_string ?? ''}`;
  }

  getUpSellProductsInCart(products: StoreProduct[]) {
    const items = this.getItems();
    // An empty cart can match nothing, so the analytics records are not built.
    if (!items.length) return [];
    return this.services.analytics
      .getProductListAnalytics(products)
      .filter((record) => items.some((item) => sameId(item.id, record.id as Id)));
  }

  cartHasEbtItem() {
    return this.getItems().some((item) => item.store_product?.usa_snap_eligible);
  }

  cartHasRxItem() {
    return hasRxItem(this.getItems());
  }

  // Offers

  getOfferProgress(id: Id) {
    return this.store.getOfferProgress(id);
  }

  getAllCartTypeOffers() {
    return this.store.getAllCartTypeOffers();
  }

  /**
   * The cache is keyed by the identity of the array, so changed offers must arrive as a new array;
   * editing one in place would keep returning the old ids. Callers share the returned array and
   * must not modify it. Ids of later offers come first.
   */
  getCartItemIdsFromOffers(offers: readonly OfferProgress[] = []) {
    const known = this.itemIdsOfOffers.get(offers);
    if (known) return known;
    const ids = offers.toReversed().flatMap(({ product_discounts }) => Object.keys(product_discounts ?? {}));
    this.itemIdsOfOffers.set(offers, ids);
    return ids;
  }

  itemHasOffer({ id }: CartItem) {
    const offers = this.cart?.offer_progress;
    // The cached ids are object keys and therefore strings, so the item's id is converted before
    // the lookup. A cart without offers gives false.
    return Boolean(offers) && this.getCartItemIdsFromOffers(offers ?? []).includes(String(id));
  }

  // Totals and the way to the checkout

  getCurrentCartType() {
    return this.services.shoppingListUtils.getCurrentCartType();
  }

  /** A cart without parts says its totals itself. */
  getCartTotals(): Partial<CartTotals> {
    return this.cart?.cart_totals?.[this.getCurrentCartType()] ?? this.cart ?? {};
  }

  getCartTotalForCurrentType() {
    return this.getCartTotals().product_total;
  }

  /**
   * A total that was set takes precedence over the cart's own until it is set to undefined again.
   */
  getCartFinalTotal() {
    return this.cartFinalTotal ?? this.getCartTotalForCurrentType();
  }

  getFinalTaxTotal() {
    return this.finalTaxTotal;
  }

  setCartFinalTotal(total?: Decimal) {
    this.cartFinalTotal = total;
  }

  setFinalTaxTotal(total?: Decimal) {
    this.finalTaxTotal = total;
  }

  getCartId(type: CartType) {
    return this.cart?.ids?.[type] ?? this.cart?.id;
  }

  getCartInstanceId() {
    return this.cart?.carts?.[this.getCurrentCartType()]?.cart_instance_id ?? this.cart?.cart_instance_id;
  }

  /**
   * An explicit false for the given type wins over the value of the whole cart, because `??` skips
   * only null and undefined.
   */
  getHasAlcohol(type: CartType = this.getCurrentCartType()) {
    return this.cart?.carts?.[type]?.has_alcohol ?? this.cart?.has_alcohol ?? false;
  }

  getAuthorizationAmount() {
    return this.store.getAuthorizationAmount();
  }

  /** Who pays with an EBT card needs no minimum. */
  isCartBelowMin() {
    const { config, ebtCardService, shoppingListUtils } = this.services;
    // All three conditions must hold: the feature is on, the shopper has a card, and the cart has
    // at least one eligible item.
    if (config.ebt.enabled && ebtCardService.userHasEbtCard && this.cartHasEbtItem()) return false;
    const minimum = shoppingListUtils.getMinimumCartSpend();
    // Without a minimum the cart is never below it. The total before discounts is compared, so a
    // discount can't push a cart under the limit. Reaching the minimum exactly is enough: with a
    // minimum of 35.00, 34.99 is below it (3499 < 3500) and 35.00 is not.
    return Boolean(minimum) && toCents(this.getCartTotals().pre_discount_product_total) < toCents(minimum);
  }

  isTippingEnabled() {
    const { auth } = this.services;
    const store = auth.user?.store as Record<string, unknown> | undefined;
    // The setting is looked up by shopping mode, as in `tipping_pickup`. Anything but a literal
    // true, including a missing user or store, means no tipping.
    return store?.[`tipping_${auth.getCurrentShoppingMode()}`] === true;
  }

  getPlaceOrderButtonText() {
    const { rootScope, shoppingListUtils } = this.services;
    return rootScope.modifyingOrder ? texts.updateOrder : shoppingListUtils.getPlaceOrderButtonText();
  }

  getCartSummaryTitleText() {
    const { auth } = this.services;
    const { delivery, pickupInstore, pickupInStoreCatering } = texts;
    // Checked before the shopping mode, which therefore has no effect on the title of a catering
    // cart.
    if (this.getCurrentCartType() === 'catering') return pickupInStoreCatering;
    return auth.getCurrentShoppingMode() === 'pickup' ? pickupInstore : delivery;
  }

  /** The reduced shop for catering needs one more way of shopping beside it. */
  canOrderOnline() {
    const { eComLight, shoppingSelector } = this.services.config;
    const ways = [shoppingSelector.delivery, shoppingSelector.pickup].filter((way) => way?.exists).length;
    // With delivery as the only existing way, 1 >= 1 allows ordering, but with `eComLight` enabled
    // 1 >= 2 does not.
    return ways >= (eComLight.enabled ? 2 : 1);
  }

  /** Alcohol is never left at the door. */
  getOrderDeliveryInstruction() {
    const { carts, comment, leave_unattended, order } = this.cart ?? {};
    // A value on the cart itself, even false, goes before the one of its grocery part.
    const asked = leave_unattended ?? carts?.grocery?.leave_unattended;
    return { comment, leaveUnattended: order?.leave_unattended === true || (!this.getHasAlcohol() && asked) };
  }

  getModifyOrderDeliveryInstruction() {
    const { comment, order } = this.cart ?? {};
    return { comment, leaveUnattended: Boolean(order?.leave_unattended) };
  }

  isTrelliscoOrder(list?: Pick<ShoppingList, 'order'> | null) {
    return isTrelliscoOrder(list);
  }

  // Host pages

  kovraCommCartPayload(list?: Pick<ShoppingList, 'product_total'>) {
    // The total comes from the list passed in, but the count comes from the current store and cart
    // type, so pass the current cart if the two are to agree.
    return { cart: { total: toCents(list?.product_total) / 100, count: this.countItems() } };
  }

  sendKovraCommCartMessage() {
    this.services.kovraCommService.send({ eventType: EventType.CART, payload: this.kovraCommCartPayload(this.cart) });
  }
}
