import { makeAutoObservable, observable } from 'mobx';
import type { OrderItem } from '../../../../shared/records/order';
import { succeeds } from '../../../../shared/util/succeeds';
import type { Services } from '../../../../shell/services';
import { getProductLabel } from '../../../product/record/products';
import type { CatalogCategory } from '../../../shop/categories/categoryTree';
import { inDepartments } from '../../../shop/categories/inDepartments';
import { boundedQuantity, minOf, numberOf } from './editedLines';
import { texts } from './texts';

interface Group {
  name: string;
  /** The numbers of its lines. */
  items: string[];
}

/** The lines of a placed order as the shopper wants them. */
export class ModifiedLines {
  /** By number: a press changes one line, and redraws that one. */
  private readonly lines = observable.map<string, OrderItem>({}, { deep: false });
  /** Lines that ask whether they shall go. */
  private readonly asking = observable.map<string, true>();
  groups: readonly Group[] = [];

  constructor(
    private readonly services: Services,
    private readonly categories: readonly CatalogCategory[],
    /** Something else costs something else. */
    private readonly onQuantityChange: () => void,
  ) {
    makeAutoObservable(this, {}, { deep: false });
  }

  get modifyOrderItems(): OrderItem[] {
    return [...this.lines.values()];
  }

  line(number: string) {
    return this.lines.get(number);
  }

  show(lines: readonly OrderItem[]) {
    this.asking.clear();
    this.lines.replace(lines.map((line) => [numberOf(line), line]));
    this.group();
  }

  /** What has left all departments isn't shown, and stays in the order. */
  private group() {
    const shown = this.modifyOrderItems.filter(
      ({ store_product: product }) => product?.categories?.length && (product.product_type ?? 'product') === 'product',
    );
    const { orderedCategories, categorizedProducts } = inDepartments(shown, this.categories);
    this.groups = orderedCategories.map((name) => ({ name, items: (categorizedProducts[name] ?? []).map(numberOf) }));
  }

  change(item: OrderItem, changes: Partial<OrderItem>) {
    const number = numberOf(item);
    const line = this.lines.get(number);
    if (line) this.lines.set(number, { ...line, ...changes });
  }

  // How many

  incrementItem(item: OrderItem) {
    this.updateItemQuantity(item, item.quantity + 1);
  }

  decrementItem(item: OrderItem) {
    this.updateItemQuantity(item, item.quantity - 1);
  }

  updateItemQuantity(item: OrderItem, quantity: number) {
    if (this.removeItemIfMin(item, quantity - item.quantity)) return;
    this.change(item, { quantity: boundedQuantity(item.store_product, quantity) });
    this.onQuantityChange();
  }

  /** Less than the least that can be had would take the line out: the shopper is asked first. */
  removeItemIfMin(item: OrderItem, delta = 0) {
    const isBelow = item.quantity + delta < Math.max(minOf(item), Number.MIN_VALUE);
    if (isBelow) this.askToRemove(item);
    return isBelow;
  }

  askToRemove(item: OrderItem) {
    this.asking.set(numberOf(item), true);
  }

  isAsking(item: OrderItem) {
    return this.asking.has(numberOf(item));
  }

  get isAskingAny() {
    return this.asking.size > 0;
  }

  cancelRemoveItem(item: OrderItem) {
    this.asking.delete(numberOf(item));
  }

  removeItem(item: OrderItem) {
    this.asking.delete(numberOf(item));
    this.lines.delete(numberOf(item));
    this.group();
    this.onQuantityChange();
  }

  /** Whoever has left such a question open is asked again. False when he would rather keep a line. */
  async settleQuestions() {
    const { errorModalService, lang } = this.services;
    for (const item of this.modifyOrderItems.filter((line) => this.isAsking(line))) {
      const question = lang.template(texts.removeBeforeSaving, { item: getProductLabel(item.store_product) });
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
    this.change(item, { comment: item.comment, customer_comment: item.comment });
  }

  get allowAllSubstitutions() {
    return this.modifyOrderItems.every((line) => line.allow_substitutions || this.isAllowSubstitutionsDisabled(line));
  }

  toggleAllowSubstitutions(item: OrderItem) {
    if (!this.isAllowSubstitutionsDisabled(item)) this.change(item, { allow_substitutions: !item.allow_substitutions });
  }

  toggleAllowAllSubstitutions() {
    const allow_substitutions = !this.allowAllSubstitutions;
    for (const line of this.modifyOrderItems)
      if (!this.isAllowSubstitutionsDisabled(line)) this.change(line, { allow_substitutions });
  }

  isAllowSubstitutionsDisabled({ product_config }: OrderItem) {
    return !this.services.config.enableAllowSubstitutionsForConfigurableItems && Boolean(product_config);
  }
}
