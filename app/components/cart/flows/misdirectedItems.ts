import { ErrorModal } from '../../../shared/modals/ErrorModal';
import type { CartItem } from '../../../shared/records/cart';
import type { OrderListItem } from '../../../shared/records/order';
import type { Services } from '../../../shell/services';
import { getOrderedLines } from '../../account/orders/edit/editedLines';
import { Orders } from '../../account/orders/orders';
import { getUnappliedChanges, makeRelative, type PendingLine } from '../core/pendingChanges';
import { hasOrderedLines } from './orderEditTab';
import { type CartSnapshot, RegularCart } from './regularCart';
import { fetchOrderedItems, findLine } from './restoreRegularCart';
import { SetAsideChanges } from './setAsideChanges';
import { texts } from './texts';

const isNotCancelled = ({ status }: OrderListItem) => status !== 'cancelled';

const subtractLine = (item: CartItem, line: CartItem | undefined) => ({
  ...item,
  quantity: Math.max(0, item.quantity - (line?.quantity ?? 0)),
});

/** For changes that another cart has received, or that an order doesn't contain. */
const markUnapplied = (line: PendingLine): PendingLine => ({
  ...line,
  changes: line.changes.map((change) => ({ ...change, isUnsure: false })),
});

/** Removes what was ordered with the regular cart, which can include a change whose response was lost. */
function subtractOrdered(line: PendingLine, ordered: CartItem | undefined): PendingLine {
  // Newer than the restored cart, although they were made before.
  if (!ordered) return { ...line, changes: line.changes.map((change) => ({ ...change, at: Date.now() })) };
  const changes = getUnappliedChanges(makeRelative(line), ordered, Infinity).filter(
    ({ name, value }) => name !== 'step' || Number(value) > 0,
  );
  return markUnapplied({ ...line, changes });
}

/**
 * Moves items that were added to the wrong cart, because another device had ordered the cart, replaced it with a placed
 * order or ended such an edit. `own` is the last snapshot of the regular cart.
 */
export class MisdirectedItems {
  private readonly setAside: SetAsideChanges;

  constructor(private readonly services: Services) {
    this.setAside = services.get(SetAsideChanges);
  }

  /** Adds the items like a click does, with the same retries and error messages. */
  private async addToCart(items: readonly CartItem[]) {
    const { cartService, cartStoreService } = this.services;
    cartStoreService.addItems(items);
    await cartService.sync({ quiet: true });
  }

  /** Resets the lines to `before` if the items have arrived. */
  private revertLines(misdirected: readonly CartItem[], before?: readonly CartItem[]) {
    const { items } = this.services.cartStoreService;
    const arrived = misdirected.filter((item) => (findLine(items, item)?.quantity ?? 0) === item.quantity);
    return this.addToCart(arrived.map((item) => findLine(before, item) ?? { ...item, quantity: 0 }));
  }

  /**
   * Removes the changes from the current cart. Changes for the regular cart are applied to it later. `othersOrder` is a
   * placed order to which another device was adding products: its changes go into the regular cart, too.
   */
  async removeFromCart(
    changes: readonly PendingLine[],
    target: 'regularCart' | 'order' | 'othersOrder',
    own?: CartSnapshot,
  ) {
    const { cartStoreService: cart, errorModalService, get, userApi } = this.services;
    const misdirected = changes.map(({ item }) => item);
    const addLater = () => this.setAside.add(changes.map(makeRelative).map(markUnapplied), own?.at);
    const { order } = cart.fields ?? {};
    if (order) {
      const { isTemporaryModify: statePrefix } = (await userApi.user.get()).context ?? {};
      await this.revertLines(
        misdirected,
        hasOrderedLines(statePrefix) ? getOrderedLines(await get(Orders).fetch(order.id, true)) : [],
      );
      if (target === 'othersOrder') addLater();
      return void errorModalService.showMessage(target === 'order' ? texts.orderChangeEnded : texts.comesLater);
    }
    const ordered = own ? await fetchOrderedItems(this.services, own, isNotCancelled) : [];
    const isOrdered = (item: CartItem) => Boolean(findLine(ordered, item));
    if (target !== 'regularCart') {
      await this.revertLines(
        misdirected,
        own?.items.filter((item) => !isOrdered(item)),
      );
      return target === 'order' ? void errorModalService.showMessage(texts.orderChangeEnded) : addLater();
    }
    if (ordered.some((line) => findLine(own?.items, line))) void errorModalService.showMessage(texts.cartOrdered);
    // The next cart gets only the quantity beyond what was ordered.
    const reordered = misdirected.filter(isOrdered);
    if (reordered.length) await this.addToCart(reordered.map((item) => subtractLine(item, findLine(own?.items, item))));
  }

  /** Shows a message if another device has ordered the cart. Otherwise the shopper might order the same items again. */
  async showIfOrdered({ at, items }: CartSnapshot) {
    const { errorModalService, modals } = this.services;
    if (!items.length) return;
    const ordered = await fetchOrderedItems(this.services, { at }, isNotCancelled).catch(() => []);
    const isMessageShown = modals.dialogs.some(({ Content }) => Content === ErrorModal);
    if (!isMessageShown && ordered.some((line) => findLine(items, line)))
      void errorModalService.showMessage(texts.cartOrdered);
  }

  /** Applies the changes set aside for the regular cart. Runs after the restore, because they are newer. */
  async applySetAsideChanges() {
    const { services, setAside } = this;
    const { cartService, cartStoreService: cart, get } = services;
    if (cart.fields?.order || get(RegularCart).state === 'backedUp' || !setAside.lines.length) return;
    const { at } = setAside;
    const ordered = at ? await fetchOrderedItems(services, { at }) : [];
    cart.applyChanges(setAside.take().map((line) => subtractOrdered(line, findLine(ordered, line.item))));
    await cartService.sync({ quiet: true });
  }
}
