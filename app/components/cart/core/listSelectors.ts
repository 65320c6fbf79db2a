import type { CartItem, CartTotals, CartType, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import { type Decimal, toCents } from '../../../shared/records/money';
import type { OfferProgress } from '../../../shared/records/offer';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import type { ConfigurationInput } from '../../product/options/configuration';
import { isProductAvailable, isSubscription } from '../../product/record/products';
import {
  areAllItemsRx,
  getCategoryName,
  getItemCount,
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

/** Memoized: every row of the cart needs them on each render. */
const itemIdsOfOffers = new WeakMap<object, string[]>();

/** Derived values of a list, shared by the list stores and `cartService`. Observable. */
export abstract class ListSelectors {
  abstract readonly items: readonly CartItem[];
  /** The list without its items; `null` before the first response. */
  abstract readonly fields: ListFields | null;
  abstract getItem(item: ItemOrProduct, options?: ConfigurationInput | null): CartItem | undefined;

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

  private cartHasEbtItem() {
    return this.items.some((item) => item.store_product?.usa_snap_eligible);
  }

  cartHasRxItem() {
    return hasRxItem(this.items);
  }

  /** Returns HTML. */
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

  /** New lines have no `cart_type` before the first response. */
  private getItemCartType({ cart_type }: CartItem) {
    return cart_type ?? this.getCurrentCartType();
  }

  getCartTypes() {
    return [...new Set(this.items.map((item) => this.getItemCartType(item)))];
  }

  getCartTypeToItemsMap(): Record<CartType, CartItem[]> {
    return { grocery: [], catering: [], alcohol: [], ...groupBy(this.items, (item) => this.getItemCartType(item)) };
  }

  /** Items of the current cart type, or all items if the shop shows them in one cart. */
  get shownItems(): readonly CartItem[] {
    if (this.services.config.useMultiContextCart) return this.items;
    return this.items.filter((item) => this.getItemCartType(item) === this.getCurrentCartType());
  }

  private get shownTotals(): Partial<CartTotals> {
    return (this.services.config.useMultiContextCart ? this.fields : this.getCartTotals()) ?? {};
  }

  /** Total of `shownItems`. */
  get shownTotal() {
    return this.shownTotals.product_total ?? 0;
  }

  /** Discount by offers and rewards on `shownItems`. */
  get shownDiscount() {
    const { pre_discount_product_total, product_total } = this.shownTotals;
    return Math.max(toCents(pre_discount_product_total) - toCents(product_total), 0) / 100;
  }

  /** Count for the cart badge, without unavailable items. */
  countItems(type: CartType = this.getCurrentCartType()) {
    const { [type]: items } = this.getCartTypeToItemsMap();
    return items.filter((item) => this.isAvailable(item)).reduce((sum, item) => sum + getItemCount(item), 0);
  }

  private isAvailable({ store_product }: CartItem) {
    return !store_product || isProductAvailable(store_product, this.services.config);
  }

  // Groups

  private getAllStoreProductsInShoppingList() {
    return this.getCartTypeToItemsMap()[this.getCurrentCartType()].filter(isShoppingListItem);
  }

  getAllStoreProductsInCart() {
    return this.getAllStoreProductsInShoppingList();
  }

  /** Unavailable products form a separate group. */
  private getAllStoreProductsByCategory(): ProductsByCategory {
    const { currentlyUnavailable, uncategorizedCategory } = texts;
    const products = this.getAllStoreProductsInCart().filter((item) => !isSubscription(item.store_product));
    return groupBy(products, (item) =>
      this.isAvailable(item) ? (getCategoryName(item) ?? uncategorizedCategory) : currentlyUnavailable,
    );
  }

  async getCategorizedProductsAndCategories(): Promise<CategorizedProducts> {
    await this.services.catalogCategoriesService.fetchCategories();
    return this.categorizeProducts();
  }

  /** Groups are in the order of the store's departments, followed by unknown ones. */
  categorizeProducts(): CategorizedProducts {
    const { catalogCategoriesService, shoppingListCache } = this.services;
    const { currentlyUnavailable, prescription, uncategorizedCategory } = texts;
    const productsByCategory = this.getAllStoreProductsByCategory();
    const departments = catalogCategoriesService.categories
      ? catalogCategoriesService.rootCategories().map(({ name }) => name)
      : shoppingListCache.orderedCategories;
    const last = [currentlyUnavailable, prescription];
    const names = [uncategorizedCategory, ...departments, ...Object.keys(productsByCategory)];
    const ordered = [...new Set([...names.filter((name) => !last.includes(name)), ...last])];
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
    const cached = itemIdsOfOffers.get(offers);
    if (cached) return cached;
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

  /** Falls back to the list's own totals if it has no `cart_totals`. */
  private getShoppingListTotals(): Partial<CartTotals> | null {
    const { cart_totals } = this.fields ?? {};
    // An empty catering cart must not show the totals of the groceries.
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

  /** True for payments by EBT card and for carts with only prescriptions. */
  isExemptFromMinimum() {
    const { config, ebtCardService } = this.services;
    const hasEbt = config.ebt.enabled && ebtCardService.userHasEbtCard && this.cartHasEbtItem();
    return hasEbt || areAllItemsRx(this.items);
  }

  /** Returns the difference to the minimum, in cents. */
  getAmountBelowMinimum() {
    const { config, shoppingListUtils } = this.services;
    if (!this.fields || this.isExemptFromMinimum()) return 0;
    const total = (this.getCartTotals() as Record<string, unknown>)[config.cartTotalKey];
    return shoppingListUtils.getAmountBelowMinimum(toCents(total as Decimal));
  }

  isCartBelowMin() {
    return this.getAmountBelowMinimum() > 0;
  }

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

  /** Returns `undefined` if the shop doesn't show points. */
  getPointsGained() {
    const { hasLoyaltyPoints, showPointsGained } = this.services.config;
    return hasLoyaltyPoints && showPointsGained ? (this.fields?.points?.awarded ?? 0) : undefined;
  }

  // The list itself

  /** Fields that the shopper has set for the whole order. */
  get orderPreferences(): Partial<ListFields> {
    const { comment, leave_unattended, promo_codes: codes, tip_percent, tip_total } = this.fields ?? {};
    const promo_codes = codes?.length ? codes : undefined;
    const fields = Object.entries({ comment, leave_unattended, promo_codes, tip_percent, tip_total });
    // `false` and '' are choices, too.
    return Object.fromEntries(fields.filter(([, value]) => value != null));
  }

  getCartId() {
    return this.fields?.ids?.[this.getCurrentCartType()] ?? this.fields?.id;
  }

  getHasAlcohol() {
    return this.fields?.carts?.[this.getCurrentCartType()]?.has_alcohol ?? this.fields?.has_alcohol ?? false;
  }

  /** The placed order in order edit mode. */
  getCartOrder() {
    return this.fields?.order ?? undefined;
  }

  /** True if the order was placed in the hosted checkout. */
  isTrelliscoOrder(list: Pick<ShoppingList, 'order'> | null = this.fields) {
    return Boolean(list?.order?.ext_data?.trellisco_order_url);
  }

  /** Alcohol must not be left unattended. */
  getOrderDeliveryInstruction() {
    const { carts, comment, leave_unattended, order } = this.fields ?? {};
    const requested = leave_unattended ?? carts?.grocery?.leave_unattended;
    return { comment, leaveUnattended: order?.leave_unattended === true || (!this.getHasAlcohol() && requested) };
  }

  getModifyOrderDeliveryInstruction() {
    const { comment, order } = this.fields ?? {};
    return { comment, leaveUnattended: Boolean(order?.leave_unattended) };
  }

  /** Payload of the cart event for host pages. */
  kovraCommCartPayload(list: Pick<ShoppingList, 'product_total'> | null = this.fields) {
    return { cart: { total: toCents(list?.product_total) / 100, count: this.countItems() } };
  }
}
