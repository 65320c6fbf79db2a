import { makeAutoObservable, observableStruct } from 'mobx';
import type { PaymentInstrument } from '../../shared/records/account';
import { type Id, sameId } from '../../shared/records/common';
import type { User, UserAddress, UserContext } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { authApi, type BotCheck, type UserSessionRequest, userSessionApi } from './authApi';
import { AuthSelectors } from './authSelectors';
import { type Registration, registrationBody } from './registration';

declare module '../../shell/services' {
  interface Services {
    authModule: AuthModule;
  }
}

/** What may be changed of the user: null clears a member. */
export type UserChanges = { [Field in keyof Omit<User, 'id' | 'store'>]?: User[Field] | null } & {
  store_id?: Id | null;
};

/** Who shops, with which context, addresses and cards: the one place where the session's state is kept. */
export class AuthModule {
  readonly name = 'auth';
  sessionId: Id | undefined = undefined;
  user: User | undefined = undefined;
  addresses: readonly UserAddress[] = [];
  trelliscoAddresses: readonly UserAddress[] = [];
  payments: readonly PaymentInstrument[] = [];

  readonly api: { auth: ReturnType<typeof authApi>; userSession: ReturnType<typeof userSessionApi> };
  readonly selectors = new AuthSelectors(this);

  constructor(private readonly services: Services) {
    this.api = { auth: authApi(services), userSession: userSessionApi(services) };
    makeAutoObservable(this, { user: observableStruct, api: false, selectors: false }, { deep: false });
  }

  /** Turns the guest into a registered shopper. */
  register(registration: Registration) {
    return this.request('REGISTER', () => this.api.auth.register(registrationBody(registration)), this.mergeUser);
  }

  login(identifier: string, password: string, socialAccount?: object, recaptcha?: BotCheck) {
    return this.request('LOGIN', () => this.api.auth.login(identifier, password, socialAccount, recaptcha));
  }

  getExternalAuthUrl(query: { identifier_polytype: string }) {
    return this.request('GET_EXTERNAL_AUTH_URL', () => this.api.auth.getExternalAuthUrl(query));
  }

  loginExternal(body: object) {
    return this.request('LOGIN_EXTERNAL', () => this.api.auth.loginExternal(body));
  }

  logout() {
    return this.request('LOGOUT', () => this.api.auth.logout());
  }

  createUserSession(body: UserSessionRequest) {
    return this.request(
      'CREATE_USER_SESSION',
      () => this.api.userSession.create(body),
      ({ id }) => {
        this.sessionId = id;
      },
    );
  }

  createTrialUser(payload: object = {}) {
    return this.request('CREATE_TRIAL_USER', () => this.userApi.user.create(payload), this.setUser);
  }

  getUser() {
    return this.request('GET_USER', () => this.userApi.user.get(), this.setUser);
  }

  updateUser(changes: UserChanges) {
    return this.request('UPDATE_USER', () => this.userApi.user.update(changes), this.setUser);
  }

  getUserProfile() {
    return this.request('GET_USER_PROFILE', () => this.userApi.user.getProfile(), this.mergeUser);
  }

  updateUserProfile(profile: object) {
    return this.request('UPDATE_USER_PROFILE', () => this.userApi.user.updateProfile(profile), this.mergeUser);
  }

  getUserContext() {
    return this.request('GET_USER_CONTEXT', () => this.userApi.user.getContext());
  }

  updateUserContext(context: UserContext) {
    return this.request('UPDATE_USER_CONTEXT', () => this.userApi.user.updateContext(context));
  }

  /** Lays the given members over the user, without a request. */
  updateUserLocal(changes: Partial<User>) {
    this.mergeUser(changes);
  }

  getUserAddresses() {
    return this.request(
      'GET_USER_ADDRESSES',
      () => this.userApi.userAddresses.getAll(),
      ({ items }) => {
        this.addresses = items;
      },
    );
  }

  createUserAddress(address: UserAddress) {
    return this.request(
      'CREATE_USER_ADDRESS',
      () => this.userApi.userAddresses.create(address),
      (created) => this.keepAddresses([created]),
    );
  }

  createUserAddresses(addresses?: readonly UserAddress[]) {
    return this.request(
      'CREATE_USER_ADDRESSES',
      () => this.userApi.userAddresses.createUserAddresses(addresses),
      ({ items }) => this.keepAddresses(items),
    );
  }

  updateUserAddress(id: Id, address: UserAddress) {
    return this.request(
      'UPDATE_USER_ADDRESS',
      () => this.userApi.userAddresses.update(id, address),
      (updated) => this.keepAddresses([updated]),
    );
  }

  deleteUserAddress(id: Id) {
    return this.request(
      'DELETE_USER_ADDRESS',
      () => this.userApi.userAddresses.remove(id),
      () => {
        this.addresses = this.addresses.filter((address) => !sameId(address.id, id));
      },
    );
  }

  getUserTrelliscoAddresses() {
    return this.request(
      'GET_USER_TRELLISCO_ADDRESSES',
      () => this.userApi.userAddresses.getUserTrelliscoAddresses(),
      ({ items }) => {
        this.trelliscoAddresses = items;
      },
    );
  }

  getUserPayments() {
    return this.request(
      'GET_USER_PAYMENTS',
      () => this.userApi.userPayments.getUserPayments(),
      ({ auth_capture }) => {
        this.payments = auth_capture?.payment_instruments ?? [];
      },
    );
  }

  createUserPayment(body: { ext_id: string; service_type?: string }) {
    return this.request(
      'CREATE_USER_PAYMENT',
      () => this.userApi.userPayments.createUserPayment(body),
      (created) => {
        this.payments = [...this.payments, created];
      },
    );
  }

  deleteUserPayment(id: Id) {
    return this.request(
      'DELETE_USER_PAYMENT',
      () => this.userApi.userPayments.deleteUserPayment(id),
      () => {
        this.payments = this.payments.filter((payment) => !sameId(payment.id, id));
      },
    );
  }

  private get userApi() {
    return this.services.userApi;
  }

  private request<Reply>(type: string, call: () => Promise<Reply>, keep?: (reply: Reply) => void) {
    return this.services.loadingModule.request(type, async () => {
      const reply = await call();
      keep?.(reply);
      return reply;
    });
  }

  private readonly setUser = (user: User) => {
    this.user = user;
  };

  private readonly mergeUser = (changes: Partial<User>) => {
    if (this.user) this.user = { ...this.user, ...changes };
  };

  /** Each in the place of the one that it changes, new ones behind. */
  private keepAddresses(changed: readonly UserAddress[]) {
    const replaced = this.addresses.map((address) => changed.find(({ id }) => sameId(id, address.id)) ?? address);
    this.addresses = [...replaced, ...changed.filter((address) => !replaced.includes(address))];
  }
}
