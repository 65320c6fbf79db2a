/*
 * Holds the editable lines of an order in a map by line number, with the removals that await an
 * answer and the department groups for display. Edits replace a line object instead of mutating
 * it, because the map observes only its entries. Quantity changes and confirmed removals also call
 * onQuantityChange, while notes and substitution settings do not. Groups store line numbers, so
 * they are rebuilt only when lines are set or removed.
 */
import { makeAutoObservable, observable } from 'mobx';
import type { OrderItem } from '../../../../shared/records/order';
import { succeeds } from '../../../../shared/util/succeeds';
import type { Services } from '../../../../shell/services';
import { getItemLabel } from '../../../product/options/configurationText';
import type { CatalogCategory } from '../../../shop/categories/categoryTree';
import { groupByDepartment } from '../../../shop/categories/groupByDepartment';
import { clampQuantity, getLineNumber, getMinQuantity } from './editedLines';
import { texts } from './texts';

interface Group {
  name: string;
  /** Line numbers. */
  items: string[];
}

/** The edited lines of a placed order. */
export class ModifiedLines {
  /** By line number. Not deep, so that a change renders only one line. */
  private readonly lines = observable.map<string, OrderItem>({}, { deep: false });
  /** Numbers of the lines that ask for confirmation of their removal. */
  private readonly pendingRemovals = observable.map<string, true>();
  groups: readonly Group[] = [];

  constructor(
    private readonly services: Services,
    private readonly categories: readonly CatalogCategory[],
    /** Called when the totals have to be recalculated. */
    private readonly onQuantityChange: () => void,
  ) {
    makeAutoObservable(this, {}, { deep: false });
  }

  get modifyOrderItems(): OrderItem[] {
    return [...this.lines.values()];
  }

  getLine(number: string) {
    return this.lines.get(number);
  }

  setLines(lines: readonly OrderItem[]) {
    // The new lines may reuse old numbers, so a pending removal must not carry over to another
    // line.
    this.pendingRemovals.clear();
    this.lines.replace(lines.map((line) => [getLineNumber(line), line]));
    this.updateGroups();
  }

  /** Products without a department are hidden, but stay in the order. */
  private updateGroups() {
    const shown = this.modifyOrderItems.filter(
      ({ store_product: product }) => product?.categories?.length && (product.product_type ?? 'product') === 'product',
    );
    const { orderedCategories, categorizedProducts } = groupByDepartment(shown, this.categories);
    this.groups = orderedCategories.map((name) => ({
      name,
      items: (categorizedProducts[name] ?? []).map(getLineNumber),
    }));
  }

  updateLine(item: OrderItem, changes: Partial<OrderItem>) {
    const number = getLineNumber(item);
    // Only the number of the passed item counts: the changes are merged into the current line. An
    // unknown number is ignored, so a late calculation result can't bring back a removed line.
    const line = this.lines.get(number);
    if (line) this.lines.set(number, { ...line, ...changes });
  }

  // Quantities

  incrementItem(item: OrderItem) {
    this.updateItemQuantity(item, item.quantity + 1);
  }

  decrementItem(item: OrderItem) {
    this.updateItemQuantity(item, item.quantity - 1);
  }

  updateItemQuantity(item: OrderItem, quantity: number) {
    if (this.removeItemIfMin(item, quantity - item.quantity)) return;
    // The minimum was checked above, so the clamp matters for the maximum and for rounding: with a
    // maximum of 5, a request for 6 stores 5.
    this.updateLine(item, { quantity: clampQuantity(item.store_product, quantity) });
    this.onQuantityChange();
  }

  /** Requests the removal of the line if the new quantity is below the minimum. */
  private removeItemIfMin(item: OrderItem, delta = 0) {
    // Number.MIN_VALUE makes zero count as below even without a minimum: going from 1 to 0
    // requests the removal, but 0.25 is accepted. With a minimum of 2, going from 2 to 1 requests
    // it and the quantity stays 2.
    const isBelow = item.quantity + delta < Math.max(getMinQuantity(item), Number.MIN_VALUE);
    if (isBelow) this.requestRemoval(item);
    return isBelow;
  }

  requestRemoval(item: OrderItem) {
    this.pendingRemovals.set(getLineNumber(item), true);
  }

  isConfirmingRemoval(item: OrderItem) {
    return this.pendingRemovals.has(getLineNumber(item));
  }

  get hasPendingRemovals() {
    return this.pendingRemovals.size > 0;
  }

  cancelRemoveItem(item: OrderItem) {
    this.pendingRemovals.delete(getLineNumber(item));
  }

  removeItem(item: OrderItem) {
    this.pendingRemovals.delete(getLineNumber(item));
    // The line must be gone before the groups are rebuilt, because they are derived from the
    // remaining lines.
    this.lines.delete(getLineNumber(item));
    this.updateGroups();
    this.onQuantityChange();
  }

  /** Asks in a dialog to confirm each pending removal. Resolves to false if the shopper keeps a line. */
  async confirmPendingRemovals() {
    const { errorModalService, lang } = this.services;
    // The filtered list is a copy, so removals don't disturb the loop. After a refusal, lines
    // confirmed earlier stay removed and later ones stay pending.
    for (const item of this.modifyOrderItems.filter((line) => this.isConfirmingRemoval(line))) {
      const question = lang.template(texts.removeBeforeSaving, { item: getItemLabel(item) });
      if (!(await succeeds(errorModalService.open(question, texts.remove, texts.cancel, texts.saveChanges)))) {
        this.cancelRemoveItem(item);
        return false;
      }
      this.removeItem(item);
    }
    return true;
  }

  // Notes and substitutions

  updateItemComment(item: OrderItem) {
    // The editor's note is in comment, but changes are detected by customer_comment, so both must
    // be set.
    this.updateLine(item, { comment: item.comment, customer_comment: item.comment });
  }

  get allowAllSubstitutions() {
    // Lines whose setting is disabled don't count against the result, and without lines it is
    // true.
    return this.modifyOrderItems.every((line) => line.allow_substitutions || this.isAllowSubstitutionsDisabled(line));
  }

  toggleAllowSubstitutions(item: OrderItem) {
    if (!this.isAllowSubstitutionsDisabled(item))
      this.updateLine(item, { allow_substitutions: !item.allow_substitutions });
  }

  toggleAllowAllSubstitutions() {
    // Computed once before the loop, because each update can change the getter. With one line on
    // and one off it is true, so both end up on.
    const allow_substitutions = !this.allowAllSubstitutions;
    for (const line of this.modifyOrderItems)
      if (!this.isAllowSubstitutionsDisabled(line)) this.updateLine(line, { allow_substitutions });
  }

  isAllowSubstitutionsDisabled({ product_config }: OrderItem) {
    return !this.services.config.enableAllowSubstitutionsForConfigurableItems && Boolean(product_config);
  }
}
