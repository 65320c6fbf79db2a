import { type Id, sameId } from '../../shared/records/common';
import type { UserAddress } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { type Registration, registrationBody } from './registration';

/** The requests of the session's state that only a sign-up and the pages of the account make. */
export class AccountRequests {
  constructor(private readonly services: Services) {}

  register(registration: Registration) {
    return this.request(
      'REGISTER',
      () => this.state.api.auth.register(registrationBody(registration)),
      (user) => this.state.updateUserLocal(user),
    );
  }

  getUserAddresses() {
    return this.request(
      'GET_USER_ADDRESSES',
      () => this.services.userApi.userAddresses.getAll(),
      ({ items }) => {
        this.state.addresses = items;
      },
    );
  }

  createUserAddress(address: UserAddress) {
    return this.request(
      'CREATE_USER_ADDRESS',
      () => this.services.userApi.userAddresses.create(address),
      (created) => this.keepAddresses([created]),
    );
  }

  createUserAddresses(addresses?: readonly UserAddress[]) {
    return this.request(
      'CREATE_USER_ADDRESSES',
      () => this.services.userApi.userAddresses.createUserAddresses(addresses),
      ({ items }) => this.keepAddresses(items),
    );
  }

  updateUserAddress(id: Id, address: UserAddress) {
    return this.request(
      'UPDATE_USER_ADDRESS',
      () => this.services.userApi.userAddresses.update(id, address),
      (updated) => this.keepAddresses([updated]),
    );
  }

  deleteUserAddress(id: Id) {
    return this.request(
      'DELETE_USER_ADDRESS',
      () => this.services.userApi.userAddresses.remove(id),
      () => {
        this.state.addresses = this.state.addresses.filter((address) => !sameId(address.id, id));
      },
    );
  }

  getUserTrelliscoAddresses() {
    return this.request(
      'GET_USER_TRELLISCO_ADDRESSES',
      () => this.services.userApi.userAddresses.getUserTrelliscoAddresses(),
      ({ items }) => {
        this.state.trelliscoAddresses = items;
      },
    );
  }

  getUserPayments() {
    return this.request(
      'GET_USER_PAYMENTS',
      () => this.services.userApi.userPayments.getUserPayments(),
      ({ auth_capture }) => {
        this.state.payments = auth_capture?.payment_instruments ?? [];
      },
    );
  }

  createUserPayment(body: { ext_id: string; service_type?: string }) {
    return this.request(
      'CREATE_USER_PAYMENT',
      () => this.services.userApi.userPayments.createUserPayment(body),
      (created) => {
        this.state.payments = [...this.state.payments, created];
      },
    );
  }

  deleteUserPayment(id: Id) {
    return this.request(
      'DELETE_USER_PAYMENT',
      () => this.services.userApi.userPayments.deleteUserPayment(id),
      () => {
        this.state.payments = this.state.payments.filter((payment) => !sameId(payment.id, id));
      },
    );
  }

  private get state() {
    return this.services.authModule;
  }

  private request<Reply>(type: string, call: () => Promise<Reply>, keep: (reply: Reply) => void) {
    return this.services.loadingModule.request(type, async () => {
      const reply = await call();
      keep(reply);
      return reply;
    });
  }

  /** Each in the place of the one that it changes, new ones behind. */
  private keepAddresses(changed: readonly UserAddress[]) {
    const replaced = this.state.addresses.map((address) => changed.find(({ id }) => sameId(id, address.id)) ?? address);
    this.state.addresses = [...replaced, ...changed.filter((address) => !replaced.includes(address))];
  }
}
