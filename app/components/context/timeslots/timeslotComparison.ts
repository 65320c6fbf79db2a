import { apiDate } from '../../../shared/filters/dates';
import type { TimeslotEntry } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { compareForCurrentCart } from '../compare/compareForCurrentCart';
import { getLeadTime } from './leadTime';

/** Checks how a timeslot affects the cart, and remembers which one the shopper has accepted. */
export class TimeslotComparison {
  /** Key of the last accepted timeslot and the made-to-order products in the cart. */
  private acceptedKey = '';

  constructor(private readonly services: Services) {}

  /** Resolves to `undefined` if the shopper declines the timeslot. */
  async compare(entry: TimeslotEntry) {
    const { fulfillment_date, timeslot } = entry;
    const subject = this.getKey(entry);
    const comparison = await compareForCurrentCart(this.services, 'timeslot', {
      timeslot,
      fulfillment_date: `${apiDate(fulfillment_date, 'YYYY-MM-DD')} ${timeslot.from_time}`,
    });
    if (comparison) this.acceptedKey = subject;
    return comparison;
  }

  /** True if the timeslot was accepted with the current made-to-order products, or if there are none. */
  isAccepted(entry: TimeslotEntry) {
    return !this.madeToOrderProducts.length || this.acceptedKey === this.getKey(entry);
  }

  private get madeToOrderProducts() {
    const products = this.services.cartService.getAllStoreProductsInCart().map(({ store_product }) => store_product);
    return products.filter((product) => product && getLeadTime(product));
  }

  private getKey({ fulfillment_date, timeslot }: TimeslotEntry) {
    return [
      apiDate(fulfillment_date, 'YYYY-MM-DD'),
      timeslot.id,
      ...this.madeToOrderProducts.map((product) => product?.id).sort(),
    ].join();
  }
}
