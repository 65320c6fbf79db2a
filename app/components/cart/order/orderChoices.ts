import { makeAutoObservable, observable } from 'mobx';
import { setSessionItem, takeSessionItem } from '../../../platform/storage/legacyStorage';
import type { Id } from '../../../shared/records/common';
import type { OrderContact } from '../../../shared/records/order';
import type { CardPayment, CartPayment } from '../../../shared/records/payment';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { areAddressesSame } from '../../context/addressRules/addressRules';
import type { OrderSnapshot } from './orderSnapshot';

/** State that PayPal redirects to. The order is placed there. */
export const PAYPAL_STATE = 'main.checkout.paypal';

/** Person who picks the order up. */
export interface CheckoutContact extends OrderContact {
  primary_number_key?: string;
}

/**
 * What the shopper has chosen for one order. Immutable. Persisted in session storage: the property names are part of
 * the storage format.
 */
interface OrderChoice {
  /** `null`: the shopper. */
  contact: CheckoutContact | null;
  /** Contact that the order was placed with. */
  orderedContact?: CheckoutContact | null;
  /** The shopper has confirmed the default store. */
  isStoreConfirmed?: boolean;
  deliveryAddress: UserAddress | null;
  /** Unsaved changes in the address form. Without an id for a new address. */
  addressDraft?: UserAddress;
  /** `null` until the step has been shown; `leaveUnattended: null` until the shopper has answered. */
  orderDeliveryInstructions: { leaveUnattended: boolean | null } | null;
  isBillingAddressSameAsDelivery: boolean;
  /** Sent with the order. */
  payment: Partial<CartPayment>;
  /** False while the page has selected the payment by itself, because the previous one is not available. */
  hasChosenPayment?: boolean;
  /** Snapshot of the order when order edit mode started. */
  placed?: OrderSnapshot;
  /** A membership was started with this order. */
  hasJoined?: boolean;
}

const EMPTY_CHOICE: OrderChoice = {
  contact: null,
  deliveryAddress: null,
  orderDeliveryInstructions: null,
  isBillingAddressSameAsDelivery: true,
  payment: {},
};

const STORAGE_KEY = 'kovra-order-choices';

/** The order being placed, as shown when the shopper clicked. Persisted, like `OrderChoice`. */
interface PendingOrder {
  subject: string;
  shown: OrderSnapshot;
  /** Required for alcohol. */
  dateOfBirth?: string;
  /** Opens instead of the confirmation page. */
  postCheckoutRoute?: string;
}

/** Stored in session storage when the page unloads. */
interface StoredChoices {
  made: [subject: string, choice: OrderChoice][];
  ordering?: PendingOrder;
}

/** Keeps only what identifies the card. Without digits, it was selected in a gateway's form: `providesCardWithOrder`. */
const toStoredCard = ({ payment_instrument }: CardPayment = {}): CardPayment | undefined => {
  const { ext_id, ext_payer_id, id, last_four_digits, name, provider } = payment_instrument ?? {};
  if (id) return { payment_instrument: { ext_id, ext_payer_id, id, last_four_digits, name, provider } };
  return payment_instrument && !last_four_digits ? { payment_instrument: {} } : undefined;
};

/** Keeps an empty gift card list: it means that the shopper has removed all gift cards of the edited order. */
const toStoredPayment = ({ auth_capture, external_auth, gift_cards, payment_type }: Partial<CartPayment>) => ({
  payment_type,
  auth_capture: toStoredCard(auth_capture),
  external_auth: toStoredCard(external_auth),
  gift_cards: gift_cards?.length === 0 ? gift_cards : undefined,
});

/**
 * Stores the choices per order: one entry for the shopper's regular cart, one for each edited order. Cart ids can't be
 * the keys, because they change when order edit mode starts and ends.
 */
export class OrderChoices {
  private readonly choices = observable.map<string, OrderChoice>({}, { deep: false });
  private pendingOrder: PendingOrder | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'choices'>(this, { choices: false }, { deep: false });
  }

  /**
   * Restores the choices after the shopper has left the checkout to pay on another site and comes back in the same tab.
   */
  start() {
    const { cartService, rootScope, router } = this.services;
    const stored = takeSessionItem<StoredChoices>(STORAGE_KEY);
    this.choices.replace(stored?.made ?? []);
    this.pendingOrder = stored?.ordering;
    cartService.dateOfBirth = stored?.ordering?.dateOfBirth;
    const firstPage = router.transitionService.onSuccess({}, (transition) => {
      firstPage();
      const { name = '' } = transition.to();
      if (name !== PAYPAL_STATE) this.endOrdering();
      if (!name.startsWith('main.checkout')) this.clear();
    });
    window.addEventListener('pagehide', () => this.persist());
    rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggingOut') this.clear();
    });
  }

  /**
   * Key of the order being placed, or of the current cart. A placed order leaves the cart before its confirmation is
   * shown.
   */
  get subject() {
    return this.pendingOrder?.subject ?? this.getSubject(this.services.cartStoreService.fields?.order?.id);
  }

  private getSubject(order: Id = 'own') {
    return `${this.services.auth.user?.id} ${order}`;
  }

  get current(): OrderChoice {
    return this.choices.get(this.subject) ?? EMPTY_CHOICE;
  }

  /** A new delivery address resets the "leave at door" answer. */
  update(changes: Partial<OrderChoice>) {
    const { deliveryAddress: before, orderDeliveryInstructions } = this.current;
    const { deliveryAddress: next } = changes;
    const isOtherAddress = before && next && !areAddressesSame(before, next);
    const resetInstructions = isOtherAddress && orderDeliveryInstructions && { leaveUnattended: null };
    this.choices.set(this.subject, {
      ...this.current,
      ...(resetInstructions && { orderDeliveryInstructions: resetInstructions }),
      ...changes,
    });
  }

  /** Pins the choices to this order until `endOrdering`, even if the cart changes. */
  startOrdering(shown: OrderSnapshot, postCheckoutRoute?: string) {
    this.pendingOrder = { subject: this.subject, shown, postCheckoutRoute };
  }

  get shown() {
    return this.pendingOrder?.shown;
  }

  get postCheckoutRoute() {
    return this.pendingOrder?.postCheckoutRoute;
  }

  endOrdering() {
    this.pendingOrder = undefined;
  }

  /** Removes the choices. Keeps the contact for a later edit of this order, but not for the next order. */
  handleOrderPlaced(order: Id) {
    const { contact } = this.current;
    this.choices.delete(this.subject);
    if (contact) this.choices.set(this.getSubject(order), { ...EMPTY_CHOICE, contact, orderedContact: contact });
  }

  /** Discards the choices of an earlier edit of the same order. */
  startOrderEdit(order: Id) {
    const subject = this.getSubject(order);
    const { orderedContact = null } = this.choices.get(subject) ?? EMPTY_CHOICE;
    this.choices.set(subject, { ...EMPTY_CHOICE, contact: orderedContact, orderedContact });
  }

  private clear() {
    this.choices.clear();
    this.persist();
  }

  private persist() {
    const made = [...this.choices].map(([subject, choice]) => [
      subject,
      { ...choice, payment: toStoredPayment(choice.payment) },
    ]);
    const { dateOfBirth } = this.services.cartService;
    setSessionItem(STORAGE_KEY, { made, ordering: this.pendingOrder && { ...this.pendingOrder, dateOfBirth } });
  }
}
