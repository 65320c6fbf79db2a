import { getContextKey } from '../../../platform/session/contextCache';
import { isOtherShopper } from '../../../platform/session/userSelectors';
import { type Id, sameId } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { User } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import type { OptionChoices } from './optionChoices';

/** Keeps the chosen options of an open product, which remounts after a change of store or shopping mode. */
export class SavedChoices {
  private saved?: { choices: OptionChoices; product: Id; shopper?: User; contextKey: string | null | undefined };

  constructor(private readonly services: Services) {}

  /** Returns `undefined` unless the same shopper had the product open in another context. */
  restore(product: StoreProduct) {
    const { saved, services } = this;
    const { user } = services.auth;
    // A guest gets a new user record with each session.
    const isSame = user && sameId(saved?.product, product.id) && !isOtherShopper(saved?.shopper, user);
    return isSame && saved?.contextKey !== getContextKey(services) ? saved?.choices : undefined;
  }

  /** Returns a cleanup function for the unmount. It discards the choices unless the context has changed. */
  save({ id }: StoreProduct, choices: OptionChoices) {
    const { services } = this;
    const contextKey = getContextKey(services);
    this.saved = { choices, product: id, shopper: services.auth.user, contextKey };
    return () => {
      if (getContextKey(services) === contextKey) this.saved = undefined;
    };
  }
}
