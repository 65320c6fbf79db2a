import { isOtherShopper } from '../../../platform/session/userSelectors';
import type { Id } from '../../../shared/records/common';
import type { User } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import type { OptionChoices } from './optionChoices';

/** Keeps the chosen options of each product until it is added to the cart, also while the product is closed. */
export class SavedChoices {
  private readonly saved = new Map<string, { choices: OptionChoices; shopper?: User }>();

  constructor(private readonly services: Services) {
    services.rootScope.on('productAdded', ({ id }) => void this.saved.delete(String(id)));
  }

  /** Returns `undefined` if another shopper has chosen the options. */
  restore(productId: Id) {
    const saved = this.saved.get(String(productId));
    const { user } = this.services.auth;
    // A guest gets a new user record with each session.
    return saved && user && !isOtherShopper(saved.shopper, user) ? saved.choices : undefined;
  }

  save(productId: Id, choices: OptionChoices) {
    this.saved.set(String(productId), { choices, shopper: this.services.auth.user });
  }
}
