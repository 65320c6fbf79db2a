import { placeOf } from '../../../platform/session/place';
import { type Id, sameId } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import type { OptionChoices } from './optionChoices';

/** Another store or way of shopping draws an open product anew: its options go on as they were chosen. */
export class BegunChoices {
  private begun?: { choices: OptionChoices; product: Id; shopper?: Id; place: string | null | undefined };

  constructor(private readonly services: Services) {}

  of(product: StoreProduct) {
    const { begun, services } = this;
    const isSame = sameId(begun?.product, product.id) && sameId(begun?.shopper, services.auth.user?.id);
    return isSame && begun?.place !== placeOf(services) ? begun?.choices : undefined;
  }

  /** Returns what ends it: whoever leaves the product without changing the place is done with it. */
  hold({ id }: StoreProduct, choices: OptionChoices) {
    const { services } = this;
    const place = placeOf(services);
    this.begun = { choices, product: id, shopper: services.auth.user?.id, place };
    return () => {
      if (placeOf(services) === place) this.begun = undefined;
    };
  }
}
