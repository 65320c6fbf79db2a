import { makeAutoObservable, observableStruct } from 'mobx';
import { type Id, sameId } from '../../shared/records/common';
import type { PaymentContext } from '../../shared/records/payment';
import type { User, UserAddress, UserContext } from '../../shared/records/user';
import { deepEqual } from '../../shared/util/functions';
import type { Services } from '../../shell/services';
import { AuthApi, type BotCheck } from './authApi';
import { AuthSelectors } from './authSelectors';
import { Choices } from './choices';
import { type Registration, registrationBody } from './registration';
import { userApi } from './userApi';
import { type UserSessionRequest, userSessionApi } from './userSessionApi';
import { WhatHolds } from './whatHolds';

/** What may be changed of the user: null clears a member. */
export type UserChanges = { [Field in keyof Omit<User, 'id' | 'store'>]?: User[Field] | null } & {
  store_id?: Id | null;
};

const without = (record: object, names: object) =>
  Object.fromEntries(Object.entries(record).filter(([name]) => !(name in names)));

/** Who shops, with which context, addresses and cards: the one place where the session's state is kept. */
export class AuthModule {
  readonly name = 'auth';
  sessionId: Id | undefined = undefined;
  user: User | undefined = undefined;

  readonly api: {
    auth: AuthApi;
    user: ReturnType<typeof userApi>['user'];
    userSession: ReturnType<typeof userSessionApi>;
  };
  readonly whatHolds: WhatHolds;
  /** What the server tells of the user only when it is asked for his profile. */
  private profile: Partial<User> = {};
  readonly selectors = new AuthSelectors(this);

  constructor(private readonly services: Services) {
    this.api = { auth: new AuthApi(services), user: userApi(services).user, userSession: userSessionApi(services) };
    this.whatHolds = new WhatHolds(services);
    makeAutoObservable<this, 'profile'>(
      this,
      { user: observableStruct, api: false, profile: false, selectors: false, whatHolds: false },
      { deep: false },
    );
  }

  /** Kept by `storedCards`, as the address book is by `addressList`. */
  get payments() {
    return this.services.storedCards.cards;
  }

  get addresses() {
    return this.services.addressList.addressItems;
  }

  get trelliscoAddresses() {
    return this.services.addressList.tlAddressItems;
  }

  /** Turns the guest into a registered shopper. */
  register(registration: Registration) {
    return this.request('REGISTER', () => this.api.auth.register(registrationBody(registration)), this.mergeProfile);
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
    return this.request('CREATE_TRIAL_USER', () => this.api.user.create(payload), this.setUser);
  }

  getUser() {
    return this.request('GET_USER', () => this.withNewer(() => this.api.user.get()), this.setUser);
  }

  updateUser(changes: UserChanges) {
    const update = () =>
      this.api.user.update(changes).catch((failure) => this.whatHolds.afterFailure(failure, changes));
    const isChoice = changes.store_id !== undefined || Boolean(changes.context);
    const send = isChoice ? () => this.services.get(Choices).make(update) : update;
    return this.request('UPDATE_USER', () => this.withNewer(send, changes), this.setUser);
  }

  getUserProfile(isQuiet = false) {
    const ask = () => this.withNewer(() => this.api.user.getProfile(isQuiet));
    return this.request('GET_USER_PROFILE', ask, this.mergeProfile);
  }

  updateUserProfile(profile: object) {
    const update = () => this.api.user.updateProfile(profile);
    return this.request('UPDATE_USER_PROFILE', () => this.withNewer(update, profile), this.mergeProfile);
  }

  getUserContext() {
    return this.request('GET_USER_CONTEXT', () => this.api.user.getContext());
  }

  updateUserContext(context: UserContext) {
    const update = () =>
      this.api.user.updateContext(context).catch(async (failure) => {
        const user = await this.whatHolds.afterFailure(failure, { context });
        return user.context ?? {};
      });
    return this.request('UPDATE_USER_CONTEXT', () => this.services.get(Choices).make(update));
  }

  /** Lays the given members over the user, without a request. */
  updateUserLocal(changes: Partial<User>) {
    this.mergeUser(changes);
  }

  getUserAddresses() {
    return this.request('GET_USER_ADDRESSES', () => this.services.addressList.fetchAddresses());
  }

  createUserAddress(address: UserAddress) {
    return this.request('CREATE_USER_ADDRESS', () => this.services.addressList.saveAddress(address));
  }

  createUserAddresses(addresses?: readonly UserAddress[]) {
    const { addressList } = this.services;
    return this.request('CREATE_USER_ADDRESSES', () => addressList.batchImportTrelliscoAddresses(addresses ?? []));
  }

  updateUserAddress(id: Id, address: UserAddress) {
    return this.request('UPDATE_USER_ADDRESS', () => this.services.addressList.saveAddress({ ...address, id }));
  }

  deleteUserAddress(id: Id) {
    return this.request('DELETE_USER_ADDRESS', () => this.services.addressList.deleteAddress(id));
  }

  getUserTrelliscoAddresses() {
    return this.request('GET_USER_TRELLISCO_ADDRESSES', () => this.services.addressList.fetchTrelliscoAddresses());
  }

  getUserPayments() {
    return this.request('GET_USER_PAYMENTS', () => this.services.storedCards.fetch());
  }

  createUserPayment(body: { ext_id: string; service_type?: PaymentContext }) {
    return this.request('CREATE_USER_PAYMENT', () => this.services.storedCards.add(body));
  }

  deleteUserPayment(id: Id) {
    return this.request('DELETE_USER_PAYMENT', () => this.services.storedCards.remove({ id }));
  }

  private request<Reply>(type: string, call: () => Promise<Reply>, keep?: (reply: Reply) => void) {
    return this.services.loadingModule.request(type, async () => {
      const reply = await call();
      keep?.(reply);
      return reply;
    });
  }

  /** What was changed since the request left is newer than its answer, but for what the request itself has changed. */
  private async withNewer<Answer extends Partial<User>>(
    ask: () => Promise<Answer>,
    { store_id, ...changes }: UserChanges = {},
  ): Promise<Answer> {
    const before = this.user;
    const choices = this.services.get(Choices);
    const own = Object.keys(store_id === undefined ? changes : { ...changes, store: store_id });
    const isAmidChoice = choices.unanswered > 0;
    const answer = await ask();
    const { user } = this;
    // A profile need not say whose it is.
    const { id = user?.id } = answer;
    if (!before || !user || !sameId(before.id, id) || !sameId(user.id, id)) return answer;
    const isNewer = (name: keyof User) =>
      !own.includes(name) &&
      (!deepEqual(user[name], before[name]) || (isAmidChoice && (name === 'store' || name === 'context')));
    const names = (Object.keys(answer) as (keyof User)[]).filter(isNewer);
    return { ...answer, ...Object.fromEntries(names.map((name) => [name, user[name]])) };
  }

  private readonly setUser = (user: User) => {
    this.profile = sameId(user.id, this.user?.id) ? without(this.profile, user) : {};
    this.user = this.withWay({ ...this.profile, ...user });
  };

  private readonly mergeProfile = ({ session_token: _, ...profile }: Partial<User>) => {
    const ownAnswer = without(this.user ?? {}, this.profile);
    this.profile = { ...this.profile, ...without(profile, ownAnswer) };
    this.whatHolds.compare(profile.context);
    this.mergeUser(profile);
  };

  private readonly mergeUser = (changes: Partial<User>) => {
    if (this.user) this.user = this.withWay({ ...this.user, ...changes });
  };

  /** Where there is catering alone nobody has to choose it. */
  private withWay(user: User): User {
    if (!this.services.auth.onlyCateringEnabled()) return user;
    return { ...user, context: { ...user.context, shopping_mode: 'catering', intent: 'pickup' } };
  }
}
