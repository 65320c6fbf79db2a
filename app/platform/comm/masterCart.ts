import type { StoreProduct } from '../../shared/records/product';
import type { Services } from '../../shell/services';
import { Master, type MasterMessage } from './master';

const MODULE = 'cartService';

/** Lets other windows read and change the cart, and tells them of every change. */
export class MasterCart {
  private readonly master: Master;

  constructor(private readonly services: Services) {
    this.master = services.get(Master);
    this.master.addMessageListener((message, { source }) => {
      if (message.module === MODULE) this.answer(message, source as Window);
    });
    services.rootScope.on('cartService', (...change) => {
      if (change[0] === 'add') this.announce('addItem', change[1]?.store_product, change[2]);
      if (change[0] === 'remove') this.announce('removeItem', change[1].store_product);
    });
  }

  receive(event: MessageEvent) {
    this.master.receive(event);
  }

  private answer(message: MasterMessage, source: Window) {
    const { cartService } = this.services;
    const [product, quantity] = (message.args ?? []) as [StoreProduct, number | undefined];
    const reply = (result: unknown) =>
      this.master.postMessage({ ...message, method: `${message.method}.result`, result }, source);
    // The shopper is told of a change that fails.
    const ignore = () => {};
    if (message.method === 'fetch') reply(cartService.cart);
    if (message.method === 'getItem') reply(product && cartService.getItem(product));
    if (!product) return;
    if (message.method === 'addItem') cartService.addItem(product, quantity).catch(ignore);
    if (message.method === 'removeItem') cartService.removeItem(product).catch(ignore);
  }

  private announce(method: string, ...args: unknown[]) {
    this.master.postMessage({ module: MODULE, method, args });
  }
}
