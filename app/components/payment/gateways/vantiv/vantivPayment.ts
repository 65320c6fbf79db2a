import { observable, observe } from 'mobx';
import { retryUntilResponse } from '../../../../platform/http/lostResponses';
import { setSessionItem, withSessionStorage } from '../../../../platform/storage/legacyStorage';
import type { Services } from '../../../../shell/services';
import { CardPayment } from '../cardPayment';

const STORAGE_KEY = 'kovra-new-cards';

/** Cards added on the provider's page. */
export class VantivPayment extends CardPayment {
  /** Cards added since the last order, by `ext_id`: whether the shopper wants to store them. */
  readonly newCards = observable.map<string, boolean>(
    withSessionStorage((tab) => JSON.parse(tab.getItem(STORAGE_KEY) ?? '[]')),
  );

  constructor(services: Services) {
    super(services);
    // The server stores new cards until told otherwise, so the choice has to survive a reload.
    observe(this.newCards, () => setSessionItem(STORAGE_KEY, [...this.newCards]));
    services.rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggingOut') this.newCards.clear();
    });
  }

  /** Deactivates cards that the shopper doesn't want to store. */
  checkoutComplete() {
    const { storedCards } = this.services;
    for (const { ext_id = '', id } of storedCards.cards)
      if (id && this.newCards.get(ext_id) === false)
        retryUntilResponse(() => storedCards.update(id, { status: false })).catch(() => {});
    this.newCards.clear();
  }
}
