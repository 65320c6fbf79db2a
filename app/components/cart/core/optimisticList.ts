import { compareShallow, makeAutoObservable, observable } from 'mobx';
import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import type { Id } from '../../../shared/records/common';
import { deepEqual } from '../../../shared/util/functions';
import {
  getItemDelta,
  groupBy,
  type ItemChange,
  type ItemDelta,
  isItemMatching,
  type ListProduct,
  updateItems,
} from './cartItems';
import { Changes } from './changes';
import type { UnsentPart } from './refusedChanges';
import { keepUnsent, takeUnsent } from './unsentChanges';

/** The record of a list, without its lines. */
export type ListFields = Omit<ShoppingList, 'items'>;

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

/** A list as the shopper sees it: what the server has sent, and over it all that the server has not taken yet. */
export class OptimisticList {
  items: readonly CartItem[] = [];
  /** Nothing until the server has sent the list. */
  fields: ListFields | null = null;
  readonly itemDeltas = new Changes<ItemDelta>();
  /** Changes of the record itself: its note, its tip. */
  private readonly fieldChanges = new Changes<Partial<ListFields>>();
  /** The same items by product, for the many cells that each show one. */
  private readonly lines = observable.map<string, readonly CartItem[]>({}, { deep: false });

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  get record(): ShoppingList | null {
    return this.fields && { ...this.fields, items: this.items as CartItem[] };
  }

  /** The items of that product: a cell that asks follows just these. */
  linesOf(product: ListProduct): readonly CartItem[] {
    return this.lines.get(keyOfProduct(product)) ?? [];
  }

  // What the shopper changes

  change(item: CartItem, field: keyof ItemChange) {
    const known = this.items.find((one) => isItemMatching(one, item));
    this.itemDeltas.add(getItemDelta(item, field));
    this.show(updateItems(this.items, known ? { ...known, [field]: item[field] } : item));
  }

  uncheckAll() {
    this.itemDeltas.add(...this.items.map((item) => getItemDelta(item, 'checked', false)));
    this.show(this.items.map((item) => ({ ...item, checked: false })));
  }

  changeFields(fields: Partial<ListFields>) {
    if (!this.fields) return;
    this.fields = { ...this.fields, ...fields };
    this.fieldChanges.add(fields);
  }

  /** Each product's lines are replaced only when they differ: other cells stay as they are. */
  private show(items: readonly CartItem[]) {
    this.items = items;
    const lines = groupBy(items, keyOf);
    for (const key of [...this.lines.keys()]) if (!(key in lines)) this.lines.delete(key);
    for (const [key, own] of Object.entries(lines))
      if (!compareShallow(this.lines.get(key), own)) this.lines.set(key, own);
  }

  // What the server answers

  /** The server's word for all that hasn't changed since. */
  take({ items = [...this.items], ...fields }: ShoppingList): ShoppingList {
    if (!this.fields) this.restoreUnsentChanges(fields);
    this.fields = this.withChanges(fields);
    const lines = groupBy(items, keyOf);
    const isNew = (item: CartItem) =>
      !lines[keyOf(item)]?.some((line) => isItemMatching(item, line)) && changesOf(item, this.itemDeltas.all).quantity;
    this.settle([...items, ...this.items.filter(isNew)]);
    return this.record as ShoppingList;
  }

  /** What an update carries: the changed lines, or all of them when only the record itself has changed. */
  updateBody(): Partial<ShoppingList> {
    const changed = this.items.filter((item) => this.itemDeltas.queued.some((delta) => isItemMatching(item, delta)));
    return { ...this.fields, items: changed.length ? changed : [...this.items] };
  }

  updateStarts() {
    this.itemDeltas.updateStarts();
    this.fieldChanges.updateStarts();
  }

  updateFails() {
    this.itemDeltas.updateFails();
    this.fieldChanges.updateFails();
  }

  /** Lines that the server lists and the shopper hasn't seen wait for the next fetch. */
  updateSucceeds({ items: sent = [], ...fields }: ShoppingList) {
    this.itemDeltas.updateSucceeds();
    this.fieldChanges.updateSucceeds();
    this.fields = this.withChanges(fields);
    const lines = groupBy(sent, keyOf);
    const isRemoved = (item: CartItem) =>
      !item.quantity && changesOf(item, this.itemDeltas.queued).quantity === undefined;
    const kept = this.items.filter((item) => !isRemoved(item));
    this.settle(kept.map((item) => ({ ...item, ...lines[keyOf(item)]?.find((line) => isItemMatching(item, line)) })));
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

  // What the server has not taken

  get unsentChanges(): readonly object[] {
    return [...this.itemDeltas.all, ...this.fieldChanges.all];
  }

  get unsentParts(): UnsentPart[] {
    const lines = this.items.map((item) => ({
      item,
      changes: this.itemDeltas.all.filter((delta) => isItemMatching(item, delta)),
    }));
    const fields = this.fieldChanges.all.map((change) => ({ fields: change, changes: [change] }));
    return [...lines.filter(({ changes }) => changes.length), ...fields];
  }

  /** They go from the lines with the next word of the server. */
  forget(changes: readonly object[]) {
    const isKept = (change: object) => !changes.includes(change);
    this.itemDeltas.keep(isKept);
    this.fieldChanges.keep(isKept);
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
}
