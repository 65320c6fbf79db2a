/*
 * Gives cart components derived groupings, item actions and undoable editing of notes and
 * substitutions, on top of `cartService`, which holds the list itself. Opening the editor takes a
 * snapshot; later edits record a key for the changed line, update the list store and then sync,
 * and discarding writes the snapshot's values back for those keys only. `start` has to run first,
 * since it loads the cart and connects the snapshot to the editor's open flag. The hook at the end
 * ties one instance to the life of a component.
 */
import { makeAutoObservable, reaction } from 'mobx';
import { useEffect, useState } from 'react';
import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import { naturalSortFunc } from '../../../shared/util/text';
import { type Services, useServices } from '../../../shell/services';
import { LoyaltyService } from '../../loyalty/loyaltyService';
import { generateConfigIdString, getItemLabel } from '../../product/options/configurationText';
import { isProductAvailable } from '../../product/record/products';
import { hasProductConfiguration } from './cartItems';
import type { ProductsByCategory } from './listSelectors';
import type { ListSort } from './listSorts';
import { texts } from './texts';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** The phone's back button closed the editor for notes and substitutions. */
    mobileDiscardSubsNotes: [];
  }
}

/**
 * Shares `changedKeys` with the line keys. Those contain a hyphen after the product id, so this
 * one can't collide with them.
 */
const ORDER_NOTE = 'order';

/** View model of the cart: groups, notes, substitutions and rewards. One instance per component. */
export class CartReview {
  /** Announced to screen readers. */
  notice = '';
  private allowAll: boolean | undefined = undefined;
  private snapshot: Pick<ShoppingList, 'items' | 'comment'> | undefined = undefined;
  /** Keys changed since the snapshot. `discardNotes` resets only these: others may come from another device. */
  private readonly changedKeys = new Set<string>();

  constructor(readonly services: Services) {
    makeAutoObservable(this, { services: false }, { deep: false });
  }

  /** Returns the cleanup function. */
  start() {
    const { cartService, catalogCategoriesService, mobileService, rootScope } = this.services;
    // Both loads run in the background, and a failure is ignored so that it doesn't surface as an
    // unhandled rejection.
    if (!cartService.cart) cartService.fetch().catch(() => {});
    catalogCategoriesService.fetchCategories().catch(() => {});
    // `fireImmediately` covers an editor that is already open when the component mounts: without
    // it there would be no snapshot to return to.
    const ends = [
      reaction(
        () => cartService.isSubstitutionNotesOpen,
        (isOpen) => isOpen && this.snapshotNotes(),
        { fireImmediately: true },
      ),
      mobileService.isMobile ? rootScope.on('mobileDiscardSubsNotes', () => void this.discardNotes()) : () => {},
    ];
    return () => {
      for (const end of ends) end();
    };
  }

  private get shoppingIntent() {
    return this.services.auth.getContext().intent;
  }

  get isNewCheckout() {
    return this.services.config.newCheckoutFlow.cartReviewPage.enabled;
  }

  get inEComLightMode() {
    return this.services.eComLightService.inEComLightMode;
  }

  // Groups

  private get categorized() {
    // Both getters below read this one computed value, so while it is observed MobX groups the
    // products once per change, and the groups and their order stem from the same result.
    return this.services.cartService.categorizeProducts();
  }

  get categorizedProducts(): ProductsByCategory {
    return this.categorized.productsByCategory;
  }

  get orderedCategories() {
    return this.categorized.orderedCategories;
  }

  /** Aisles are only relevant in the store. */
  private get productsByAisle(): ProductsByCategory | undefined {
    const hasAisles = !this.services.config.disableAisles && this.shoppingIntent === 'instore';
    return hasAisles ? this.services.cartService.getAllProductsByAisle() : undefined;
  }

  get sortedProductsBy(): Record<ListSort, ProductsByCategory> {
    // Without aisles this falls back to categories. `orderedGroups` has to fall back under the
    // same condition, or its names wouldn't match the keys here.
    return { category: this.categorizedProducts, aisle: this.productsByAisle ?? this.categorizedProducts };
  }

  get orderedGroups(): Record<ListSort, string[]> {
    const { orderedCategories: category, productsByAisle } = this;
    const aisles = productsByAisle && Object.keys(productsByAisle).sort(naturalSortFunc);
    return { category, aisle: aisles ?? category };
  }

  hasCartItems() {
    // A line without product data or type counts as a product; only lines with another explicit
    // type are left out.
    return this.services.cartService
      .getAllStoreProductsInCart()
      .some(({ store_product }) => (store_product?.product_type ?? 'product') === 'product');
  }

  /** Empty without totals: for the in-store list and an empty cart. */
  get rewards() {
    const { cartService, get } = this.services;
    const totals = cartService.cart?.cart_totals?.[cartService.getCurrentCartType()];
    return totals ? get(LoyaltyService).getVisibleRewards(totals.reward_discounts) : [];
  }

  // Items

  generateUniqueItemId(item: CartItem) {
    // The same product with two configurations gives two keys, so changes of notes and
    // substitutions are tracked per configuration.
    return `${item.store_product?.id}-${generateConfigIdString(item)}`;
  }

  isItemCurrentlyOutOfStock({ store_product }: CartItem) {
    return Boolean(store_product) && !isProductAvailable(store_product ?? {}, this.services.config);
  }

  goToProductDetailsModal(item: CartItem, location?: string) {
    const { product_config, store_product } = item;
    const { config, productDetailsModal } = this.services;
    // Lines without a product have no details to show, and a configured line opens only if the
    // shop's config allows editing it.
    if (!store_product || (product_config && !config.enableEditConfigurableItems)) return;
    productDetailsModal.open(store_product.id, { item, location: location ?? config.analyticsSourceKeys.checkout });
  }

  incrementItem({ product_config, store_product }: CartItem) {
    const { cartService, get } = this.services;
    if (store_product) void cartService.incrementItem(store_product, 1, product_config);
    get(CheckoutAnalytics).cartEditQuantity({ success: true });
  }

  /** Calls `onZero` instead of removing the last one. */
  decrementItem({ product_config, quantity, store_product }: CartItem, onZero: () => void) {
    const { cartService, get } = this.services;
    if (quantity <= 1) onZero();
    else if (store_product) void cartService.decrementItem(store_product, 1, product_config);
    get(CheckoutAnalytics).cartEditQuantity({ success: true });
  }

  /** For a quantity of 0 it calls `onZero`, if given, instead of removing the line. */
  updateItemQuantity({ product_config, store_product }: CartItem, quantity: number, onZero?: () => void) {
    // Without `onZero`, `cartService` gets the 0 and removes the line. It also removes it for a
    // quantity below the product's minimum, such as 2 with a minimum of 3, and `onZero` isn't
    // called then.
    if (!quantity && onZero) onZero();
    else if (store_product)
      void this.services.cartService.updateItemQuantity(store_product, quantity, product_config?.options);
  }

  /** Adds a free-text item to the in-store list. */
  addCustomItem(name: string) {
    const { cartService, lang } = this.services;
    this.notice = lang.templateAsString(texts.aria.lineAdded, { name });
    void cartService.addItem(name, 1);
  }

  /** Announces the removal, because the focused element disappears with the line. */
  removeItem(item: CartItem) {
    const { cartService, lang } = this.services;
    const { product_config, pseudo_product, store_product } = item;
    const name = store_product ? getItemLabel(item) : pseudo_product?.name;
    this.notice = lang.templateAsString(texts.aria.lineRemoved, { name });
    void cartService.removeItem(item, product_config?.options);
  }

  // Notes

  get showNotesSubs() {
    return this.services.cartService.isSubstitutionNotesOpen;
  }

  finishedEditingNotes() {
    const { cartService } = this.services;
    // Toggles, so a call while the editor is closed opens it, which takes a new snapshot.
    cartService.isSubstitutionNotesOpen = !cartService.isSubstitutionNotesOpen;
  }

  /** Ignores items that were removed while the comment was edited. */
  async updateItemComment(item: CartItem, comment = item.comment ?? '') {
    const { cartService } = this.services;
    if (!cartService.getItem(item, item.product_config?.options)?.quantity) return;
    this.changedKeys.add(this.generateUniqueItemId(item));
    cartService.currentListStore?.updateItemComment(item, comment);
    await cartService.sync({ isNonBlocking: true });
  }

  /** Saves the comment for the whole order. */
  async saveNote(comment: string) {
    const { analytics, cartService } = this.services;
    this.changedKeys.add(ORDER_NOTE);
    cartService.updateFields({ comment });
    analytics.logEvent('cart save comment update', 'update');
    await cartService.sync({ isNonBlocking: true });
  }

  async modifyNote(note: string) {
    await this.saveNote(note);
    this.services.get(CheckoutAnalytics).modifyNote({ success: true, note });
  }

  private snapshotNotes() {
    // Stays undefined if no cart is loaded yet; `discardNotes` then does nothing. Closing the
    // editor keeps the snapshot, so discarding is still possible afterwards.
    this.snapshot = this.services.cartService.cart;
    this.changedKeys.clear();
  }

  /** Restores notes and substitutions from before the editor was opened. */
  async discardNotes() {
    const { cartService } = this.services;
    const store = cartService.currentListStore;
    if (!this.snapshot || !store) return;
    // Drops the override, so that the switch follows the restored lines again.
    this.setAllowAllSubstitutionsToggle();
    for (const before of this.snapshot.items) {
      if (!this.changedKeys.has(this.generateUniqueItemId(before))) continue;
      const { allow_substitutions: isAllowed, comment = '' } = before;
      // Looks the line up again, because the snapshot holds its old state. One removed meanwhile
      // isn't found and stays removed; for the others only values that differ are written.
      const now = cartService.getItem(before, before.product_config?.options);
      if (now && (now.comment ?? '') !== comment) store.updateItemComment(now, comment);
      if (now && isAllowed !== undefined && now.allow_substitutions !== isAllowed)
        store.updateItemAllowSubstitutions(now, isAllowed);
    }
    if (this.changedKeys.has(ORDER_NOTE)) cartService.updateFields({ comment: this.snapshot.comment });
    await cartService.sync({ isNonBlocking: true });
  }

  // Substitutions

  /** Returns the state of the "allow all" switch, until a single item is changed. */
  get allowAllSubstitutions() {
    // Example: lines with true, true and undefined give false, because an unset value doesn't
    // count as allowed. An empty list gives true.
    return this.allowAll ?? this.services.cartService.getItems().every((item) => item.allow_substitutions === true);
  }

  private setAllowAllSubstitutionsToggle() {
    this.allowAll = undefined;
  }

  toggleAllowSubstitutions(item: CartItem, isAllowed = !item.allow_substitutions) {
    const { cartService } = this.services;
    this.changedKeys.add(this.generateUniqueItemId(item));
    cartService.currentListStore?.updateItemAllowSubstitutions(item, isAllowed);
    // The choice for all lines no longer holds, so the switch is derived from the lines again.
    this.setAllowAllSubstitutionsToggle();
    return cartService.sync({ isNonBlocking: true });
  }

  toggleAllowAllSubstitutions() {
    const { cartService } = this.services;
    // Read before the override is set, because the getter returns the override first.
    const isAllowed = !this.allowAllSubstitutions;
    // Needed because the loop skips some lines. With one skipped line at false, the derived value
    // would stay false, the switch would jump back to off, and the next click would allow all
    // again instead of disallowing them.
    this.allowAll = isAllowed;
    for (const item of cartService.getItems()) {
      if (this.isAllowSubstitutionsDisabled(item)) continue;
      this.changedKeys.add(this.generateUniqueItemId(item));
      cartService.currentListStore?.updateItemAllowSubstitutions(item, isAllowed);
    }
    return cartService.sync({ isNonBlocking: true });
  }

  isAllowSubstitutionsDisabled(item: CartItem) {
    return !this.services.config.enableAllowSubstitutionsForConfigurableItems && hasProductConfiguration(item);
  }

  handleExpressPlacementClick() {
    const { express, router } = this.services;
    express.acknowledgePlacement('sidecart');
    void router.stateService.go('main.tlExpress');
  }
}

export function useCartReview() {
  const services = useServices();
  // The initializer function keeps one instance across renders; passing `new CartReview(services)`
  // directly would build another on each render.
  const [review] = useState(() => new CartReview(services));
  // Returning the result of `start` hands React the cleanup, which ends the subscriptions on
  // unmount.
  useEffect(() => review.start(), [review]);
  return review;
}
