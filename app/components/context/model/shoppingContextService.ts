import { makeAutoObservable } from 'mobx';
import type { ShoppingMode } from '../../../shared/records/user';

declare module '../../../shell/services' {
  interface Services {
    shoppingContextService: ShoppingContextService;
  }
}

/** The way of shopping that the shopper is choosing, ahead of what his record says. */
export class ShoppingContextService {
  selectedFulfillmentType: ShoppingMode | string | undefined = undefined;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  setSelectedFulfillmentType(type?: ShoppingMode | string) {
    this.selectedFulfillmentType = type;
  }
}
