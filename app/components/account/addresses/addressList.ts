import { makeAutoObservable } from 'mobx';
import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import { recoverLostResponse } from '../../../platform/http/lostResponses';
import { phoneNumber } from '../../../platform/session/authSelectors';
import { type Id, sameId } from '../../../shared/records/common';
import type { User, UserAddress } from '../../../shared/records/user';
import { deepEqual } from '../../../shared/util/functions';
import type { Services } from '../../../shell/services';
import { areAddressesSame, isAddressComplete } from '../../context/addressRules/addressRules';
import { AddressValidationService } from '../../context/addressRules/addressValidationService';
import * as api from './addressesApi';

/** Where the time of an address's validation is kept, before its id. */
const VALIDATION_KEY = 'validated-address-id-';
/** Milliseconds after which an address is looked over again. */
const VALIDATION_LIFETIME = 1_800_000;

/** The shopper's address book: the one place where it is kept. */
export class AddressList {
  addressItems: readonly UserAddress[] = [];
  /** Those that the shopper has with the maker. */
  tlAddressItems: readonly UserAddress[] = [];
  /** What was asked for last; an earlier answer that comes later counts no more. */
  private latest: Promise<readonly UserAddress[]> | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'latest'>(this, { latest: false }, { deep: false });
  }

  /** The book follows the shopper: the server may add the address of a new profile or context to it. */
  start() {
    const { auth, rootScope } = this.services;
    let profile: Partial<User> = {};
    let place: UserAddress | undefined;
    rootScope.on('auth', (...[event]) => {
      const { context: _, store: __, ...newProfile }: Partial<User> = auth.user ?? {};
      const newPlace = auth.getAddressFromContext();
      const isOutdated =
        event === 'userLoggedIn' ||
        (event === 'userUpdated' && !deepEqual(profile, newProfile)) ||
        (event === 'contextUpdated' && !deepEqual(place, newPlace));
      if (!isOutdated) return;
      // Nobody sees where somebody else lives, nor orders there.
      if (!sameId(newProfile.id, profile.id)) {
        this.setAddresses([]);
        this.tlAddressItems = [];
      }
      profile = newProfile;
      place = newPlace;
      this.fetchAddresses().catch(() => {});
    });
  }

  get hasAddressItems() {
    return this.addressItems.length > 0;
  }

  get hasTlAddressItems() {
    return this.tlAddressItems.length > 0;
  }

  /** Guests have none. */
  fetchAddresses(): Promise<readonly UserAddress[]> {
    if (!this.services.authModule.selectors.isRegisteredUser()) return Promise.resolve(this.setAddresses([]));
    void this.fetchTrelliscoAddresses();
    const fetching: Promise<readonly UserAddress[]> = this.load().then(
      (addresses) => (this.latest === fetching ? this.setAddresses(addresses) : this.getAddresses()),
      (failure) => {
        if (this.latest === fetching) this.latest = undefined;
        throw failure;
      },
    );
    this.latest = fetching;
    return fetching;
  }

  /** The addresses, once they are there. */
  async getAddresses() {
    return this.latest ?? this.fetchAddresses();
  }

  /** New addresses stand in front. */
  async saveAddress(address: UserAddress) {
    const { id } = address;
    const saved = await (id ? this.update(id, address) : this.create(address));
    // The others may still be on their way.
    if (!this.hasAddressItems) await this.latest?.catch(() => {});
    const isKnown = this.addressItems.some((one) => sameId(one.id, saved.id));
    // The server may have found that it is another one of them.
    const others = this.addressItems.filter((one) => sameId(saved.id, id) || !sameId(one.id, id));
    this.setAddresses(
      isKnown ? others.map((one) => (sameId(one.id, saved.id) ? { ...one, ...saved } : one)) : [saved, ...others],
    );
    return saved;
  }

  async deleteAddress(id: Id) {
    await api.remove(this.services, id);
    this.setAddresses(this.addressItems.filter((address) => !sameId(address.id, id)));
  }

  async batchImportTrelliscoAddresses(addresses: readonly UserAddress[]) {
    const reply = await api.createAll(this.services, addresses);
    this.setAddresses([...this.addressItems, ...(reply.items ?? [])]);
    return reply;
  }

  async fetchTrelliscoAddresses(): Promise<readonly UserAddress[]> {
    if (!this.services.config.tlImportAddresses) return [];
    try {
      const { items } = await api.fetchTrelliscoAddresses(this.services);
      this.tlAddressItems = items;
      return items;
    } catch {
      return [];
    }
  }

  /** The address in the form that the shopper settles on; rejects when he goes back to edit it. */
  validateAddress(address: UserAddress) {
    return this.services.get(AddressValidationService).settleAddress(address);
  }

  async validateAddressAndSaveIfChanged(address: UserAddress) {
    const settled = await this.validateAddress(address);
    return areAddressesSame(settled, address) ? settled : this.saveAddress(settled);
  }

  markAddressValidated(id: Id) {
    this.services.legacyStorage.setItem(VALIDATION_KEY + id, Date.now());
  }

  unMarkAddressValidated(id: Id) {
    this.services.legacyStorage.removeItem(VALIDATION_KEY + id);
  }

  checkAddressValidated(id: Id) {
    const time = this.services.legacyStorage.getItem<number>(VALIDATION_KEY + id);
    return time !== null && Date.now() - time < VALIDATION_LIFETIME;
  }

  /** Whether orders can be brought there. */
  isDeliveryAddressComplete(address: UserAddress) {
    const isPhoneAsked = this.services.config.collectPhoneNumbersDuringRegistration;
    return isAddressComplete(address, isPhoneAsked ? [] : ['phone_number']);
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

  /** One that was deleted elsewhere is a new one by now. */
  private async update(id: Id, address: UserAddress) {
    try {
      return await api.update(this.services, id, address);
    } catch (reason) {
      if (readApiError(reason).status !== API_ERROR_CODES.NOT_FOUND) throw reason;
      return this.create(address);
    }
  }

  private create(address: UserAddress) {
    const before = this.addressItems;
    const plain = (one: UserAddress) => ({ ...one, address2: one.address2 || '' });
    const isAdded = (one: UserAddress) =>
      areAddressesSame(plain(one), plain(address)) && !before.some(({ id }) => sameId(id, one.id));
    return recoverLostResponse(api.create(this.services, address), async () =>
      (await this.fetchAddresses()).find(isAdded),
    );
  }

  /** An address without a telephone number has the shopper's own. */
  private async load(): Promise<readonly UserAddress[]> {
    const { items } = await api.fetchAll(this.services);
    if (items.every((address) => address.phone_number)) return items;
    const number = phoneNumber(await this.services.userApi.user.getProfile());
    return items.map((address) => ({ ...address, phone_number: address.phone_number || number }));
  }

  private setAddresses(addresses: readonly UserAddress[]) {
    this.latest = Promise.resolve(addresses);
    this.addressItems = addresses;
    return addresses;
  }
}
