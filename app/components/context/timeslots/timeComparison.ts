import type { TimeslotEntry } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { compareForShown } from '../compare/compareForShown';

/** Asks the shopper whether he takes a time in spite of what it does to his cart. */
export class TimeComparison {
  /** What he has taken last, with the products that were in his cart. */
  private taken = '';

  constructor(private readonly services: Services) {}

  /** Answers as the comparison of a cart does. */
  async compare(entry: TimeslotEntry) {
    const { fulfillment_date, timeslot } = entry;
    const subject = this.subjectOf(entry);
    const comparison = await compareForShown(this.services, 'timeslot', {
      timeslot,
      fulfillment_date: `${dayOf(fulfillment_date)} ${timeslot.from_time}`,
    });
    if (comparison) this.taken = subject;
    return comparison;
  }

  /** He has taken it for the cart as it is. */
  isTaken(entry: TimeslotEntry) {
    return this.taken === this.subjectOf(entry);
  }

  private subjectOf({ fulfillment_date, timeslot }: TimeslotEntry) {
    const products = this.services.cartService
      .getAllStoreProductsInCart()
      .map(({ store_product }) => store_product?.id);
    return [dayOf(fulfillment_date), timeslot.id, ...products.sort()].join();
  }
}

/** The date of a reservation has a time, that of a timeslot has none. */
const dayOf = (date: string) => date.split('T')[0];
