/*
 * Connects the cart to other windows through `Master`. Of the requests for `cartService`, `fetch`
 * and `getItem` are answered to the sender alone. `addItem` and `removeItem` get no reply: their
 * effect comes back as a broadcast to the registered windows, which follows the adds and removes
 * that the root scope announces, whoever caused them.
 */
import type { StoreProduct } from '../../shared/records/product';
import type { Services } from '../../shell/services';
import { Master, type MasterMessage } from './master';

const MODULE = 'cartService';

/** Lets other windows of the same origin read and change the cart, and notifies them of changes. */
export class MasterCart {
  private readonly master: Master;

  constructor(private readonly services: Services) {
    this.master = services.get(Master);
    this.master.addMessageListener((message, { source }) => {
      if (message.module === MODULE) this.handleMessage(message, source as Window);
    });
    services.rootScope.on('cartService', (...change) => {
      if (change[0] === 'add') this.broadcast('addItem', change[1]?.store_product, change[2]);
      if (change[0] === 'remove') this.broadcast('removeItem', change[1].store_product);
    });
  }

  receive(event: MessageEvent) {
    this.master.receive(event);
  }

  private handleMessage(message: MasterMessage, source: Window) {
    const { cartService } = this.services;
    const [product, quantity] = (message.args ?? []) as [StoreProduct, number | undefined];
    // Copies the request, so that the sender can match the reply by fields of its own: `getItem`
    // with `id: 7` comes back as `getItem.result` with `id: 7`.
    const reply = (result: unknown) =>
      this.master.postMessage({ ...message, method: `${message.method}.result`, result }, source);
    // `cartService` shows the error.
    const ignore = () => {};
    if (message.method === 'fetch') reply(cartService.cart);
    if (message.method === 'getItem') reply(product && cartService.getItem(product));
    // `fetch` works without a product; the changes below need one.
    if (!product) return;
    if (message.method === 'addItem') cartService.addItem(product, quantity).catch(ignore);
    if (message.method === 'removeItem') cartService.removeItem(product).catch(ignore);
  }

  private broadcast(method: string, ...args: unknown[]) {
    this.master.postMessage({ module: MODULE, method, args });
  }
}
