import { dequal } from 'dequal';
import { makeAutoObservable } from 'mobx';
import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import { recoverLostResponse } from '../../../platform/http/lostResponses';
import { phoneNumber } from '../../../platform/session/userSelectors';
import { type Id, sameId } from '../../../shared/records/common';
import type { User, UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { areAddressesSame, CONTACT_FIELDS, isAddressComplete } from '../../context/addressRules/addressRules';
import { settleAddress } from '../../context/addressRules/settleAddress';
import * as api from './addressesApi';

/** Storage key prefix for the validation time of an address. */
const VALIDATION_KEY = 'validated-address-id-';
/** Milliseconds. After that an address has to be validated again. */
const VALIDATION_LIFETIME = 1_800_000;

/** The shopper's saved addresses. Other code reads and changes them only through this service. */
export class AddressList {
  addressItems: readonly UserAddress[] = [];
  /** The latest request. Responses to earlier ones are ignored. */
  private latest: Promise<readonly UserAddress[]> | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'latest'>(this, { latest: false }, { deep: false });
  }

  /**
   * Re-fetches the addresses after a login and after profile or context changes, to which the server may add an
   * address.
   */
  start() {
    const { auth, rootScope } = this.services;
    let profile: Partial<User> = {};
    let contextAddress: UserAddress | undefined;
    rootScope.on('auth', (...[event]) => {
      const { context: _, store: __, ...newProfile }: Partial<User> = auth.user ?? {};
      const newContextAddress = auth.getAddressFromContext();
      const isOutdated =
        event === 'userLoggedIn' ||
        (event === 'userUpdated' && !dequal(profile, newProfile)) ||
        (event === 'contextUpdated' && !dequal(contextAddress, newContextAddress));
      if (!isOutdated) return;
      // Removes the addresses of the previous user at once.
      if (!sameId(newProfile.id, profile.id)) this.setAddresses([]);
      profile = newProfile;
      contextAddress = newContextAddress;
      this.fetchAddresses().catch(() => {});
    });
  }

  get hasAddressItems() {
    return this.addressItems.length > 0;
  }

  /** Resolves to an empty list for guests. */
  fetchAddresses(): Promise<readonly UserAddress[]> {
    if (!this.services.auth.isRegisteredUser()) return Promise.resolve(this.setAddresses([]));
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

  /** Returns the loaded addresses, or fetches them first. */
  async getAddresses() {
    return this.latest ?? this.fetchAddresses();
  }

  /** Puts new addresses first. */
  async saveAddress(newOrChanged: UserAddress) {
    const address = newOrChanged.id ? newOrChanged : (this.findDuplicate(newOrChanged) ?? newOrChanged);
    const { id } = address;
    // A duplicate is sent, too: another device may have deleted it.
    const saved = await (id ? this.update(id, address) : this.create(address));
    // The first request may still be pending.
    if (!this.hasAddressItems) await this.latest?.catch(() => {});
    const isListed = this.addressItems.some((one) => sameId(one.id, saved.id));
    // The server may return the id of another saved address, if both are the same now.
    const others = this.addressItems.filter((one) => sameId(saved.id, id) || !sameId(one.id, id));
    this.setAddresses(
      isListed ? others.map((one) => (sameId(one.id, saved.id) ? { ...one, ...saved } : one)) : [saved, ...others],
    );
    return saved;
  }

  async deleteAddress(id: Id) {
    await api.remove(this.services, id);
    this.setAddresses(this.addressItems.filter((address) => !sameId(address.id, id)));
  }

  /** Resolves to the address that the shopper has confirmed. Rejects if the shopper returns to the form. */
  validateAddress(address: UserAddress) {
    return settleAddress(this.services, address);
  }

  async validateAddressAndSaveIfChanged(address: UserAddress) {
    const validated = await this.validateAddress(address);
    return areAddressesSame(validated, address) ? validated : this.saveAddress(validated);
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

  /** True if all fields that a delivery requires are filled in. */
  isDeliveryAddressComplete(address: UserAddress) {
    const isPhoneRequired = this.services.config.collectPhoneNumbersDuringRegistration;
    return isAddressComplete(address, isPhoneRequired ? [] : ['phone_number']);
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

  /** The form for a new address starts with the address of the profile, which may already be saved. */
  private findDuplicate(address: UserAddress) {
    const fields = [...CONTACT_FIELDS, 'instructions'] as const;
    return this.addressItems.find(
      (one) =>
        areAddressesSame(one, address) && fields.every((field) => !address[field] || address[field] === one[field]),
    );
  }

  /** If the address was deleted on another device, it is created again. */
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
    const normalize = (one: UserAddress) => ({ ...one, address2: one.address2 || '' });
    const isAdded = (one: UserAddress) =>
      areAddressesSame(normalize(one), normalize(address)) && !before.some(({ id }) => sameId(id, one.id));
    return recoverLostResponse(api.create(this.services, address), async () =>
      (await this.fetchAddresses()).find(isAdded),
    );
  }

  /** Fills in the phone number of the profile if an address has none. */
  private async load(): Promise<readonly UserAddress[]> {
    const { items } = await api.fetchAll(this.services);
    if (items.every((address) => address.phone_number)) return items;
    const number = phoneNumber(await this.services.userApi.user.getProfile(true).catch(() => ({})));
    return items.map((address) => ({ ...address, phone_number: address.phone_number || number }));
  }

  private setAddresses(addresses: readonly UserAddress[]) {
    this.latest = Promise.resolve(addresses);
    this.addressItems = addresses;
    return addresses;
  }
}
