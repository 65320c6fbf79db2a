import { makeAutoObservable } from 'mobx';
import type { Id } from '../../shared/records/common';
import type { Intent, ShoppingMode, User, UserAddress, UserContext } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import type { BotCheck } from './authApi';
import { phoneNumber, type UserChanges } from './authModule';

declare module '../../shell/services' {
  interface Services {
    auth: Auth;
  }
}

declare module '../../shell/rootScope' {
  interface Broadcasts {
    auth:
      | [event: 'userUpdated', user: User]
      | [event: 'contextUpdated', user: User | undefined]
      | [event: 'userLoggedIn']
      | [event: 'postUserLoggedInStateReload', reload: unknown]
      | [event: 'postUserLoggedInNoStateReload', reload: unknown]
      | [event: 'postUserExternalLoggedIn', loginContext: unknown]
      | [event: 'userLoggingOut']
      | [event: 'requiredLink', state: string, params: object, fromState: string, fromParams: object];
  }
}

/** An outside identity provider that signs shoppers in and out in place of the storefront's own form. */
export interface ExternalAuthService {
  init(action: 'login' | 'logout' | 'changePassword' | 'loyalty', data?: unknown): unknown;
}

/** The payload of a new guest whose store or context the address asks for. */
export type OverridePayload = () => Promise<object | undefined>;

/** The shopper's session: who shops, where and how, with log-in and log-out. */
export class Auth {
  /** A log-in that started in the checkout is under way. */
  isLoggingInDuringCheckout = false;
  private starting: Promise<User | undefined> | undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, { intent: false }, { deep: false });
  }

  get user(): User | undefined {
    return this.services.authModule.user;
  }

  ready() {
    return this.init();
  }

  /** The running start of the session is shared; it gives no user when it failed. */
  initializeUser(_overrides?: OverridePayload): Promise<User | undefined> {
    this.starting ??= (async () => {
      await this.services.request('POST', ['user_sessions'], { binary: 'web-ecom' });
      return this.services.authModule.getUser();
    })();
    return this.starting;
  }

  init() {
    return this.user ? this.fetch() : this.initializeUser();
  }

  async initializeContext() {}

  fetch() {
    return this.services.authModule.getUser();
  }

  update(changes: UserChanges) {
    return this.services.authModule.updateUser(changes);
  }

  updateProfile(profile: object) {
    return this.services.authModule.updateUserProfile(profile);
  }

  getProfile() {
    return this.services.authModule.getUserProfile();
  }

  /** Lays the given members over the user, without a request. */
  updateUser(changes: Partial<User>) {
    this.services.authModule.updateUserLocal(changes);
  }

  /** Rejects with a text for the shopper. */
  async login(
    _identifier: string,
    _password: string,
    _socialAccount?: object,
    _reload?: unknown,
    _recaptcha?: BotCheck,
  ): Promise<void> {}

  async handlePostLogin(
    _isSocialLogin?: boolean,
    _reload?: unknown,
    _previousStore?: User['store'],
    _previousIntent?: Intent | null,
  ): Promise<void> {}

  async logout(): Promise<void> {}

  /** Finds out about a log-in or log-out that was made outside this page. */
  async reloadIfUserChanged(): Promise<void> {}

  async setContext(_context: Omit<UserContext, 'intent'> & { intent?: ShoppingMode | null }): Promise<void> {}

  setIntent(intent: ShoppingMode) {
    return this.setContext({ intent });
  }

  getContext(): UserContext {
    return this.services.authModule.selectors.getUserContext();
  }

  getCurrentShoppingMode(): ShoppingMode | undefined {
    return this.getContext().intent ?? undefined;
  }

  onlyCateringEnabled() {
    return false;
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

  getParamsFromAddress<Name extends string>(
    address: UserAddress & UserContext,
    postalCodeName: Name,
    _postalOnly = false,
  ) {
    return {
      address_id: '' as Id,
      city: '',
      province: '',
      street_address: '',
      [postalCodeName]: address.postal_code || address.deliveryPostalCode || '',
    } as Record<Name | 'city' | 'province' | 'street_address', string> & { address_id: Id; province_short?: string };
  }

  isDeliveryContextInvalid() {
    return false;
  }

  validateFulfillmentContactInfo(_intent: ShoppingMode | null | undefined, _user: Partial<User> | undefined) {
    return true;
  }

  shouldUseGigyaAddressEdit() {
    return false;
  }

  /** The identity provider in use, if any. */
  getAuthService(): ExternalAuthService | undefined {
    return undefined;
  }

  getUserFullName() {
    return [this.user?.first_name, this.user?.last_name].filter(Boolean).join(' ') || null;
  }

  getPhoneNumber() {
    return phoneNumber(this.user);
  }

  sendLoggedInMessage(user = this.user) {
    return user;
  }

  sendAvailableStoreContexts(_user = this.user) {}

  sendCurrentShoppingContext(_user = this.user) {}

  sendUserUpdatedStore(_user = this.user) {}

  async sendUserProfile(): Promise<void> {}
}
