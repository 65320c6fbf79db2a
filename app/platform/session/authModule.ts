/*
 * Keeps the session state in MobX and wraps server calls in one private helper, which runs the
 * call through the loading module under an action name and then stores the reply. User replies
 * first pass `keepNewerValues`, which compares the user before and after the call so that a late
 * reply can't undo a newer local change. Then `setUser` replaces the user, or `mergeProfile` adds
 * to it. Updates of store or context also go through `ContextUpdates`, whose `pending` count
 * `keepNewerValues` reads. Cards and addresses stay in their own services.
 */
import { makeAutoObservable, observableStruct } from 'mobx';
import { type Id, sameId } from '../../shared/records/common';
import type { PaymentContext } from '../../shared/records/payment';
import type { User, UserAddress, UserContext } from '../../shared/records/user';
import { deepEqual } from '../../shared/util/functions';
import type { Services } from '../../shell/services';
import { AuthApi, type BotCheck } from './authApi';
import { AuthSelectors } from './authSelectors';
import { ContextSync } from './contextSync';
import { ContextUpdates } from './contextUpdates';
import { type Registration, registrationBody } from './registration';
import { userApi } from './userApi';
import { type UserSessionRequest, userSessionApi } from './userSessionApi';

/** `null` clears a field. */
export type UserChanges = { [Field in keyof Omit<User, 'id' | 'store'>]?: User[Field] | null } & {
  /**
   * Requests name the store by this id, while the user holds it as the `store` object;
   * `keepNewerValues` translates between the two.
   */
  store_id?: Id | null;
};

/**
 * Compares keys only: `without({ a: 1, b: 2 }, { b: undefined })` gives `{ a: 1 }`.
 */
const without = (record: object, names: object) =>
  Object.fromEntries(Object.entries(record).filter(([name]) => !(name in names)));

/** Store of the session state: session id, user, context. */
export class AuthModule {
  readonly name = 'auth';
  sessionId: Id | undefined = undefined;
  user: User | undefined = undefined;

  readonly api: {
    auth: AuthApi;
    user: ReturnType<typeof userApi>['user'];
    userSession: ReturnType<typeof userSessionApi>;
  };
  readonly contextSync: ContextSync;
  /** Fields that only `GET /user/profile` returns, not `GET /user`. */
  private profile: Partial<User> = {};
  readonly selectors = new AuthSelectors(this);

  constructor(private readonly services: Services) {
    this.api = { auth: new AuthApi(services), user: userApi(services).user, userSession: userSessionApi(services) };
    this.contextSync = new ContextSync(services);
    // With `deep: false` only assignments to a field are tracked, so `user` has to be replaced and
    // not mutated. Its structural comparison keeps an equal copy from notifying observers.
    makeAutoObservable<this, 'profile'>(
      this,
      { user: observableStruct, api: false, profile: false, selectors: false, contextSync: false },
      { deep: false },
    );
  }

  get payments() {
    return this.services.storedCards.cards;
  }

  get addresses() {
    return this.services.addressList.addressItems;
  }

  get trelliscoAddresses() {
    return this.services.addressList.tlAddressItems;
  }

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
    return this.request('GET_USER', () => this.keepNewerValues(() => this.api.user.get()), this.setUser);
  }

  updateUser(changes: UserChanges) {
    // The server may have carried out a request that failed here. The user from
    // `recoverLostUpdate` then counts as the reply; if that rejects too, the local user stays
    // unchanged.
    const update = () =>
      this.api.user.update(changes).catch((failure) => this.contextSync.recoverLostUpdate(failure, changes));
    // A `store_id` of `null` counts as a change of store; only `undefined` means that it was left
    // out.
    const changesContext = changes.store_id !== undefined || Boolean(changes.context);
    const send = changesContext ? () => this.services.get(ContextUpdates).run(update) : update;
    return this.request('UPDATE_USER', () => this.keepNewerValues(send, changes), this.setUser);
  }

  getUserProfile(isQuiet = false) {
    const fetchProfile = () => this.keepNewerValues(() => this.api.user.getProfile(isQuiet));
    return this.request('GET_USER_PROFILE', fetchProfile, this.mergeProfile);
  }

  updateUserProfile(profile: object) {
    const update = () => this.api.user.updateProfile(profile);
    return this.request('UPDATE_USER_PROFILE', () => this.keepNewerValues(update, profile), this.mergeProfile);
  }

  getUserContext() {
    return this.request('GET_USER_CONTEXT', () => this.api.user.getContext());
  }

  /**
   * The reply goes back to the caller only; nothing here writes it to `user`.
   */
  updateUserContext(context: UserContext) {
    const update = () =>
      this.api.user.updateContext(context).catch(async (failure) => {
        const user = await this.contextSync.recoverLostUpdate(failure, { context });
        return user.context ?? {};
      });
    return this.request('UPDATE_USER_CONTEXT', () => this.services.get(ContextUpdates).run(update));
  }

  /** Changes the local user without a request. */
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

  /**
   * `id` comes after the spread, so it wins over an id inside `address`.
   */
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

  /**
   * `store` runs before the returned promise resolves, so callers that await it see the new state.
   * If `call` rejects, `store` is skipped.
   */
  private request<Reply>(type: string, call: () => Promise<Reply>, store?: (reply: Reply) => void) {
    return this.services.loadingModule.request(type, async () => {
      const reply = await call();
      store?.(reply);
      return reply;
    });
  }

  /**
   * Protects newer local values from a stale response: fields that changed while the request was pending, except those
   * that the request itself changes.
   */
  private async keepNewerValues<Reply extends Partial<User>>(
    send: () => Promise<Reply>,
    { store_id, ...changes }: UserChanges = {},
  ): Promise<Reply> {
    const previous = this.user;
    // A request with `store_id: 205` is recorded as a change of `store`, the name under which the
    // reply returns it.
    const requested = Object.keys(store_id === undefined ? changes : { ...changes, store: store_id });
    // Read before sending: it concerns earlier updates, which may be finished by the time the
    // reply arrives.
    const hasPendingUpdate = this.services.get(ContextUpdates).pending > 0;
    const reply = await send();
    const { user } = this;
    // A profile may have no id.
    const { id = user?.id } = reply;
    // Without a user on both sides, or if the reply belongs to another user, there are no local
    // values worth keeping.
    if (!previous || !user || !sameId(previous.id, id) || !sameId(user.id, id)) return reply;
    // If the shopping mode changes from pickup to instore while `store_id: 205` is being saved,
    // `context` differs from the snapshot and stays local, but `store` was requested and comes
    // from the reply. With an earlier update pending, store and context stay even if they equal
    // the snapshot, which may already hold the values being saved.
    const isNewer = (name: keyof User) =>
      !requested.includes(name) &&
      (!deepEqual(user[name], previous[name]) || (hasPendingUpdate && (name === 'store' || name === 'context')));
    const names = (Object.keys(reply) as (keyof User)[]).filter(isNewer);
    return { ...reply, ...Object.fromEntries(names.map((name) => [name, user[name]])) };
  }

  /**
   * `GET /user` lacks the profile fields, so they are carried over, but only for the same user id.
   * That check needs the old `this.user` and so has to precede the assignment.
   */
  private readonly setUser = (user: User) => {
    this.profile = sameId(user.id, this.user?.id) ? without(this.profile, user) : {};
    this.user = this.withCateringContext({ ...this.profile, ...user });
  };

  /**
   * Takes the session token out before anything is stored. Only fields that the user didn't
   * already have from elsewhere count as profile fields: with a user of `id` and `email`, a reply
   * of `email` and `first_name` adds just `first_name` to `profile`.
   */
  private readonly mergeProfile = ({ session_token: _, ...profile }: Partial<User>) => {
    const userFields = without(this.user ?? {}, this.profile);
    this.profile = { ...this.profile, ...without(profile, userFields) };
    // Runs while `user` still has its old context, which `mergeUser` then overwrites.
    this.contextSync.refetchIfDifferent(profile.context);
    this.mergeUser(profile);
  };

  /**
   * Does nothing before a user is loaded, so a partial record never becomes the user.
   */
  private readonly mergeUser = (changes: Partial<User>) => {
    if (this.user) this.user = this.withCateringContext({ ...this.user, ...changes });
  };

  /** Preselects catering if the shop has no other mode. */
  private withCateringContext(user: User): User {
    // Applied at each write of `user`, so a reply with another shopping mode or intent can't
    // replace the preselected one.
    if (!this.services.auth.onlyCateringEnabled()) return user;
    return { ...user, context: { ...user.context, shopping_mode: 'catering', intent: 'pickup' } };
  }
}
