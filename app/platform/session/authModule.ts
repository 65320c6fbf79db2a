import { makeAutoObservable, observableStruct } from 'mobx';
import type { Id, ListReply } from '../../shared/records/common';
import type { Intent, User, UserAddress, UserContext } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { authApi, type BotCheck, type UserSessionRequest } from './authApi';

declare module '../../shell/services' {
  interface Services {
    authModule: AuthModule;
  }
}

export interface StoredPayment {
  id?: Id;
  ext_id?: string;
  last_four_digits?: string;
  [field: string]: unknown;
}

export interface Registration {
  email: string;
  password: string;
  loyaltyNumber?: string;
  homePhoneNumber?: string;
  mobilePhoneNumber?: string;
  workPhoneNumber?: string;
  otherPhoneNumber?: string;
  primaryNumberKey?: string;
  firstName?: string;
  lastName?: string;
  addressLine1?: string;
  addressLine2?: string;
  city?: string;
  zip?: string;
  state?: string;
}

/** Who shops, and with which context, addresses and cards: the one place where the session's state is kept. */
export class AuthModule {
  readonly name = 'auth';
  sessionId: Id | undefined = undefined;
  user: User | undefined = undefined;
  addresses: UserAddress[] = [];
  trelliscoAddresses: UserAddress[] = [];
  payments: StoredPayment[] = [];

  readonly api: { auth: ReturnType<typeof authApi> };
  readonly selectors: AuthSelectors;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, { user: observableStruct, api: false, selectors: false }, { deep: false });
    this.api = { auth: authApi(services) };
    this.selectors = new AuthSelectors(this);
  }

  async createUserSession(request: UserSessionRequest) {
    const session = await this.services.request<{ id: Id; session_token?: string }>('POST', ['user_sessions'], request);
    this.sessionId = session.id;
    return session;
  }

  login(identifier: string, password: string, socialAccount?: object, recaptcha?: BotCheck) {
    return this.api.auth.login(identifier, password, socialAccount, recaptcha);
  }

  getExternalAuthUrl(query: { identifier_polytype: string }) {
    return this.api.auth.getExternalAuthUrl(query);
  }

  loginExternal(body: object) {
    return this.api.auth.loginExternal(body);
  }

  logout() {
    return this.api.auth.logout();
  }

  /** Turns the guest into a registered shopper. */
  register(_registration: Registration): Promise<User> {
    return Promise.reject(new Error('Not available'));
  }

  async createTrialUser(payload: object = {}) {
    return this.takeUser(await this.services.request<User>('POST', ['users'], payload));
  }

  async getUser() {
    return this.takeUser(await this.services.request<User>('GET', ['user']));
  }

  async updateUser(changes: UserChanges) {
    return this.takeUser(await this.services.request<User>('PATCH', ['user'], changes));
  }

  async getUserProfile() {
    return this.takeProfile(await this.services.request<Partial<User>>('GET', ['user', 'profile']));
  }

  async updateUserProfile(profile: object) {
    return this.takeProfile(await this.services.request<Partial<User>>('PATCH', ['user', 'profile'], profile));
  }

  getUserContext() {
    return this.services.request<UserContext>('GET', ['user', 'context']);
  }

  updateUserContext(context: UserContext) {
    return this.services.request<UserContext>('PATCH', ['user', 'context'], context);
  }

  async getUserAddresses() {
    const reply = await this.services.request<ListReply<UserAddress>>('GET', ['user_addresses']);
    this.addresses = reply.items;
    return reply;
  }

  /** Lays the given members over the user, without a request. */
  updateUserLocal(changes: Partial<User>) {
    if (this.user) this.user = { ...this.user, ...changes };
  }

  private takeUser(user: User) {
    this.user = user;
    return user;
  }

  private takeProfile(profile: Partial<User>) {
    this.updateUserLocal(profile);
    return profile;
  }
}

/** What may be changed of the user: null clears a member. */
export type UserChanges = Partial<Omit<User, 'store' | 'id'>> & { store_id?: Id | null };

const INTENTS: unknown[] = ['pickup', 'delivery', 'instore'];

/** The questions that others ask about the session. */
export class AuthSelectors {
  constructor(private readonly state: AuthModule) {}

  getSessionId = () => this.state.sessionId;
  getUser = () => this.state.user;
  getUserContext = (): UserContext => this.state.user?.context ?? {};
  getUserIntent = (): Intent | undefined => {
    const { intent } = this.getUserContext();
    return intent && INTENTS.includes(intent) ? intent : undefined;
  };
  getUserAddresses = () => this.state.addresses;
  /** The address book's entry that the shopper has chosen for deliveries. */
  getUserDeliveryAddress = () => {
    const { intent, address_id } = this.getUserContext();
    if (intent !== 'delivery' || !address_id) return undefined;
    return this.state.addresses.find((address) => String(address.id) === String(address_id));
  };
  getUserTrelliscoAddresses = () => this.state.trelliscoAddresses;
  isRegisteredUser = () => Boolean(this.state.user?.status) && this.state.user?.status !== 'trial';
  getStore = () => this.state.user?.store?.id ?? null;
  getFullStore = () => this.state.user?.store;
  getAddressFromContext = (): UserAddress => {
    const context = this.getUserContext();
    if (!Object.keys(context).length) return {};
    return {
      id: context.address_id ?? '',
      city: context.city ?? '',
      province: context.province ?? '',
      address1: context.street_address ?? '',
      postal_code: context.deliveryPostalCode ?? '',
    };
  };
  getUserCreditCards = () => this.state.payments.filter((card) => (card.id || card.ext_id) && card.last_four_digits);
  getUserPayments = () => this.state.payments;
  getUserPhoneNumber = () => phoneNumber(this.state.user);
  userStoreSupportsPickup = () => this.state.user?.store?.show_pickup ?? false;
  userStoreSupportsDelivery = () => this.state.user?.store?.show_delivery ?? false;
  getLoyaltyCards = () => this.state.user?.loyalty_cards ?? null;
  getPrimaryLoyaltyCard = () => this.getLoyaltyCards()?.find((card) => card.primary_card) ?? null;
}

/** The number that the user has marked as the first one to call. */
export function phoneNumber(user: Partial<User> | undefined) {
  const number = user?.primary_number_key && user[user.primary_number_key as keyof User];
  return typeof number === 'string' && number ? number : undefined;
}
