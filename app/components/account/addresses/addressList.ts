import { makeAutoObservable } from 'mobx';
import { type Id, sameId } from '../../../shared/records/common';
import type { PriceAlert } from '../../../shared/records/priceAlert';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import * as api from './addressesApi';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** The shopper watches the price of the product, or no longer does. */
    priceAlertChange: [change: { productId: Id; priceAlert: PriceAlert | null }];
  }
}

/** The shopper's address book: the one place where it is kept. */
export class AddressList {
  addressItems: readonly UserAddress[] = [];
  /** Those that the shopper has with the maker. */
  tlAddressItems: readonly UserAddress[] = [];
  private latest: Promise<readonly UserAddress[]> | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  fetchAddresses() {
    this.latest = api.fetchAll(this.services).then(({ items }) => this.take(items));
    return this.latest;
  }

  /** The addresses, once they are there. */
  async getAddresses() {
    return this.latest ?? this.addressItems;
  }

  /** New addresses stand in front. */
  async saveAddress(address: UserAddress) {
    const { id } = address;
    const saved = await (id ? api.update(this.services, id, address) : api.create(this.services, address));
    const isKnown = this.addressItems.some((one) => sameId(one.id, saved.id));
    const others = this.addressItems.filter((one) => isKnown || !sameId(one.id, id));
    this.take(isKnown ? others.map((one) => (sameId(one.id, saved.id) ? saved : one)) : [saved, ...others]);
    return saved;
  }

  async deleteAddress(id: Id) {
    await api.remove(this.services, id);
    this.take(this.addressItems.filter((address) => !sameId(address.id, id)));
  }

  async batchImportTrelliscoAddresses(addresses: readonly UserAddress[]) {
    const { items } = await api.createAll(this.services, addresses);
    return this.take([...this.addressItems, ...items]);
  }

  async fetchTrelliscoAddresses() {
    const { items } = await api.fetchOfMaker(this.services).catch(() => ({ items: [] }));
    this.tlAddressItems = items;
    return items;
  }

  getDefault(): UserAddress | undefined {
    return this.addressItems[0];
  }

  getAddressFromId(id: Id | null | undefined): UserAddress | undefined {
    return this.addressItems.find((address) => sameId(address.id, id));
  }

  getAddressRegionString(address?: UserAddress | null): string | null {
    return address ? [address.city, address.province].filter(Boolean).join(', ') : null;
  }

  private take(addresses: readonly UserAddress[]) {
    this.addressItems = addresses;
    return addresses;
  }
}
