import { compareShallow, makeAutoObservable, observable } from 'mobx';
import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import type { Id } from '../../../shared/records/common';
import { deepEqual } from '../../../shared/util/functions';
import {
  CHANGEABLE,
  getItemDelta,
  groupBy,
  type ItemChange,
  type ItemDelta,
  isItemMatching,
  type ListProduct,
  updateItems,
} from './cartItems';
import { ChangeQueue } from './changeQueue';
import { type LeftPart, leftChanges, openChanges } from './leftChanges';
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

/** Finds what belongs to a line among many. */
function byLine<Entry extends Parameters<typeof isItemMatching>[0]>(entries: readonly Entry[]) {
  const groups = groupBy(entries, (entry) => keyOf(entry as Keyed));
  return (item: CartItem) => (groups[keyOf(item)] ?? []).filter((entry) => isItemMatching(item, entry));
}

/** What the changes make of an item, the latest last. */
const resultOf = (deltas: readonly ItemDelta[]): ItemChange =>
  Object.fromEntries(
    deltas.flatMap((delta) => CHANGEABLE.filter((field) => field in delta).map((field) => [field, delta[field]])),
  );

/** Tells the lines whose quantity the server has not taken yet. They stay, also those on their way out. */
function linesWithNewQuantity(deltas: readonly ItemDelta[]) {
  const changesOf = byLine(deltas);
  return (item: CartItem) => resultOf(changesOf(item)).quantity !== undefined;
}

/** A list as the shopper sees it: what the server has said, and over it all that the server has not taken yet. */
export class OptimisticList {
  /** The server's last word; nothing before its first. */
  saved: ShoppingList | null = null;
  items: readonly CartItem[] = [];
  /** Lines that were changed in the cart when it was ordered, or an order took its place. */
  leftBehind: readonly CartItem[] = [];
  /** Lines that have reached another cart than the one they were changed in: nobody had told this page of it. */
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

  change(item: CartItem, field: keyof ItemChange) {
    const known = this.find(item);
    this.itemDeltas.add({ ...getItemDelta(item, field), at: Date.now() });
    this.show(updateItems(this.items, known ? { ...known, [field]: item[field] } : item));
  }

  uncheckAll() {
    this.itemDeltas.add(...this.items.map((item) => getItemDelta(item, 'checked', false)));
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
    const [savedOf, changesOf] = [byLine(this.saved?.items ?? []), byLine(this.itemDeltas.all)];
    const added = this.items.filter((item) => !savedOf(item).length);
    this.removed = [...(this.saved?.items ?? []), ...added].map((item) => ({
      item: { ...item, quantity: 0 },
      // What is on its way may have reached the server.
      changes: { quantity: { value: 0, seen: [item, ...changesOf(item)].map(({ quantity }) => quantity) } },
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
   * The server's word for all that hasn't changed since. What was chosen before its first one comes on top of what was
   * there, and of what other pages have left. After a time without a connection others may have changed the same later.
   * In place of the server's word there may be a copy, which can be older than what was left.
   */
  take(list: ShoppingList, left: readonly LeftPart[] = [], wasCutOff = false, isCopy = false): ShoppingList {
    // What was changed in the cart isn't meant for the order that takes its place, nor the other way round.
    if (this.saved && orderOf(this.saved) !== orderOf(list)) this.leaveBehind();
    const early = this.saved && !wasCutOff ? [] : this.left;
    if (early.length) this.clear();
    this.saved = { ...this.saved, ...list, items: list.items ?? this.items };
    const [savedOf, isWaiting] = [byLine(this.savedLines), linesWithNewQuantity(this.itemDeltas.all)];
    const others = this.items.filter((item) => isWaiting(item) && !savedOf(item).length);
    this.settle([...this.savedLines, ...others]);
    this.goOnWith(left, isCopy);
    this.goOnWith(early);
    return this.record as ShoppingList;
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

  updateFails() {
    this.itemDeltas.updateFails();
    this.fieldChanges.updateFails();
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
    this.saved = { ...this.saved, ...list };
    const [savedOf, isWaiting] = [byLine(this.savedLines), linesWithNewQuantity(this.itemDeltas.all)];
    const kept = this.items.filter((item) => item.quantity || isWaiting(item));
    this.settle(kept.map((item) => ({ ...item, ...savedOf(item)[0] })));
    const shared = kept.filter((item) => savedOf(item).length);
    return shared.length !== this.savedLines.length || kept.some((item) => !shared.includes(item) && !isWaiting(item));
  }

  /** Lays what has changed over the server's lines. A line that stays as it was stays the same record. */
  private settle(items: CartItem[]) {
    const changesOf = byLine(this.itemDeltas.all);
    const lineOf = byLine(items);
    this.show(
      items.map((item) => {
        const settled = { ...item, ...resultOf(changesOf(item)) };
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

  /** Something is said beside how many there are: a note, a tip, no substitutes, that a line is done. */
  get hasNewWishes() {
    const isWish = ({ allow_substitutions, checked, comment }: ItemDelta) =>
      (allow_substitutions ?? checked ?? comment) !== undefined;
    return this.fieldChanges.all.length > 0 || this.itemDeltas.all.some(isWish);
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
    const savedOf = byLine(this.saved?.items ?? []);
    const changesOf = byLine(this.itemDeltas.all);
    const lines = this.items.map((item) => {
      const changes = [...(this.isEmptying ? [{ quantity: 0 }] : []), ...changesOf(item)];
      const at = Math.max(...changes.map((change) => (change as ItemDelta).at ?? 0));
      const [known = null] = savedOf(item);
      // What a new line has beside its quantity is the server's to say.
      const ofNew = this.saved && !known && leftChanges(['quantity'], changes, {});
      return { item, at, changes: { ...leftChanges(CHANGEABLE, changes, known), ...ofNew } };
    });
    const changed = Object.assign({}, ...this.fieldChanges.all);
    const fields = leftChanges(Object.keys(changed), this.fieldChanges.all, this.saved);
    return [...this.removedParts, ...lines, { changes: fields }].filter(({ changes }) => Object.keys(changes).length);
  }

  private get removedParts() {
    return (this.removed ?? []).filter(({ item }) => !this.find(item));
  }

  private goOnWith(parts: readonly LeftPart[], isCopy = false) {
    const savedOf = byLine(this.saved?.items ?? []);
    const lastChange = Date.parse(this.saved?.modified ?? '');
    for (const { item, at = 0, changes } of parts) {
      const saved = item ? savedOf(item)[0] : this.saved;
      const shown = (item && this.find(item)) ?? {};
      const open = openChanges(changes, saved ?? {}, shown, at > lastChange, isCopy);
      if (item) this.changeLine(item, open, isCopy);
      else this.changeFields(open);
    }
  }

  private changeLine(item: CartItem, changes: ItemChange, isCopy: boolean) {
    // A note for a line that is gone brings it back no more.
    for (const field of CHANGEABLE)
      if (field in changes && (field === 'quantity' || isCopy || this.find(item)))
        this.change({ ...item, ...changes }, field);
  }
}
