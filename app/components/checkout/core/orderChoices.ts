import { makeAutoObservable, observable } from 'mobx';
import { setSessionItem, takeSessionItem } from '../../../platform/storage/legacyStorage';
import type { Id } from '../../../shared/records/common';
import type { OrderContact } from '../../../shared/records/order';
import type { CardPayment, CartPayment } from '../../../shared/records/payment';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { areAddressesSame } from '../../context/addressRules/addressRules';
import { PAYPAL_STATE } from '../../payment/builtIn/payPalState';
import { isProfileContactComplete } from '../steps/profileContact';
import type { OrderSnapshot } from './orderSnapshot';

/** Who fetches an order from the store. */
export interface CheckoutContact extends OrderContact {
  primary_number_key?: string;
}

/** What a shopper has settled for one order. It is replaced, never written into. */
interface OrderChoice {
  /** Whom he has named. Otherwise it is he himself. */
  contact: CheckoutContact | null;
  /** Whom the placed order has. */
  orderedContact?: CheckoutContact | null;
  deliveryAddress: UserAddress | null;
  /** Nothing before he was asked, and null in it before he has answered. */
  orderDeliveryInstructions: { leaveUnattended: boolean | null } | null;
  isBillingAddressSameAsDelivery: boolean;
  /** The server hears of it with the order. */
  payment: Partial<CartPayment>;
  /** A placed order as it came into the cart to be changed. */
  placed?: OrderSnapshot;
  /** A membership was begun for it. */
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

/** What is being ordered, as the shopper had it before him when he pressed. */
interface PendingOrder {
  subject: string;
  shown: OrderSnapshot;
  /** Told for alcohol. */
  dateOfBirth?: string;
  /** The page that follows in place of the confirmation. */
  postCheckoutRoute?: string;
}

/** What outlives the page in its tab. */
interface StoredChoices {
  made: [subject: string, choice: OrderChoice][];
  ordering?: PendingOrder;
}

/** Which card it is, without what one could pay with. */
const toStoredCard = ({ payment_instrument }: CardPayment = {}): CardPayment | undefined => {
  const { ext_id, ext_payer_id, id, last_four_digits, name, provider } = payment_instrument ?? {};
  return id ? { payment_instrument: { ext_id, ext_payer_id, id, last_four_digits, name, provider } } : undefined;
};

/** Who has taken out all gift cards of his placed order doesn't find them there again. */
const toStoredPayment = ({ auth_capture, external_auth, gift_cards, payment_type }: Partial<CartPayment>) => ({
  payment_type,
  auth_capture: toStoredCard(auth_capture),
  external_auth: toStoredCard(external_auth),
  gift_cards: gift_cards?.length === 0 ? gift_cards : undefined,
});

/**
 * What was chosen belongs to what it was chosen for: the shopper's own cart until it is ordered, or a placed order while he
 * changes it. Ids of carts don't tell them apart: they change when an order takes the cart's place, and when it goes.
 */
export class OrderChoices {
  private readonly choices = observable.map<string, OrderChoice>({}, { deep: false });
  private pendingOrder: PendingOrder | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'choices'>(this, { choices: false }, { deep: false });
  }

  /** Who leaves the checkout to pay elsewhere finds his choices when he comes back to it, in the same tab. */
  start() {
    const { cartService, rootScope, router } = this.services;
    const kept = takeSessionItem<StoredChoices>(STORAGE_KEY);
    this.choices.replace(kept?.made ?? []);
    this.pendingOrder = kept?.ordering;
    cartService.dateOfBirth = kept?.ordering?.dateOfBirth;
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

  /** Of what is being ordered. An order leaves the cart before it has its confirmation. */
  get subject() {
    return this.pendingOrder?.subject ?? this.getSubject(this.services.cartStoreService.fields?.order?.id);
  }

  private getSubject(order: Id = 'own') {
    return `${this.services.auth.user?.id} ${order}`;
  }

  get current(): OrderChoice {
    return this.choices.get(this.subject) ?? EMPTY_CHOICE;
  }

  /** What was chosen for one address doesn't hold for another. */
  update(changes: Partial<OrderChoice>) {
    const { deliveryAddress: before, orderDeliveryInstructions } = this.current;
    const { deliveryAddress: next } = changes;
    const isElsewhere = before && next && !areAddressesSame(before, next);
    const asked = isElsewhere && orderDeliveryInstructions && { leaveUnattended: null };
    this.choices.set(this.subject, {
      ...this.current,
      ...(asked && { orderDeliveryInstructions: asked }),
      ...changes,
    });
  }

  /** Whatever becomes of the cart until `orderingEnds`, the choices stay those of this order. */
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

  /**
   * The next order is somebody's own again, unless the account doesn't say who he is. Who fetches this one stays known, for
   * when it is changed.
   */
  handleOrderPlaced(order: Id) {
    const { contact } = this.current;
    const own = this.getSubject();
    this.choices.delete(this.subject);
    if (!contact) return;
    if (this.subject === own && !isProfileContactComplete(this.services)) this.choices.set(own, { ...EMPTY_CHOICE, contact });
    this.choices.set(this.getSubject(order), { ...EMPTY_CHOICE, contact, orderedContact: contact });
  }

  /** What was chosen for an earlier change of it went with that one. */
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
