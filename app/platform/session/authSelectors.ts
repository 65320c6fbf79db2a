/*
 * Answers questions about the session from the user, addresses and cards in `AuthModule` and keeps
 * no copy of them. Values are read at call time, so MobX observers that call these methods follow
 * later changes. Before a user is loaded, the context is an empty object and the other user
 * lookups give `undefined`, `null` or `false`.
 */
import { sameId } from '../../shared/records/common';
import type { Intent, User, UserAddress, UserContext } from '../../shared/records/user';
import type { AuthModule } from './authModule';

/**
 * Typed as `unknown[]` so that `includes` accepts any value, while `satisfies` still checks the
 * entries.
 */
const INTENTS: unknown[] = ['pickup', 'delivery', 'instore'] satisfies Intent[];

export class AuthSelectors {
  constructor(private readonly state: AuthModule) {}

  getSessionId() {
    return this.state.sessionId;
  }

  getUser() {
    return this.state.user;
  }

  getUserContext(): UserContext {
    return this.state.user?.context ?? {};
  }

  getUserIntent(): Intent | undefined {
    const { intent } = this.getUserContext();
    // A value outside the list is treated like a missing intent.
    return intent && INTENTS.includes(intent) ? intent : undefined;
  }

  getUserAddresses() {
    return this.state.addresses;
  }

  /** The address book entry for deliveries. */
  getUserDeliveryAddress(): UserAddress | undefined {
    const { intent, address_id } = this.getUserContext();
    // The address counts only for delivery. An id that isn't in the address book gives `undefined`
    // as well.
    if (intent !== 'delivery' || !address_id) return undefined;
    return this.state.addresses.find(({ id }) => sameId(id, address_id));
  }

  getUserTrelliscoAddresses() {
    return this.state.trelliscoAddresses;
  }

  isRegisteredUser() {
    const status = this.state.user?.status;
    // A user without a status isn't registered.
    return Boolean(status) && status !== 'trial';
  }

  /** Returns the store id. */
  getStore() {
    return this.state.user?.store?.id ?? null;
  }

  getFullStore() {
    return this.state.user?.store;
  }

  getAddressFromContext(): UserAddress {
    const context = this.getUserContext();
    // Without a context the result has no keys at all, not an address of empty strings.
    if (!Object.keys(context).length) return {};
    return {
      id: context.address_id ?? '',
      city: context.city ?? '',
      province: context.province_short || (context.province ?? ''),
      address1: context.street_address ?? '',
      postal_code: context.deliveryPostalCode ?? '',
    };
  }

  getUserCreditCards() {
    // Leaves out entries that have neither id or that lack the last four digits.
    return this.state.payments.filter((card) => (card.id || card.ext_id) && card.last_four_digits);
  }

  getUserPayments() {
    return this.state.payments;
  }

  getUserPhoneNumber() {
    return phoneNumber(this.state.user);
  }

  userStoreSupportsPickup() {
    return this.state.user?.store?.show_pickup ?? false;
  }

  userStoreSupportsDelivery() {
    return this.state.user?.store?.show_delivery ?? false;
  }

  getLoyaltyCards() {
    return this.state.user?.loyalty_cards ?? null;
  }

  getPrimaryLoyaltyCard() {
    return this.getLoyaltyCards()?.find((card) => card.primary_card) ?? null;
  }
}

/** True if another registered shopper was logged in before. */
export const isOtherShopper = (before: User | undefined, user: User) =>
  Boolean(before && before.status !== 'trial' && !sameId(before.id, user.id));

/** The user's primary phone number. */
export function phoneNumber(user: Partial<User> | undefined) {
  // `primary_number_key` holds the name of the user field with the number, hence the second
  // lookup. An empty or non-string value gives `undefined`.
  const number = user?.primary_number_key && user[user.primary_number_key as keyof User];
  return typeof number === 'string' && number ? number : undefined;
}
