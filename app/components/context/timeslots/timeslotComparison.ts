import type { TimeslotEntry } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { compareForCurrentCart } from '../compare/compareForCurrentCart';

/** Asks the shopper whether he takes a time in spite of what it does to his cart. */
export class TimeslotComparison {
  /** The timeslot that he has accepted last, with the made-to-order products that were in his cart. */
  private acceptedKey = '';

  constructor(private readonly services: Services) {}

  /** Answers as the comparison of a cart does. */
  async compare(entry: TimeslotEntry) {
    const { fulfillment_date, timeslot } = entry;
    const subject = this.getKey(entry);
    const comparison = await compareForCurrentCart(this.services, 'timeslot', {
      timeslot,
      fulfillment_date: `${getDay(fulfillment_date)} ${timeslot.from_time}`,
    });
    if (comparison) this.acceptedKey = subject;
    return comparison;
  }

  /** Whether no made-to-order product has come into the cart since he accepted the timeslot. */
  isAccepted(entry: TimeslotEntry) {
    return !this.madeToOrderProducts.length || this.acceptedKey === this.getKey(entry);
  }

  private get madeToOrderProducts() {
    const products = this.services.cartService.getAllStoreProductsInCart().map(({ store_product }) => store_product);
    return products.filter((product) => product?.lead_time || product?.product_config?.lead_time);
  }

  private getKey({ fulfillment_date, timeslot }: TimeslotEntry) {
    return [getDay(fulfillment_date), timeslot.id, ...this.madeToOrderProducts.map((product) => product?.id).sort()].join();
  }
}

/** The date of a reservation has a time, that of a timeslot has none. */
const getDay = (date: string) => date.split('T')[0];
