import { isOtherShopper } from '../../../platform/session/authSelectors';
import { getContextKey } from '../../../platform/session/contextCache';
import { type Id, sameId } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { User } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import type { OptionChoices } from './optionChoices';

/** Another store or way of shopping draws an open product anew: its options go on as they were chosen. */
export class BegunChoices {
  private begun?: { choices: OptionChoices; product: Id; shopper?: User; place: string | null | undefined };

  constructor(private readonly services: Services) {}

  of(product: StoreProduct) {
    const { begun, services } = this;
    const { user } = services.auth;
    // A guest's next session makes him a new user.
    const isSame = user && sameId(begun?.product, product.id) && !isOtherShopper(begun?.shopper, user);
    return isSame && begun?.place !== getContextKey(services) ? begun?.choices : undefined;
  }

  /** Returns what ends it: whoever leaves the product without changing the place is done with it. */
  hold({ id }: StoreProduct, choices: OptionChoices) {
    const { services } = this;
    const place = getContextKey(services);
    this.begun = { choices, product: id, shopper: services.auth.user, place };
    return () => {
      if (getContextKey(services) === place) this.begun = undefined;
    };
  }
}
