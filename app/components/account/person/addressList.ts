/*
 * Holds the shopper's addresses in memory and answers lookups on them. It also adds `addressList`
 * to the `Services` type and the price alert event to the broadcasts, so that other code can use
 * both with types.
 */
import { makeAutoObservable } from 'mobx';
import type { Id } from '../../../shared/records/common';
import type { PriceAlert } from '../../../shared/records/product';
import type { UserAddress } from '../../../shared/records/user';

declare module '../../../shell/services' {
  interface Services {
    addressList: AddressList;
  }
}

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** The shopper watches the price of the product, or no longer does. */
    priceAlertChange: [change: { productId: Id; priceAlert: PriceAlert | null }];
  }
}

/** The shopper's address book. */
export class AddressList {
  addressItems: UserAddress[] = [];

  constructor() {
    // With `deep: false` only a new array in `addressItems` notifies observers; changing the array
    // or an address in place doesn't.
    makeAutoObservable(this, {}, { deep: false });
  }

  async fetchAddresses(): Promise<UserAddress[]> {
    return this.addressItems;
  }
  /** The addresses, once they are there. */
  async getAddresses(): Promise<UserAddress[]> {
    return this.addressItems;
  }
  getDefault(): UserAddress | undefined {
    // The first address counts as the default, so the order of the array matters.
    return this.addressItems[0];
  }
  getAddressFromId(id: Id | null | undefined): UserAddress | undefined {
    return this.addressItems.find((address) => address.id === id);
  }
  getAddressRegionString(address?: UserAddress | null): string | null {
    // Missing parts are left out with their comma: a city without a province gives just the city.
    return address ? [address.city, address.province].filter(Boolean).join(', ') : null;
  }
}
