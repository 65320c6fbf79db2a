import { makeObservable, observableRef, reaction, runInAction } from 'mobx';
import type { CartItem, CartType, ShoppingList } from '../../../shared/records/cart';
import { SerialQueue } from '../../../shared/util/serialQueue';
import { actions } from '../../../shell/later';
import type { Services } from '../../../shell/services';
import { type Chosen, formatConfigForCart } from '../../product/options/configuration';
import {
  buildCartItem,
  CHANGEABLE,
  countOf,
  type ItemOrProduct,
  isItemMatching,
  isShoppingListItemAndProductEqual,
  type ListProduct,
  productOf,
} from './cartItems';
import { CartLock } from './cartLock';
import { LeftStorage } from './leftStorage';
import { ListFacts } from './listFacts';
import { idOf, type ListFields, OptimisticList, orderOf } from './optimisticList';
import { isRefusal, RefusedChanges } from './refusedChanges';

/** How the server is asked about the list. */
export type ListApi = Pick<
  Services['defaultListApi'] | Services['cartApi'],
  'get' | 'remove' | 'update' | 'updateAtLast'
>;

/** Milliseconds after which others may well have changed the same. */
const A_MOMENT = 3000;

/**
 * The cart, or the list for the store. Every change shows at once and waits in a queue until the server has taken it:
 * requests go one after the other, and no reply undoes a change that it doesn't know.
 */
export class ShoppingListStore extends ListFacts {
  private list = new OptimisticList();
  private readonly turns = new SerialQueue();
  private readonly lock: CartLock;
  private readonly leftStorage: LeftStorage;
  /** The update that has not left: it takes along what changes until then. */
  private nextUpdate: Promise<ShoppingList> | undefined;
  /** What the last refused update has carried. */
  private refused: readonly object[] = [];
  /** Lines of which the last update has brought less than was asked for. */
  reduced: readonly CartItem[] = [];
  /** The server may have something else than shows here. */
  isOutdated = false;

  constructor(
    services: Services,
    private readonly api: ListApi,
    name: 'cart' | 'list',
  ) {
    super(services);
    makeObservable<this, 'list'>(this, { list: observableRef });
    this.lock = new CartLock(services.legacyStorage);
    this.leftStorage = new LeftStorage(services, `kovra-waiting-${name}-`);
    reaction(
      () => this.list.left,
      (parts) => this.leftStorage.keep(parts, idOf(this.fields)),
    );
  }

  get items(): readonly CartItem[] {
    return this.list.items;
  }

  get fields(): ListFields | null {
    return this.list.fields;
  }

  /** The server's last word. */
  get saved(): ShoppingList | null {
    return this.list.saved;
  }

  /** Nothing until the server has sent it. */
  get shoppingList(): ShoppingList | null {
    return this.list.record;
  }

  // Changes

  /** Sets how many there are. With a step there are so many more, whatever others have changed meanwhile. */
  updateItemQuantity(product: ListProduct, quantity?: number, configuration?: Chosen | null, step?: number) {
    const item = buildCartItem(this.list.linesOf(product), product, quantity, configuration);
    if (step === undefined) this.list.change(item, { quantity: item.quantity });
    else this.list.change({ ...item, quantity: 0 }, { step });
  }

  updateItemComment(item: CartItem, comment: string) {
    this.list.change(item, { comment });
  }

  updateItemAllowSubstitutions(item: CartItem, allow_substitutions: boolean) {
    this.list.change(item, { allow_substitutions });
  }

  updateItemChecked(item: CartItem, checked: boolean) {
    this.list.change(item, { checked });
  }

  /** Whole lines, as they were chosen elsewhere. */
  choose(items: readonly CartItem[]) {
    for (const item of items)
      for (const field of CHANGEABLE) if (item[field] !== undefined) this.list.change(item, { [field]: item[field] });
  }

  uncheckAllItems() {
    this.list.uncheckAll();
  }

  /** Changes the record itself. */
  updateFields(fields: Partial<ListFields>) {
    this.list.changeFields(fields);
  }

  /** The server's word for all that hasn't changed since. */
  take(list: ShoppingList): ShoppingList {
    return this.list.take(list);
  }

  /** Somebody else shops now: what was here, and what is still on its way, is no more his. */
  startAnew() {
    this.leftStorage.startAnew();
    this.list = new OptimisticList();
  }

  // Requests

  getShoppingList(quiet = false) {
    return this.turns.run(() => this.ask(quiet));
  }

  private async ask(quiet = false, copy?: ShoppingList): Promise<ShoppingList> {
    const { leftStorage, list } = this;
    const owner = leftStorage.shopper;
    const seen = this.lock.look();
    this.isOutdated = false;
    try {
      const saved = copy ?? (await this.api.get(quiet));
      const isNewcomer = !list.fields || leftStorage.isUnknown;
      const left = isNewcomer ? await leftStorage.find(idOf(saved)) : undefined;
      // An order that was placed elsewhere may have taken it along.
      const isNextCart = !isNewcomer && !owner.isGuest && idOf(saved) !== idOf(list.fields);
      // Whoever follows the cart sees both at once.
      runInAction(() => {
        if (isNextCart) list.leaveBehind();
        leftStorage.owner = owner;
        list.take(saved, left?.parts, Boolean(copy));
      });
      seen();
      left?.forget();
    } catch (failure) {
      this.isOutdated = true;
      throw failure;
    }
    return list.record as ShoppingList;
  }

  /**
   * Sends what has changed. Until it leaves, all that waits goes together: an update of its own would find that the one
   * before it has taken everything along.
   */
  updateShoppingList(): Promise<ShoppingList> {
    if (this.nextUpdate) return this.nextUpdate;
    let hasLeft = false;
    const leave = () => {
      if (!hasLeft) this.nextUpdate = undefined;
      hasLeft = true;
    };
    const update = this.turns.run(() => this.lock.change(() => this.updateShoppingListInner(leave)).finally(leave));
    if (!hasLeft) this.nextUpdate = update;
    return update;
  }

  /** Others may have changed the same: a line goes whole, and would take back what they have written for it. */
  private get isOld() {
    return !this.leftStorage.shopper.isGuest && Date.now() - this.list.savedAt > A_MOMENT;
  }

  private async look() {
    const { list } = this;
    const held: ShoppingList = await this.api.get(true);
    const isOtherOrder = orderOf(held) !== orderOf(list.fields);
    if (isOtherOrder) list.strayed = list.unsentItems;
    // Into another cart of his own they go along.
    if (isOtherOrder || idOf(held) === idOf(list.fields)) list.take(held);
  }

  private async updateShoppingListInner(leave: () => void): Promise<ShoppingList> {
    const { api, list } = this;
    if (!list.fields || this.lock.isOther || list.isUnsure) await this.ask(true);
    else if (this.isOld) await this.look();
    leave();
    // What was chosen since is for the emptied list, whose turn is next.
    if (list.isEmptying) return list.record as ShoppingList;
    const body = list.updateBody();
    if (!body) return this.ask(true);
    const sent = list.unsentChanges;
    list.updateStarts();
    try {
      const reply = await api.update(body);
      if (list.updateSucceeds(reply)) this.isOutdated = true;
      this.reduced = reply.items.filter((line) =>
        body.items?.some((item) => isItemMatching(item, line) && item.quantity > line.quantity && line.quantity > 0),
      );
      return reply;
    } catch (failure) {
      list.updateFails(isRefusal(failure));
      if (isRefusal(failure)) return this.followRefusal(sent, failure);
      throw failure;
    }
  }

  /**
   * What is refused for the second time would keep everything behind it from being saved. Only what the server refuses by
   * itself is given up.
   */
  private async followRefusal(sent: readonly object[], failure: unknown): Promise<ShoppingList> {
    const { list } = this;
    const isFirst = !sent.some((change) => this.refused.includes(change));
    this.refused = sent;
    if (isFirst) throw failure;
    const { sendApart } = await actions(this.services);
    const parts = list.unsentParts;
    list.goesUnheard();
    const refused = await sendApart(parts, this.api);
    if (!refused) throw failure;
    const saved = await this.api.get(true);
    list.forget(parts.flatMap(({ changes }) => changes));
    list.take(saved);
    if (refused.length) throw new RefusedChanges(refused);
    return saved;
  }

  /**
   * Empties the list, unless a placed order has come in its place. What was changed before is forgotten with it, what
   * changes meanwhile isn't. Answers which cart it has emptied: none where all stays, because there are goods that don't
   * show here.
   */
  removeShoppingList(): Promise<string | null> {
    const { api, list } = this;
    let emptied = idOf(list.fields);
    list.removeAll();
    const remove = async () => {
      try {
        const now = await api.get(true);
        // The next cart after an order may hold the same goods once more.
        const isNext = now.items.length > 0 && idOf(now) !== idOf(list.fields);
        const isFilled = !orderOf(now) && (isNext || list.hasUnseen(now));
        emptied = idOf(now);
        list.removeAllEnds(orderOf(now) || isFilled ? now : await api.remove());
        return isFilled ? null : emptied;
      } catch (failure) {
        // Perhaps only the answer was lost, and all is well.
        const saved = await api.get(true).catch(() => undefined);
        this.isOutdated = !saved;
        list.removeAllEnds(saved);
        if (saved?.items.length !== 0) throw failure;
        return emptied;
      }
    };
    return this.turns.run(() => this.lock.change(remove), true);
  }

  /** Asks the server whether the cart can be ordered as it is. What is wrong comes as the body of the failure. */
  validateCart(body: object = {}) {
    return this.turns.run(async () => this.take(await this.services.cartApi.validateCart(body)));
  }

  // A lost connection, and a page that goes

  /** The connection is gone for longer than a moment. */
  cutOff() {
    this.isOutdated = true;
    this.list.wasCutOff = true;
  }

  /** Without a connection the phone's copy stands for the server's word. */
  async recall(copy: ShoppingList) {
    if (!this.fields) await this.turns.run(() => this.ask(true, copy));
    this.cutOff();
  }

  /**
   * For a page that goes away; answers whether there was something. What waits stays kept as well: nobody hears whether
   * the request arrives.
   */
  sendAtLast() {
    const body = this.fields && this.list.updateBody(true);
    if (body) this.api.updateAtLast(body).catch(() => {});
    this.list.goesUnheard();
    return Boolean(body);
  }

  // Another cart in the place of this one

  /** A placed order takes the cart's place, or gives it back. */
  exchange(askForOther: () => Promise<ShoppingList>) {
    const exchange = async () => this.take(await askForOther());
    return this.turns.run(() => this.lock.exchange(exchange));
  }

  /** What was changed in the cart when an order took its place: it is meant for the cart that comes back. */
  takeLeftBehind() {
    const { leftBehind, strayed } = this.list;
    this.list.leftBehind = this.list.strayed = [];
    return { leftBehind, strayed };
  }

  /** For goods that move from one list to the other: they show once the server has taken them. */
  put(items: readonly CartItem[]) {
    const put = async () => this.take(await this.api.update({ items: [...items] }));
    return this.turns.run(() => this.lock.change(put));
  }

  // What waits

  /** Something waits for the server, or is on its way there. */
  get isShoppingListUpdating() {
    return this.list.itemDeltas.all.length > 0;
  }

  /** The same, with changes of the record itself. A refused update leaves them for the next. */
  get hasUnsentChanges() {
    return this.list.unsentChanges.length > 0;
  }

  /** Lines with changes that the server has not taken yet. */
  get unsentItems() {
    return this.list.unsentItems;
  }

  // What the list says

  getItem(item: ItemOrProduct, configuration?: Chosen | null) {
    const product = productOf(item);
    const options = configuration && typeof product === 'object' ? formatConfigForCart(product, configuration) : null;
    return this.list.linesOf(product).find((line) => isShoppingListItemAndProductEqual(line, product, options));
  }

  /** All that counts, in or out of stock. */
  override countItems(type?: CartType) {
    return (type ? this.getCartTypeToItemsMap()[type] : this.items).reduce((sum, item) => sum + countOf(item), 0);
  }
}

export function cartStore(services: Services): ShoppingListStore {
  return new ShoppingListStore(services, services.cartApi, 'cart');
}

export function inStoreListStore(services: Services): ShoppingListStore {
  return new ShoppingListStore(services, services.defaultListApi, 'list');
}
