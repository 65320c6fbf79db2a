import { makeAutoObservable, reaction } from 'mobx';
import { type Id, sameId } from '../../shared/records/common';
import type { ShoppingMode, User, UserAddress, UserContext } from '../../shared/records/user';
import { loadActions } from '../../shell/lazyLoading';
import type { Services } from '../../shell/services';
import type { BotCheck } from './authApi';
import { ContextSync } from './contextSync';
import { ContextUpdates } from './contextUpdates';
import { HostMessages } from './hostMessages';
import { addressParams } from './orderAddress';
import { startSession } from './sessionStart';
import { texts } from './texts';
import { type UserChanges, UserRecord } from './userRecord';
import { phoneNumber } from './userSelectors';

declare module '../../shell/rootScope' {
  interface Broadcasts {
    /** Listen with `(...[event, value]) => …`: then TypeScript narrows `value` by `event`. */
    auth:
      | [event: 'userUpdated', user: User]
      | [event: 'contextUpdated', user: User | undefined]
      | [event: 'userLoggedIn', none?: undefined]
      | [event: 'postUserLoggedInStateReload', reload: unknown]
      | [event: 'postUserLoggedInNoStateReload', reload: unknown]
      | [event: 'postUserExternalLoggedIn', loginContext: unknown]
      | [event: 'userLoggingOut', none?: undefined]
      | [event: 'requiredLink', state: string, params: object, fromState: string, fromParams: object];
  }
}

/** An external identity provider that replaces the storefront's login form. */
export interface ExternalAuthService {
  init(action: 'login' | 'logout' | 'changePassword' | 'loyalty' | 'register' | 'forgot', data?: unknown): unknown;
  /** Replaces the storefront's error handling after a failed login. */
  handleError?(failure: { errorCode?: string; errorDescription?: string }): unknown;
}

/** `intent` may be "catering" here: `setContext` maps it to the intent that the server knows. */
export type ContextChange = Omit<UserContext, 'intent'> & { intent?: ShoppingMode | null };

export interface LoginDetails {
  /** Skips the reload of the current page: a redirect follows. */
  isSocialLogin?: boolean;
  /** Passed on to listeners of the event after the reload. */
  reload?: unknown;
  /** The user before the login, usually a guest. */
  previousUser?: User;
}

/** The shopper's session: user, store and context, login and logout. */
export class Auth {
  /** The cart is not fetched during this time, because the store is not final yet. */
  isLoggingInDuringCheckout = false;
  sessionId: Id | undefined = undefined;
  private starting: Promise<User | undefined> | undefined = undefined;
  private pendingLogout: Promise<void> | undefined = undefined;
  private readonly messages: HostMessages;
  private readonly record: UserRecord;

  constructor(private readonly services: Services) {
    this.messages = new HostMessages(services);
    this.record = new UserRecord(services);
    makeAutoObservable<this, 'messages' | 'record'>(
      this,
      { intent: false, messages: false, record: false },
      { deep: false },
    );
  }

  /** Broadcasts changes of the user to features and host pages, and listens for requests of host pages. */
  start() {
    const { rootScope } = this.services;
    reaction(
      () => this.user,
      (user) => {
        if (!user) return;
        document.body.classList.toggle('list-mode', user.context?.intent === 'instore');
        rootScope.broadcast('auth', 'userUpdated', user);
        this.messages.sendUserProfile(user, phoneNumber(user));
      },
    );
    this.messages.listen();
  }

  get user(): User | undefined {
    return this.record.value;
  }

  get isStarting() {
    return Boolean(this.starting);
  }

  get isLoggingOut() {
    return Boolean(this.pendingLogout);
  }

  /** Calls share one pending start. Resolves to `undefined` after a failure, which is shown to the shopper. */
  initializeUser(): Promise<User | undefined> {
    this.starting ??= startSession(this.services).finally(() => {
      this.starting = undefined;
    });
    return this.starting;
  }

  /** Waits for the session without re-fetching the user. */
  async ready() {
    return this.user ?? this.initializeUser();
  }

  async initializeContext() {
    const previous = this.user?.context;
    const hasPendingUpdate = this.services.get(ContextUpdates).pending > 0;
    const context = await this.services.userApi.user.getContext();
    // A context that changed before the server processed the request is newer than the response.
    if (!hasPendingUpdate && this.user?.context === previous) this.updateLocalUser({ context });
    this.services.rootScope.broadcast('auth', 'contextUpdated', this.user);
  }

  async fetch(options?: { isRepeatable: boolean }) {
    const { user } = this.services.userApi;
    const reply = await this.record.keepNewerValues(() => user.get(options));
    this.replaceUser(reply);
    return reply;
  }

  async update(changes: UserChanges) {
    const { get, userApi } = this.services;
    const update = () => userApi.user.update(changes);
    const send = () => update().catch((failure) => get(ContextSync).recoverLostUpdate(failure, changes, update));
    const changesContext = changes.store_id !== undefined || Boolean(changes.context);
    const sendInOrder = changesContext ? () => get(ContextUpdates).run(send) : send;
    const reply = await this.record.keepNewerValues(sendInOrder, changes);
    this.replaceUser(reply);
    return reply;
  }

  /** Profile fields are also in `user` after the first call. */
  async getProfile(isQuiet = false) {
    const { user } = this.services.userApi;
    const profile = await this.record.keepNewerValues(() => user.getProfile(isQuiet));
    this.mergeProfile(profile);
    return profile;
  }

  async updateProfile(profile: object) {
    const { user } = this.services.userApi;
    const reply = await this.record.keepNewerValues(() => user.updateProfile(profile), profile);
    this.mergeProfile(reply);
    return reply;
  }

  /** Without a request. */
  replaceUser(user: User | undefined) {
    this.record.replace(user);
  }

  /** Without a request. */
  updateLocalUser(changes: Partial<User>) {
    this.record.merge(changes);
  }

  private mergeProfile(profile: Partial<User>) {
    this.services.get(ContextSync).refetchIfDifferent(profile.context);
    this.record.mergeProfile(profile);
  }

  /** Rejects with a message for the shopper (a string). */
  async login(
    identifier: string,
    password: string,
    socialAccount?: object,
    reload?: unknown,
    recaptcha?: BotCheck,
  ): Promise<void> {
    const { logIn } = await loadActions(this.services).catch(() => {
      throw texts.defaultErrorMessage;
    });
    await logIn(this.services, identifier, password, socialAccount, reload, recaptcha);
  }

  /** Updates the storefront after a login, including one at an identity provider. */
  async handlePostLogin(details: LoginDetails = {}): Promise<void> {
    const { completeLogin } = await loadActions(this.services);
    await completeLogin(this.services, details);
  }

  /** Unloads the page at the end. */
  logout(): Promise<void> {
    const logOut = async () => (await loadActions(this.services)).logOut(this.services);
    this.pendingLogout ??= this.services.rootScope.withLoadingBar(logOut()).finally(() => {
      this.pendingLogout = undefined;
    });
    return this.pendingLogout;
  }

  /** Detects a login or logout outside of this page. */
  async reloadIfUserChanged() {
    const { detectLogin } = await loadActions(this.services);
    await detectLogin(this.services);
  }

  /** Optimistic: changes the local context before the request. */
  async setContext(change: ContextChange) {
    const { config, get, rootScope, userApi } = this.services;
    const context: ContextChange = { ...change };
    if (change.intent) {
      context.shopping_mode = this.onlyCateringEnabled() ? 'catering' : change.intent;
      if (change.intent === 'catering') context.intent = config.shoppingSelector.catering.behaveAs || 'pickup';
    }
    const stored = context as UserContext;
    this.updateLocalUser({ context: { ...this.getContext(), ...stored } });
    const update = () => userApi.user.updateContext(stored);
    const send = () =>
      update().catch((failure) => get(ContextSync).recoverLostUpdate(failure, { context: stored }, update));
    await get(ContextUpdates).run(send);
    rootScope.broadcast('auth', 'contextUpdated', this.user);
  }

  setIntent(intent: ShoppingMode) {
    return this.setContext({ intent });
  }

  getContext(): UserContext {
    return this.user?.context ?? {};
  }

  getCurrentShoppingMode(): ShoppingMode | undefined {
    const { exists, behaveAs } = this.services.config.shoppingSelector.catering;
    const { intent, shopping_mode } = this.getContext();
    const isCatering = exists !== false && shopping_mode === 'catering' && intent === behaveAs;
    return isCatering ? 'catering' : (intent ?? undefined);
  }

  onlyCateringEnabled() {
    const { catering, delivery, pickup, instore } = this.services.config.shoppingSelector;
    return Boolean(catering.exists) && !delivery.exists && !pickup.exists && !instore.exists;
  }

  readonly intent = {
    toString: () => String(this.getContext().intent ?? ''),
    pickup: () => this.getContext().intent === 'pickup',
    delivery: () => this.getContext().intent === 'delivery',
    inStore: () => this.getContext().intent === 'instore',
  };

  isRegisteredUser() {
    return Boolean(this.user?.status) && this.user?.status !== 'trial';
  }

  /** Returns the store id. */
  getStore() {
    return this.user?.store?.id ?? null;
  }

  getAddressFromContext(): UserAddress {
    const context = this.getContext();
    if (!Object.keys(context).length) return {};
    return {
      id: context.address_id ?? '',
      city: context.city ?? '',
      province: context.province_short || (context.province ?? ''),
      address1: context.street_address ?? '',
      postal_code: context.deliveryPostalCode ?? '',
    };
  }

  getContextFromAddress(address: UserAddress & UserContext, postalOnly = false): UserContext {
    return addressParams(this.services.config, address, 'deliveryPostalCode', postalOnly);
  }

  getUrlParamsFromAddress(address: UserAddress & UserContext, postalOnly = false) {
    return addressParams(this.services.config, address, 'delivery_postal_code', postalOnly);
  }

  isDeliveryContextInvalid() {
    const { addressList, config } = this.services;
    const { intent, deliveryPostalCode, address_id } = this.getContext();
    if (intent !== 'delivery') return false;
    if (!deliveryPostalCode) return true;
    return config.enableMultipleDeliveryAddresses && !addressList.addressItems.some(({ id }) => sameId(id, address_id));
  }

  shouldUseGigyaAddressEdit() {
    const { enableMultipleDeliveryAddresses, gigya } = this.services.config;
    return gigya.enabled && gigya.enableProfileEdit && (this.intent.pickup() || !enableMultipleDeliveryAddresses);
  }

  /** Returns the configured identity provider. */
  getAuthService(): ExternalAuthService | undefined {
    const { auth, externalOAuth2, gigya } = this.services.config;
    const name = externalOAuth2.enabled
      ? 'externalOAuth2IdpService'
      : auth.serviceName || (gigya.enabled ? 'gigyaService' : '');
    return (this.services as unknown as Record<string, ExternalAuthService | undefined>)[name];
  }

  getUserFullName() {
    return [this.user?.first_name, this.user?.last_name].filter(Boolean).join(' ') || null;
  }

  /** Returns at once; the message is sent after the loyalty cards were fetched. */
  sendLoggedInMessage(user = this.user) {
    this.messages.sendLoggedIn(user).catch((failure) => console.error('Error sending the logged-in message:', failure));
    return user;
  }

  sendAvailableStoreContexts(user = this.user) {
    void this.messages.handleRequest((handler) => handler.sendAvailableStoreContexts(user));
  }

  sendUserUpdatedStore(user = this.user) {
    void this.messages.handleRequest((handler) => handler.sendUserUpdatedStore(user));
  }
}
