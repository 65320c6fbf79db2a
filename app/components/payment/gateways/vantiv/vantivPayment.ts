import { observable, observe } from 'mobx';
import { setSessionItem, withSessionStorage } from '../../../../platform/storage/legacyStorage';
import type { Services } from '../../../../shell/services';
import { CardPayment } from '../cardPayment';

const STORAGE_KEY = 'kovra-new-cards';

/** Cards that the company takes on a page of its own. */
export class VantivPayment extends CardPayment {
  /** Those added since the last order, by their `ext_id`, and whether the shopper wants to keep them. */
  readonly newCards = observable.map<string, boolean>(
    withSessionStorage((tab) => JSON.parse(tab.getItem(STORAGE_KEY) ?? '[]')),
  );

  constructor(services: Services) {
    super(services);
    // The server keeps each until it hears otherwise: a page that is loaded anew has to know.
    observe(this.newCards, () => setSessionItem(STORAGE_KEY, [...this.newCards]));
    services.rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggingOut') this.newCards.clear();
    });
  }

  /** What he doesn't want to keep goes when it has paid. */
  checkoutComplete() {
    const { storedCards } = this.services;
    for (const { ext_id = '', id } of storedCards.cards)
      if (id && this.newCards.get(ext_id) === false) storedCards.update(id, { status: false }).catch(() => {});
    this.newCards.clear();
  }
}
