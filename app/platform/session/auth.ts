import { makeAutoObservable, reaction } from 'mobx';
import { sameId } from '../../shared/records/common';
import type { ShoppingMode, User, UserAddress, UserContext } from '../../shared/records/user';
import { actions } from '../../shell/later';
import type { Services } from '../../shell/services';
import type { BotCheck } from './authApi';
import type { UserChanges } from './authModule';
import { phoneNumber } from './authSelectors';
import { HostMessages } from './hostMessages';
import { addressParams, canReach } from './orderAddress';
import { type OverridePayload, startSession } from './sessionStart';
import { texts } from './texts';

declare module '../../shell/rootScope' {
  interface Broadcasts {
    /** Listeners take it as `(...[event, value]) => …`. */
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

/** An outside identity provider that signs shoppers in and out in place of the storefront's own form. */
export interface ExternalAuthService {
  init(action: 'login' | 'logout' | 'changePassword' | 'loyalty' | 'register' | 'forgot', data?: unknown): unknown;
  /** Answers a failed sign-in in place of the storefront. */
  handleError?(failure: { errorCode?: string; errorDescription?: string }): unknown;
}

/** A context as the shopper chooses it; catering is kept as the intent that it behaves as. */
export type ContextChange = Omit<UserContext, 'intent'> & { intent?: ShoppingMode | null };

/** How a sign-in came about. */
export interface SignedIn {
  /** The current page isn't loaded again: another one follows. */
  isSocialLogin?: boolean;
  /** Passed on with the event that follows the reload of the page. */
  reload?: unknown;
  /** The guest who has signed in. */
  before?: User;
}

/** The shopper's session: who shops, where and how, with log-in and log-out. */
export class Auth {
  /** Somebody signs in on the way to an order. The cart waits: for which store it is turns out meanwhile. */
  isLoggingInDuringCheckout = false;
  private starting: Promise<User | undefined> | undefined = undefined;
  private ending: Promise<void> | undefined = undefined;
  private readonly messages: HostMessages;

  constructor(private readonly services: Services) {
    this.messages = new HostMessages(services);
    makeAutoObservable<this, 'messages'>(this, { intent: false, messages: false }, { deep: false });
  }

  /** Tells features and host pages of every change of the user, and answers host pages. */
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
    return this.services.authModule.user;
  }

  get isStarting() {
    return Boolean(this.starting);
  }

  get isLoggingOut() {
    return Boolean(this.ending);
  }

  /** One start for everybody who asks while it runs. It gives no user when it failed; the shopper has been told. */
  initializeUser(overrides?: OverridePayload): Promise<User | undefined> {
    this.starting ??= startSession(this.services, overrides).finally(() => {
      this.starting = undefined;
    });
    return this.starting;
  }

  /** Waits for the session without asking the server again. */
  async ready() {
    return this.user ?? this.initializeUser();
  }

  init() {
    return this.user ? this.fetch() : this.initializeUser();
  }

  async initializeContext() {
    const before = this.user?.context;
    const context = await this.services.authModule.getUserContext();
    // What the shopper has chosen meanwhile is newer.
    if (this.user?.context === before) this.updateUser({ context });
    this.services.rootScope.broadcast('auth', 'contextUpdated', this.user);
  }

  fetch() {
    return this.services.authModule.getUser();
  }

  update(changes: UserChanges) {
    return this.services.authModule.updateUser(changes);
  }

  updateProfile(profile: object) {
    return this.services.authModule.updateUserProfile(profile);
  }

  getProfile(isQuiet = false) {
    return this.services.authModule.getUserProfile(isQuiet);
  }

  /** Lays the given members over the user, without a request. */
  updateUser(changes: Partial<User>) {
    this.services.authModule.updateUserLocal(changes);
  }

  /** Rejects with a text for the shopper. */
  async login(
    identifier: string,
    password: string,
    socialAccount?: object,
    reload?: unknown,
    recaptcha?: BotCheck,
  ): Promise<void> {
    const { logIn } = await actions(this.services).catch(() => {
      throw texts.defaultErrorMessage;
    });
    await logIn(this.services, identifier, password, socialAccount, reload, recaptcha);
  }

  /** Brings the storefront up to date with the shopper who has just signed in, here or at an identity provider. */
  async handlePostLogin(signedIn: SignedIn = {}): Promise<void> {
    const { goOnSignedIn } = await actions(this.services);
    await goOnSignedIn(this.services, signedIn);
  }

  /** Leaves the page when it is done. */
  logout(): Promise<void> {
    const end = async () => (await actions(this.services)).logOut(this.services);
    this.ending ??= this.services.rootScope.loadDuring(end()).finally(() => {
      this.ending = undefined;
    });
    return this.ending;
  }

  /** Finds out about a log-in or log-out that was made outside this page. */
  async reloadIfUserChanged() {
    const { findSignedIn } = await actions(this.services);
    await findSignedIn(this.services);
  }

  /** Screens see the new context at once; the server is told after. */
  async setContext(change: ContextChange) {
    const { authModule, config, rootScope } = this.services;
    const context: ContextChange = { ...change };
    if (change.intent) {
      context.shopping_mode = this.onlyCateringEnabled() ? 'catering' : change.intent;
      if (change.intent === 'catering') context.intent = config.shoppingSelector.catering.behaveAs || 'pickup';
    }
    const stored = context as UserContext;
    this.updateUser({ context: { ...this.getContext(), ...stored } });
    await authModule.updateUserContext(stored);
    rootScope.broadcast('auth', 'contextUpdated', this.user);
  }

  setIntent(intent: ShoppingMode) {
    return this.setContext({ intent });
  }

  getContext(): UserContext {
    return this.services.authModule.selectors.getUserContext();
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

  /** The id of the chosen store. */
  getStore() {
    return this.services.authModule.selectors.getStore();
  }

  getSessionId() {
    return this.services.authModule.selectors.getSessionId();
  }

  userStoreSupportsPickup() {
    return this.services.authModule.selectors.userStoreSupportsPickup();
  }

  userStoreSupportsDelivery() {
    return this.services.authModule.selectors.userStoreSupportsDelivery();
  }

  getAddressFromContext(): UserAddress {
    return this.services.authModule.selectors.getAddressFromContext();
  }

  getContextFromAddress(address: UserAddress & UserContext, postalOnly = false): UserContext {
    return this.getParamsFromAddress(address, 'deliveryPostalCode', postalOnly);
  }

  getUrlParamsFromAddress(address: UserAddress & UserContext, postalOnly = false) {
    return this.getParamsFromAddress(address, 'delivery_postal_code', postalOnly);
  }

  getParamsFromAddress<PostalCode extends string>(
    address: UserAddress & UserContext,
    postalCodeName: PostalCode,
    postalOnly = false,
  ) {
    return addressParams(this.services.config, address, postalCodeName, postalOnly);
  }

  isDeliveryContextInvalid() {
    const { addressList, config } = this.services;
    const { intent, deliveryPostalCode, address_id } = this.getContext();
    if (intent !== 'delivery') return false;
    if (!deliveryPostalCode) return true;
    return config.enableMultipleDeliveryAddresses && !addressList.addressItems.some(({ id }) => sameId(id, address_id));
  }

  validateFulfillmentContactInfo(intent: ShoppingMode | null | undefined, user: Partial<User> | undefined) {
    return canReach(this.services.config, intent, user);
  }

  shouldUseGigyaAddressEdit() {
    const { enableMultipleDeliveryAddresses, gigya } = this.services.config;
    return gigya.enabled && gigya.enableProfileEdit && (this.intent.pickup() || !enableMultipleDeliveryAddresses);
  }

  /** The identity provider in use, if any. */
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

  /** Sent when the loyalty cards have been fetched. */
  sendLoggedInMessage(user = this.user) {
    this.messages.sendLoggedIn(user).catch((failure) => console.error('Error sending the logged-in message:', failure));
    return user;
  }

  sendAvailableStoreContexts(user = this.user) {
    void this.messages.answer((answers) => answers.sendAvailableStoreContexts(user));
  }

  sendCurrentShoppingContext(user = this.user) {
    void this.messages.answer((answers) => answers.sendCurrentShoppingContext(user));
  }

  sendUserUpdatedStore(user = this.user) {
    void this.messages.answer((answers) => answers.sendUserUpdatedStore(user));
  }

  sendUserProfile() {
    return this.messages.answer((answers) => answers.sendUserProfile());
  }
}
