import { observable, runInAction } from 'mobx';
import type { Order, OrderItem } from '../../../../shared/records/order';
import type { ClientConfig } from '../../../../shell/config/config';
import { isProductAvailable } from '../../../product/record/products';
import { texts } from '../texts';

/** A product may stand in an order more than once. */
export const getLineKey = ({ line_number, lineNumber, store_product }: OrderItem) =>
  `${store_product?.id}-${line_number ?? lineNumber}`;

/** How many were ordered; once the line is picked, how many of them came. */
export function formatQuantity({ quantity, actual_quantity = quantity, status, store_product }: OrderItem) {
  const unit = store_product?.order_by_weight ? store_product.ordering_parameters.display_name : '';
  const isPartlyPicked = status === 'picked' && quantity && quantity !== actual_quantity;
  const count = isPartlyPicked ? `${actual_quantity} ${texts.of} ${quantity}` : quantity || actual_quantity || 0;
  return `${count} ${unit}`.trim();
}

/** What the shopper chose for the product can still be chosen. */
const isReorderable = ({ product_config, store_product }: OrderItem) =>
  !product_config || (store_product?.product_config as { status?: boolean } | null)?.status !== false;

export const isOutOfStock = ({ store_product }: OrderItem, config: ClientConfig) =>
  Boolean(store_product) && !isProductAvailable(store_product ?? {}, config);

/** Whether it can't be had again, or wasn't brought. */
export const isUnavailable = (item: OrderItem, config: ClientConfig) =>
  !isReorderable(item) ||
  item.store_product?.status === false ||
  item.status === 'removed' ||
  isOutOfStock(item, config);

/** The lines of an order, or of a receipt, that go into the cart again. */
export class LineSelection {
  private readonly selected = observable.set<OrderItem>([], { deep: false });
  private readonly selectAllBox = observable.box(false);

  constructor(private readonly selectable: readonly OrderItem[]) {}

  get items() {
    return [...this.selected];
  }

  /** The box for all of them, which stays as the shopper left it. */
  get isSelectAllChecked() {
    return this.selectAllBox.get();
  }

  get unselected() {
    return this.selectable.filter((item) => !this.selected.has(item));
  }

  /** Some are chosen, others left out. */
  get isPartial() {
    return this.selected.size > 0 && this.unselected.length > 0;
  }

  has(item: OrderItem) {
    return this.selected.has(item);
  }

  toggle(item: OrderItem) {
    runInAction(() => {
      if (this.selected.delete(item)) this.selectAllBox.set(false);
      else this.selected.add(item);
    });
  }

  selectAll(isOn: boolean) {
    runInAction(() => {
      this.selectAllBox.set(isOn);
      if (!isOn) this.selected.clear();
      else for (const item of this.selectable) this.selected.add(item);
    });
  }
}

/** All that can be had again, each of them chosen unless the shopper has left it out before. */
export function createSelection(
  { order_items, additional_order_items = [] }: Order,
  config: ClientConfig,
  before?: LineSelection,
) {
  const choosable = [...order_items, ...additional_order_items].filter((item) => !isUnavailable(item, config));
  const leftOut = new Set(before?.unselected.map(getLineKey));
  const lines = new LineSelection(choosable);
  lines.selectAll(true);
  for (const item of choosable) if (leftOut.has(getLineKey(item))) lines.toggle(item);
  return lines;
}
