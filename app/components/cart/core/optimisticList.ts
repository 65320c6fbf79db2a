import { dequal } from 'dequal';
import { compareShallow, makeAutoObservable, observable } from 'mobx';
import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import type { Id } from '../../../shared/records/common';
import {
  applyChange,
  EDITABLE_FIELDS,
  getItemDelta,
  groupBy,
  type ItemChange,
  type ItemDelta,
  isItemMatching,
  type ListProduct,
  updateItems,
} from './cartItems';
import { ChangeQueue } from './changeQueue';
import { getField, getUnappliedChanges, makeRelative, type PendingLine, type PendingPart } from './pendingChanges';
import type { UpdatePart } from './rejectedChanges';

export type ListFields = Omit<ShoppingList, 'items'>;

/** Identifies a cart. Changes when the cart is ordered or order edit mode ends. */
export const getCartInstanceId = (list: ListFields | null) => list && String(list.cart_instance_id || list.id);

/** Returns the order id in order edit mode, else `null`. */
export const getEditedOrderId = (list: ListFields | null) => list?.order?.id ?? null;

type Keyed = Pick<CartItem, 'pseudo_product'> & { store_product?: { id: Id } | null };

/** One key per product: lines with different configurations share it. */
const getLineKey = ({ pseudo_product, store_product }: Keyed) =>
  pseudo_product ? `"${pseudo_product.name}"` : String(store_product?.id);

const getProductKey = (product: ListProduct) =>
  getLineKey(typeof product === 'string' ? { pseudo_product: { name: product } } : { store_product: product });

const REMOVAL = { name: 'quantity', value: 0, isUnsure: true };

/** Returns a lookup of the entries that match a line. The index avoids comparing all pairs. */
function indexByLine<Entry extends Parameters<typeof isItemMatching>[0]>(entries: readonly Entry[]) {
  const groups = groupBy(entries, (entry) => getLineKey(entry as Keyed));
  return (item: CartItem) => (groups[getLineKey(item)] ?? []).filter((entry) => isItemMatching(item, entry));
}

/** Returns a check for lines with a pending quantity. They stay in the list, even with quantity 0. */
function createPendingQuantityCheck(deltas: readonly ItemDelta[]) {
  const findChanges = indexByLine(deltas);
  return (item: CartItem) => findChanges(item).some(({ quantity, step }) => (quantity ?? step) !== undefined);
}

const pickValues = (record: object, names: readonly string[]) =>
  Object.fromEntries(names.map((name) => [name, (record as Record<string, unknown>)[name] ?? null]));

/** A list with optimistic updates: the server state with all pending changes applied. */
export class OptimisticList {
  /** The last response; `null` before the first. */
  serverState: ShoppingList | null = null;
  /** Timestamp of `serverState`, in milliseconds. */
  receivedAt = 0;
  /** Set in offline mode: another device may have made newer changes. Reset by the next response. */
  wasOffline = false;
  items: readonly CartItem[] = [];
  /** Pending changes of the previous cart, set aside when another cart replaced it. */
  previousCartChanges: readonly PendingLine[] = [];
  /**
   * Changes that were pending when a response showed another cart in place of this one. The last update may have applied
   * them to that cart.
   */
  misdirectedChanges: readonly PendingLine[] = [];
  /** Lines of a pending `removeAll`. */
  private removed: readonly PendingLine[] | undefined = undefined;
  readonly itemDeltas = new ChangeQueue<ItemDelta>();
  /** Changes of the list itself, such as comment or tip. */
  private readonly fieldChanges = new ChangeQueue<Partial<ListFields>>();
  /** Items by product: a product cell re-renders only when its own lines change. */
  private readonly lines = observable.map<string, readonly CartItem[]>({}, { deep: false });

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  get fields(): ListFields | null {
    if (!this.serverState) return null;
    const { items: _, ...fields } = this.serverState;
    return Object.assign(fields, ...this.fieldChanges.all);
  }

  get record(): ShoppingList | null {
    return this.fields && { ...this.fields, items: this.items as CartItem[] };
  }

  getLines(product: ListProduct): readonly CartItem[] {
    return this.lines.get(getProductKey(product)) ?? [];
  }

  private find(item: CartItem) {
    return this.lines.get(getLineKey(item))?.find((line) => isItemMatching(line, item));
  }

  // Changes by the shopper

  change(item: CartItem, change: ItemChange) {
    this.itemDeltas.add(getItemDelta(item, { at: Date.now(), ...change }));
    this.setItems(updateItems(this.items, applyChange(this.find(item) ?? item, change)));
  }

  uncheckAll() {
    this.itemDeltas.add(...this.items.map((item) => getItemDelta(item, { checked: false })));
    this.setItems(this.items.map((item) => ({ ...item, checked: false })));
  }

  changeFields(fields: Partial<ListFields>) {
    if (this.serverState) this.fieldChanges.add(fields);
  }

  /** Removes all lines and pending changes locally. */
  clear() {
    this.discard(this.unsentChanges);
    this.setItems([]);
  }

  removeAll() {
    const findSaved = indexByLine(this.serverState?.items ?? []);
    const added = this.items.filter((item) => !findSaved(item).length);
    // Includes new lines: the pending update may already have added them on the server.
    this.removed = this.getPendingLines([...(this.serverState?.items ?? []), ...added]).map(
      ({ item, before, changes }) => ({
        item: { ...item, quantity: 0 },
        before,
        changes: [...changes, REMOVAL],
      }),
    );
    this.clear();
  }

  /** True if the list contains items that were not shown when the shopper removed all. */
  hasUnknownItems({ items }: ShoppingList) {
    const findRemoved = indexByLine((this.removed ?? []).map(({ item }) => item));
    return items.some((item) => !findRemoved(item).length);
  }

  /** Restores the previous server state if there is no response. */
  finishRemoveAll(list = this.serverState) {
    this.removed = undefined;
    if (list) this.applyServerState(list);
  }

  get isRemovingAll() {
    return Boolean(this.removed);
  }

  /** Empty during `removeAll`: responses to earlier requests must not bring the lines back. */
  private get serverLines(): readonly CartItem[] {
    return this.isRemovingAll ? [] : (this.serverState?.items ?? []);
  }

  /** Replaces only the lines of changed products, so that other cells don't re-render. */
  private setItems(items: readonly CartItem[]) {
    this.items = items;
    const lines = groupBy(items, getLineKey);
    for (const key of [...this.lines.keys()]) if (!(key in lines)) this.lines.delete(key);
    for (const [key, productLines] of Object.entries(lines))
      if (!compareShallow(this.lines.get(key), productLines)) this.lines.set(key, productLines);
  }

  // Responses

  /**
   * Replaces the server state and re-applies pending changes. `stored` are changes of earlier pages; they are applied
   * before those that this page made ahead of the first response. `isCopy`: the list is the offline copy, which may be
   * older than the stored changes.
   */
  applyServerState(list: ShoppingList, stored: readonly PendingPart[] = [], isCopy = false): ShoppingList {
    // Pending changes must not move between the regular cart and an order in edit mode.
    if (this.serverState && getEditedOrderId(this.serverState) !== getEditedOrderId(list))
      this.setAsidePendingChanges();
    const earlyChanges = this.serverState && !this.hasUnconfirmedChanges ? [] : this.pendingParts;
    if (earlyChanges.length) this.clear();
    this.setServerState({ ...list, items: list.items ?? this.items });
    this.wasOffline = false;
    const [findSaved, hasPendingQuantity] = [
      indexByLine(this.serverLines),
      createPendingQuantityCheck(this.itemDeltas.all),
    ];
    const others = this.items.filter((item) => hasPendingQuantity(item) && !findSaved(item).length);
    this.mergePendingChanges([...this.serverLines, ...others.map((item) => ({ ...item, quantity: 0 }))]);
    this.reapply(stored, isCopy);
    this.reapply(earlyChanges);
    return this.record as ShoppingList;
  }

  private setServerState(list: ShoppingList) {
    this.serverState = { ...this.serverState, ...list };
    this.receivedAt = Date.now();
  }

  /** True if the list has to be fetched before the next update, to find out which changes the server has applied. */
  get hasUnconfirmedChanges() {
    return this.wasOffline || this.itemDeltas.hasUnconfirmed || this.fieldChanges.hasUnconfirmed;
  }

  /** Removes the pending changes because their cart was replaced. Keeps those of lines in `previousCartChanges`. */
  setAsidePendingChanges() {
    if (!this.serverState?.order) this.previousCartChanges = [...this.previousCartChanges, ...this.pendingLines];
    this.discard(this.unsentChanges);
  }

  get pendingLines(): PendingLine[] {
    return this.getPendingLines(this.items).filter(({ changes }) => changes.length);
  }

  /** For the next regular cart, after this one was ordered on another device. */
  moveToNextCart(list: ShoppingList) {
    const changes = this.pendingLines.map(makeRelative);
    this.discard(this.itemDeltas.all);
    this.applyServerState(list, changes);
  }

  /**
   * Returns a body with the changed lines and fields only: others may be newer on the server. `includesInFlight` adds
   * the changes of the pending update.
   */
  buildUpdate(includesInFlight = false): Partial<ShoppingList> | undefined {
    const scope = includesInFlight ? 'all' : 'queued';
    const [findChanges, fields] = [indexByLine(this.itemDeltas[scope]), this.fieldChanges[scope]];
    const changed = this.items.filter((item) => findChanges(item).length);
    const items = includesInFlight ? [...changed, ...this.removedParts.map(({ item }) => item)] : changed;
    return items.length || fields.length ? Object.assign({}, ...fields, { items }) : undefined;
  }

  onUpdateStart() {
    this.itemDeltas.onUpdateStart();
    this.fieldChanges.onUpdateStart();
  }

  onUpdateFailure(isInvalid: boolean) {
    this.itemDeltas.onUpdateFailure(isInvalid);
    this.fieldChanges.onUpdateFailure(isInvalid);
  }

  /** For a request whose response is not read, for example on `pagehide`. */
  markAllUnconfirmed() {
    this.itemDeltas.markAllUnconfirmed();
    this.fieldChanges.markAllUnconfirmed();
  }

  /** Returns true if the lines differ from the response: then the list has to be fetched again. */
  onUpdateSuccess(list: ShoppingList): boolean {
    const { serverState } = this;
    const isOtherOrder = serverState && getEditedOrderId(serverState) !== getEditedOrderId(list);
    const isOtherCart = isOtherOrder || (serverState && getCartInstanceId(serverState) !== getCartInstanceId(list));
    if (isOtherCart) this.misdirectedChanges = this.pendingLines;
    if (isOtherOrder) {
      // The other cart got the update, so this one certainly didn't.
      this.itemDeltas.onUpdateFailure(true);
      this.setAsidePendingChanges();
    }
    this.itemDeltas.onUpdateSuccess();
    this.fieldChanges.onUpdateSuccess();
    this.setServerState(list);
    const [findSaved, hasPendingQuantity] = [
      indexByLine(this.serverLines),
      createPendingQuantityCheck(this.itemDeltas.all),
    ];
    const remaining = this.items.filter((item) => item.quantity || hasPendingQuantity(item));
    this.mergePendingChanges(
      remaining.map((item) => ({ ...item, ...(hasPendingQuantity(item) && { quantity: 0 }), ...findSaved(item)[0] })),
    );
    const shared = remaining.filter((item) => findSaved(item).length);
    return (
      shared.length !== this.serverLines.length ||
      remaining.some((item) => !shared.includes(item) && !hasPendingQuantity(item))
    );
  }

  /** Applies pending changes to the server's lines. Unchanged lines keep their identity, to avoid re-renders. */
  private mergePendingChanges(items: CartItem[]) {
    const findChanges = indexByLine(this.itemDeltas.all);
    const findLine = indexByLine(items);
    this.setItems(
      items.map((item) => {
        const merged = findChanges(item).reduce((line, change) => applyChange(line, change), item);
        return this.lines.get(getLineKey(item))?.find((line) => dequal(line, merged)) ?? merged;
      }),
    );
    // Drops changes of lines that no longer exist.
    this.itemDeltas.filter((delta) => findLine(delta as CartItem).length > 0);
  }

  // Pending changes

  get unsentChanges(): readonly object[] {
    return [...this.itemDeltas.all, ...this.fieldChanges.all];
  }

  get updateParts(): UpdatePart[] {
    const findChanges = indexByLine(this.itemDeltas.all);
    const lines = this.items.map((item) => ({ item, changes: findChanges(item) }));
    const fields = this.fieldChanges.all.map((change) => ({ fields: change, changes: [change] }));
    return [...lines.filter(({ changes }) => changes.length), ...fields];
  }

  get unsentItems(): readonly CartItem[] {
    return this.updateParts.flatMap(({ item }) => item ?? []);
  }

  /** The lines show the change until the next response. */
  discard(changes: readonly object[]) {
    const isKept = (change: object) => !changes.includes(change);
    this.itemDeltas.filter(isKept);
    this.fieldChanges.filter(isKept);
  }

  /** Pending changes in the format for `reapply`: by a later page, or by this one after the first response. */
  get pendingParts(): PendingPart[] {
    const changes = this.fieldChanges.all.flatMap((change) => {
      const isUnsure = this.fieldChanges.isUnconfirmed(change);
      return Object.entries(change).map(([name, value]) => ({ name, value, isUnsure }));
    });
    const names = changes.map(({ name }) => name);
    const listPart = { before: pickValues(this.serverState ?? {}, names), changes };
    return [...this.removedParts, ...this.getPendingLines(this.items), listPart].filter((part) => part.changes.length);
  }

  private getPendingLines(items: readonly CartItem[]): PendingLine[] {
    const [findSaved, findChanges] = [indexByLine(this.serverState?.items ?? []), indexByLine(this.itemDeltas.all)];
    return items.map((item) => {
      const [saved] = findSaved(item);
      // A new line has no other known values: the server sets its defaults.
      const before = saved ? pickValues(saved, EDITABLE_FIELDS) : this.serverState ? { quantity: 0 } : {};
      const changes = findChanges(item).flatMap((delta) => {
        const names = ([...EDITABLE_FIELDS, 'step'] as const).filter((name) => name in delta);
        const isUnsure = delta.isUnsure || this.itemDeltas.isUnconfirmed(delta);
        return names.map((name) => ({ name, value: delta[name], at: delta.at, isUnsure }));
      });
      return { item, before, changes: this.isRemovingAll ? [REMOVAL, ...changes] : changes };
    });
  }

  private get removedParts() {
    return (this.removed ?? []).filter(({ item }) => !this.find(item));
  }

  /** Applies the changes that the server state doesn't contain yet. */
  reapply(parts: readonly PendingPart[], isCopy = false) {
    const findSaved = indexByLine(this.serverState?.items ?? []);
    const lastChange = Date.parse(this.serverState?.modified ?? '');
    for (const part of parts) {
      const { item } = part;
      const saved = item ? findSaved(item)[0] : this.serverState;
      const unapplied = isCopy ? part.changes : getUnappliedChanges(part, saved ?? {}, lastChange);
      if (!item) {
        if (unapplied.length) this.changeFields(Object.fromEntries(unapplied.map(({ name, value }) => [name, value])));
        continue;
      }
      const removedLine = { ...item, quantity: isCopy ? Number(part.before.quantity ?? 0) : 0 };
      // Only a pending quantity may restore a removed line, not a comment.
      for (const { name, value, at, isUnsure } of unapplied)
        if (isCopy || getField(name) === 'quantity' || this.find(item))
          this.change(removedLine, { [name]: value, at, ...(isCopy && { isUnsure }) });
    }
  }
}
