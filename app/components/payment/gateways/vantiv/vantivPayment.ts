import { observable } from 'mobx';
import { CardPayment } from '../cardPayment';

/** Cards that the company takes on a page of its own. */
export class VantivPayment extends CardPayment {
  /** Those added in this visit, by their `ext_id`, and whether the shopper wants to keep them. */
  readonly newCards = observable.map<string, boolean>();

  /** What he doesn't want to keep goes when it has paid. */
  checkoutComplete() {
    const { storedCards } = this.services;
    for (const { ext_id = '', id } of storedCards.cards)
      if (id && this.newCards.get(ext_id) === false) storedCards.update(id, { status: false }).catch(() => {});
    this.newCards.clear();
  }
}
