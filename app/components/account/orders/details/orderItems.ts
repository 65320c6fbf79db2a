import { observable, runInAction } from 'mobx';
import type { Order, OrderItem } from '../../../../shared/records/order';
import type { ClientConfig } from '../../../../shell/config/config';
import { isProductAvailable } from '../../../product/record/products';
import { texts } from '../texts';

/** Unique key of a line, because a product may have several lines. */
export const getLineKey = ({ line_number, lineNumber, store_product }: OrderItem) =>
  `${store_product?.id}-${line_number ?? lineNumber}`;

/** Ordered quantity, such as "2". For a partly picked line "1 of 2". */
export function formatQuantity({ quantity, actual_quantity = quantity, status, store_product }: OrderItem) {
  const unit = store_product?.order_by_weight ? store_product.ordering_parameters.display_name : '';
  const isPartlyPicked = status === 'picked' && quantity && quantity !== actual_quantity;
  const count = isPartlyPicked ? `${actual_quantity} ${texts.of} ${quantity}` : quantity || actual_quantity || 0;
  return `${count} ${unit}`.trim();
}

/** True if the product can still be configured. */
const isReorderable = ({ product_config, store_product }: OrderItem) =>
  !product_config || (store_product?.product_config as { status?: boolean } | null)?.status !== false;

export const isOutOfStock = ({ store_product }: OrderItem, config: ClientConfig) =>
  Boolean(store_product) && !isProductAvailable(store_product ?? {}, config);

/** True if the product can't be ordered again or was removed from the order. */
export const isUnavailable = (item: OrderItem, config: ClientConfig) =>
  !isReorderable(item) ||
  item.store_product?.status === false ||
  item.status === 'removed' ||
  isOutOfStock(item, config);

/** Selection of order or receipt lines, to add them to the cart again. */
export class LineSelection {
  private readonly selected = observable.set<OrderItem>([], { deep: false });
  private readonly selectAllBox = observable.box(false);

  constructor(private readonly selectable: readonly OrderItem[]) {}

  get items() {
    return [...this.selected];
  }

  /** State of the "select all" checkbox. It doesn't change when single lines are selected. */
  get isSelectAllChecked() {
    return this.selectAllBox.get();
  }

  get unselected() {
    return this.selectable.filter((item) => !this.selected.has(item));
  }

  /** True if some lines are selected and others aren't. */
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

/** Selects all available lines, except those that were not selected in `previous`. */
export function createSelection(
  { order_items, additional_order_items = [] }: Order,
  config: ClientConfig,
  previous?: LineSelection,
) {
  const selectable = [...order_items, ...additional_order_items].filter((item) => !isUnavailable(item, config));
  const unselectedKeys = new Set(previous?.unselected.map(getLineKey));
  const selection = new LineSelection(selectable);
  selection.selectAll(true);
  for (const item of selectable) if (unselectedKeys.has(getLineKey(item))) selection.toggle(item);
  return selection;
}
