import { compareShallow, makeAutoObservable, observable } from 'mobx';
import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import type { Id } from '../../../shared/records/common';
import { deepEqual } from '../../../shared/util/functions';
import {
  CHANGEABLE,
  changedItem,
  getItemDelta,
  groupBy,
  type ItemChange,
  type ItemDelta,
  isItemMatching,
  type ListProduct,
  updateItems,
} from './cartItems';
import { ChangeQueue } from './changeQueue';
import { fieldOf, type LeftPart, openChanges } from './leftChanges';
import type { UnsentPart } from './refusedChanges';

/** The record of a list, without its lines. */
export type ListFields = Omit<ShoppingList, 'items'>;

/** Another one when the cart was ordered, and when a placed order has had its place. */
export const idOf = (list: ListFields | null) => list && String(list.cart_instance_id || list.id);

/** The placed order that has the cart's place, to be changed. */
export const orderOf = (list: ListFields | null) => list?.order?.id ?? null;

type Keyed = Pick<CartItem, 'pseudo_product'> & { store_product?: { id: Id } | null };

/** Lines of one product have one key. */
const keyOf = ({ pseudo_product, store_product }: Keyed) =>
  pseudo_product ? `"${pseudo_product.name}"` : String(store_product?.id);

const keyOfProduct = (product: ListProduct) =>
  keyOf(typeof product === 'string' ? { pseudo_product: { name: product } } : { store_product: product });

type RemovedPart = LeftPart & { item: CartItem };
const REMOVAL = { name: 'quantity', value: 0, isUnsure: true };

/** Finds what belongs to a line among many. */
function byLine<Entry extends Parameters<typeof isItemMatching>[0]>(entries: readonly Entry[]) {
  const groups = groupBy(entries, (entry) => keyOf(entry as Keyed));
  return (item: CartItem) => (groups[keyOf(item)] ?? []).filter((entry) => isItemMatching(item, entry));
}

/** Tells the lines whose quantity the server has not taken yet. They stay, also those on their way out. */
function linesWithNewQuantity(deltas: readonly ItemDelta[]) {
  const changesOf = byLine(deltas);
  return (item: CartItem) => changesOf(item).some(({ quantity, step }) => (quantity ?? step) !== undefined);
}

/** The record's own words for those names. */
const valuesOf = (record: object, names: readonly string[]) =>
  Object.fromEntries(names.map((name) => [name, (record as Record<string, unknown>)[name] ?? null]));

/** A list as the shopper sees it: what the server has said, and over it all that the server has not taken yet. */
export class OptimisticList {
  /** The server's last word; nothing before its first. */
  saved: ShoppingList | null = null;
  /** When it came, in milliseconds. */
  savedAt = 0;
  /** There was no connection for a time: others may have changed the same later. */
  wasCutOff = false;
  items: readonly CartItem[] = [];
  /** Lines that were changed in the cart when it was ordered, or an order took its place. */
  leftBehind: readonly CartItem[] = [];
  /** Lines that have reached another cart than the one they were changed in, or nearly so: nobody had told this page. */
  strayed: readonly CartItem[] = [];
  /** Lines that are being taken away all at once: the server hasn't answered yet. */
  private removed: readonly RemovedPart[] | undefined = undefined;
  readonly itemDeltas = new ChangeQueue<ItemDelta>();
  /** Changes of the record itself: its note, its tip. */
  private readonly fieldChanges = new ChangeQueue<Partial<ListFields>>();
  /** The items by product, for the many cells that each show one. */
  private readonly lines = observable.map<string, readonly CartItem[]>({}, { deep: false });

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  get fields(): ListFields | null {
    if (!this.saved) return null;
    const { items: _, ...fields } = this.saved;
    return Object.assign(fields, ...this.fieldChanges.all);
  }

  get record(): ShoppingList | null {
    return this.fields && { ...this.fields, items: this.items as CartItem[] };
  }

  /** The items of that product: a cell that asks follows just these. */
  linesOf(product: ListProduct): readonly CartItem[] {
    return this.lines.get(keyOfProduct(product)) ?? [];
  }

  private find(item: CartItem) {
    return this.lines.get(keyOf(item))?.find((line) => isItemMatching(line, item));
  }

  // What the shopper changes

  change(item: CartItem, change: ItemChange) {
    this.itemDeltas.add(getItemDelta(item, { at: Date.now(), ...change }));
    this.show(updateItems(this.items, changedItem(this.find(item) ?? item, change)));
  }

  uncheckAll() {
    this.itemDeltas.add(...this.items.map((item) => getItemDelta(item, { checked: false })));
    this.show(this.items.map((item) => ({ ...item, checked: false })));
  }

  changeFields(fields: Partial<ListFields>) {
    if (this.saved) this.fieldChanges.add(fields);
  }

  /** Takes all lines away, with all that has changed so far. */
  clear() {
    this.forget(this.unsentChanges);
    this.show([]);
  }

  removeAll() {
    const savedOf = byLine(this.saved?.items ?? []);
    const added = this.items.filter((item) => !savedOf(item).length);
    // What is on its way may have reached the server.
    this.removed = this.linesLeft([...(this.saved?.items ?? []), ...added]).map(({ item, before, changes }) => ({
      item: { ...item, quantity: 0 },
      before,
      changes: [...changes, REMOVAL],
    }));
    this.clear();
  }

  /** Whether there are goods that nobody here had seen when all were to go. */
  hasUnseen({ items }: ShoppingList) {
    const removedOf = byLine((this.removed ?? []).map(({ item }) => item));
    return items.some((item) => !removedOf(item).length);
  }

  /** Without an answer the list is as the server had it. */
  removeAllEnds(answer = this.saved) {
    this.removed = undefined;
    if (answer) this.take(answer);
  }

  get isEmptying() {
    return Boolean(this.removed);
  }

  /** The server's lines. Those on their way out come back with no answer to an earlier request. */
  private get savedLines(): readonly CartItem[] {
    return this.isEmptying ? [] : (this.saved?.items ?? []);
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

  /**
   * The server's word for all that hasn't changed since. What was chosen before its first one comes after what other pages
   * have left. In place of the server's word there may be a copy, which can be older than what was left.
   */
  take(list: ShoppingList, left: readonly LeftPart[] = [], isCopy = false): ShoppingList {
    // What was changed in the cart isn't meant for the order that takes its place, nor the other way round.
    if (this.saved && orderOf(this.saved) !== orderOf(list)) this.leaveBehind();
    const early = this.saved && !this.isUnsure ? [] : this.left;
    if (early.length) this.clear();
    this.hear({ ...list, items: list.items ?? this.items });
    this.wasCutOff = false;
    const [savedOf, isWaiting] = [byLine(this.savedLines), linesWithNewQuantity(this.itemDeltas.all)];
    const others = this.items.filter((item) => isWaiting(item) && !savedOf(item).length);
    this.settle([...this.savedLines, ...others.map((item) => ({ ...item, quantity: 0 }))]);
    this.goOnWith(left, isCopy);
    this.goOnWith(early);
    return this.record as ShoppingList;
  }

  private hear(list: ShoppingList) {
    this.saved = { ...this.saved, ...list };
    this.savedAt = Date.now();
  }

  /** Nobody knows what of the changes the server has by now, or whether others have changed the same later. */
  get isUnsure() {
    return this.wasCutOff || this.itemDeltas.hasLost || this.fieldChanges.hasLost;
  }

  /** What was changed belongs to a cart that isn't there any more. */
  leaveBehind() {
    if (!this.saved?.order) this.leftBehind = [...this.leftBehind, ...this.unsentItems];
    this.forget(this.unsentChanges);
  }

  /** What has changed, and nothing else: the rest may be newer on the server. Nothing when there is nothing to send. */
  updateBody(isAll = false): Partial<ShoppingList> | undefined {
    const which = isAll ? 'all' : 'queued';
    const [changesOf, fields] = [byLine(this.itemDeltas[which]), this.fieldChanges[which]];
    const changed = this.items.filter((item) => changesOf(item).length);
    const items = isAll ? [...changed, ...this.removedParts.map(({ item }) => item)] : changed;
    return items.length || fields.length ? Object.assign({}, ...fields, { items }) : undefined;
  }

  updateStarts() {
    this.itemDeltas.updateStarts();
    this.fieldChanges.updateStarts();
  }

  updateFails(isRefused: boolean) {
    this.itemDeltas.updateFails(isRefused);
    this.fieldChanges.updateFails(isRefused);
  }

  /** All goes to the server, and its answers may not come back. */
  goesUnheard() {
    this.itemDeltas.goesUnheard();
    this.fieldChanges.goesUnheard();
  }

  /** Lines that only the server has wait for the next fetch. Answers whether there is a difference. */
  updateSucceeds(list: ShoppingList): boolean {
    const { saved } = this;
    const isOtherOrder = saved && orderOf(saved) !== orderOf(list);
    const isOther = isOtherOrder || (saved && idOf(saved) !== idOf(list));
    if (isOther) this.strayed = this.unsentItems;
    if (isOtherOrder) this.leaveBehind();
    this.itemDeltas.updateSucceeds();
    this.fieldChanges.updateSucceeds();
    this.hear(list);
    const [savedOf, isWaiting] = [byLine(this.savedLines), linesWithNewQuantity(this.itemDeltas.all)];
    const kept = this.items.filter((item) => item.quantity || isWaiting(item));
    this.settle(kept.map((item) => ({ ...item, ...(isWaiting(item) && { quantity: 0 }), ...savedOf(item)[0] })));
    const shared = kept.filter((item) => savedOf(item).length);
    return shared.length !== this.savedLines.length || kept.some((item) => !shared.includes(item) && !isWaiting(item));
  }

  /** Lays what has changed over the server's lines. A line that stays as it was stays the same record. */
  private settle(items: CartItem[]) {
    const changesOf = byLine(this.itemDeltas.all);
    const lineOf = byLine(items);
    this.show(
      items.map((item) => {
        const settled = changesOf(item).reduce((line, change) => changedItem(line, change), item);
        return this.lines.get(keyOf(item))?.find((line) => deepEqual(line, settled)) ?? settled;
      }),
    );
    // What changes a line that is gone has nothing left to change.
    this.itemDeltas.keep((delta) => lineOf(delta as CartItem).length > 0);
  }

  // What the server has not taken

  get unsentChanges(): readonly object[] {
    return [...this.itemDeltas.all, ...this.fieldChanges.all];
  }

  get unsentParts(): UnsentPart[] {
    const changesOf = byLine(this.itemDeltas.all);
    const lines = this.items.map((item) => ({ item, changes: changesOf(item) }));
    const fields = this.fieldChanges.all.map((change) => ({ fields: change, changes: [change] }));
    return [...lines.filter(({ changes }) => changes.length), ...fields];
  }

  get unsentItems(): readonly CartItem[] {
    return this.unsentParts.flatMap(({ item }) => item ?? []);
  }

  /** They go from the lines with the next word of the server. */
  forget(changes: readonly object[]) {
    const isKept = (change: object) => !changes.includes(change);
    this.itemDeltas.keep(isKept);
    this.fieldChanges.keep(isKept);
  }

  /** The same for whoever goes on with it: a later page, or this one after the server's first word. */
  get left(): LeftPart[] {
    const changes = this.fieldChanges.all.flatMap((change) => {
      const isUnsure = this.fieldChanges.isUnsure(change);
      return Object.entries(change).map(([name, value]) => ({ name, value, isUnsure }));
    });
    const names = changes.map(({ name }) => name);
    const ofRecord = { before: valuesOf(this.saved ?? {}, names), changes };
    return [...this.removedParts, ...this.linesLeft(this.items), ofRecord].filter((part) => part.changes.length);
  }

  private linesLeft(items: readonly CartItem[]) {
    const [savedOf, changesOf] = [byLine(this.saved?.items ?? []), byLine(this.itemDeltas.all)];
    return items.map((item) => {
      const [known] = savedOf(item);
      // What a new line has beside its quantity is the server's to say.
      const before = known ? valuesOf(known, CHANGEABLE) : this.saved ? { quantity: 0 } : {};
      const changes = changesOf(item).flatMap((delta) => {
        const names = ([...CHANGEABLE, 'step'] as const).filter((name) => name in delta);
        const isUnsure = delta.isUnsure || this.itemDeltas.isUnsure(delta);
        return names.map((name) => ({ name, value: delta[name], at: delta.at, isUnsure }));
      });
      return { item, before, changes: this.isEmptying ? [REMOVAL, ...changes] : changes };
    });
  }

  private get removedParts() {
    return (this.removed ?? []).filter(({ item }) => !this.find(item));
  }

  private goOnWith(parts: readonly LeftPart[], isCopy = false) {
    const savedOf = byLine(this.saved?.items ?? []);
    const lastChange = Date.parse(this.saved?.modified ?? '');
    for (const part of parts) {
      const { item } = part;
      const saved = item ? savedOf(item)[0] : this.saved;
      const open = isCopy ? part.changes : openChanges(part, saved ?? {}, lastChange);
      if (!item) {
        if (open.length) this.changeFields(Object.fromEntries(open.map(({ name, value }) => [name, value])));
        continue;
      }
      const gone = { ...item, quantity: isCopy ? Number(part.before.quantity ?? 0) : 0 };
      // A note for a line that is gone brings it back no more.
      for (const { name, value, at, isUnsure } of open)
        if (isCopy || fieldOf(name) === 'quantity' || this.find(item))
          this.change(gone, { [name]: value, at, ...(isCopy && { isUnsure }) });
    }
  }
}
