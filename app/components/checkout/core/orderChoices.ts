import { makeAutoObservable, observable } from 'mobx';
import { setSessionItem, takeSessionItem } from '../../../platform/storage/legacyStorage';
import type { Id } from '../../../shared/records/common';
import type { OrderContact } from '../../../shared/records/order';
import type { CardPayment, CartPayment } from '../../../shared/records/payment';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { areAddressesSame } from '../../context/addressRules/addressRules';
import { PAYPAL_STATE } from '../../payment/builtIn/payPalState';
import { isPersonKnown } from '../steps/withPerson';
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

const NOTHING: OrderChoice = {
  contact: null,
  deliveryAddress: null,
  orderDeliveryInstructions: null,
  isBillingAddressSameAsDelivery: true,
  payment: {},
};

const KEY = 'kovra-order-choices';

/** What is being ordered, as the shopper had it before him when he pressed. */
interface Ordering {
  subject: string;
  shown: OrderSnapshot;
  /** Told for alcohol. */
  dateOfBirth?: string;
  /** The page that follows in place of the confirmation. */
  postCheckoutRoute?: string;
}

/** What outlives the page in its tab. */
interface Kept {
  made: [subject: string, choice: OrderChoice][];
  ordering?: Ordering;
}

/** Which card it is, without what one could pay with. */
const keptCard = ({ payment_instrument }: CardPayment = {}): CardPayment | undefined => {
  const { ext_id, ext_payer_id, id, last_four_digits, name, provider } = payment_instrument ?? {};
  return id ? { payment_instrument: { ext_id, ext_payer_id, id, last_four_digits, name, provider } } : undefined;
};

/** Who has taken out all gift cards of his placed order doesn't find them there again. */
const keptPayment = ({ auth_capture, external_auth, gift_cards, payment_type }: Partial<CartPayment>) => ({
  payment_type,
  auth_capture: keptCard(auth_capture),
  external_auth: keptCard(external_auth),
  gift_cards: gift_cards?.length === 0 ? gift_cards : undefined,
});

/**
 * What was chosen belongs to what it was chosen for: the shopper's own cart until it is ordered, or a placed order while he
 * changes it. Ids of carts don't tell them apart: they change when an order takes the cart's place, and when it goes.
 */
export class OrderChoices {
  private readonly made = observable.map<string, OrderChoice>({}, { deep: false });
  private ordering: Ordering | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'made'>(this, { made: false }, { deep: false });
  }

  /** Who leaves the checkout to pay elsewhere finds his choices when he comes back to it, in the same tab. */
  start() {
    const { cartService, rootScope, router } = this.services;
    const kept = takeSessionItem<Kept>(KEY);
    this.made.replace(kept?.made ?? []);
    this.ordering = kept?.ordering;
    cartService.dateOfBirth = kept?.ordering?.dateOfBirth;
    const firstPage = router.transitionService.onSuccess({}, (transition) => {
      firstPage();
      const { name = '' } = transition.to();
      if (name !== PAYPAL_STATE) this.orderingEnds();
      if (!name.startsWith('main.checkout')) this.forgetAll();
    });
    window.addEventListener('pagehide', () => this.keepInTab());
    rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggingOut') this.forgetAll();
    });
  }

  /** Of what is being ordered. An order leaves the cart before it has its confirmation. */
  get subject() {
    return this.ordering?.subject ?? this.subjectOf(this.services.cartStoreService.fields?.order?.id);
  }

  private subjectOf(order: Id = 'own') {
    return `${this.services.auth.user?.id} ${order}`;
  }

  get current(): OrderChoice {
    return this.made.get(this.subject) ?? NOTHING;
  }

  /** What was chosen for one address doesn't hold for another. */
  choose(changes: Partial<OrderChoice>) {
    const { deliveryAddress: before, orderDeliveryInstructions } = this.current;
    const { deliveryAddress: next } = changes;
    const isElsewhere = before && next && !areAddressesSame(before, next);
    const asked = isElsewhere && orderDeliveryInstructions && { leaveUnattended: null };
    this.made.set(this.subject, {
      ...this.current,
      ...(asked && { orderDeliveryInstructions: asked }),
      ...changes,
    });
  }

  /** Whatever becomes of the cart until `orderingEnds`, the choices stay those of this order. */
  orderingBegins(shown: OrderSnapshot, postCheckoutRoute?: string) {
    this.ordering = { subject: this.subject, shown, postCheckoutRoute };
  }

  get shown() {
    return this.ordering?.shown;
  }

  get postCheckoutRoute() {
    return this.ordering?.postCheckoutRoute;
  }

  orderingEnds() {
    this.ordering = undefined;
  }

  /**
   * The next order is somebody's own again, unless the account doesn't say who he is. Who fetches this one stays known, for
   * when it is changed.
   */
  ordered(order: Id) {
    const { contact } = this.current;
    const own = this.subjectOf();
    this.made.delete(this.subject);
    if (!contact) return;
    if (this.subject === own && !isPersonKnown(this.services)) this.made.set(own, { ...NOTHING, contact });
    this.made.set(this.subjectOf(order), { ...NOTHING, contact, orderedContact: contact });
  }

  /** What was chosen for an earlier change of it went with that one. */
  changeBegins(order: Id) {
    const subject = this.subjectOf(order);
    const { orderedContact = null } = this.made.get(subject) ?? NOTHING;
    this.made.set(subject, { ...NOTHING, contact: orderedContact, orderedContact });
  }

  private forgetAll() {
    this.made.clear();
    this.keepInTab();
  }

  private keepInTab() {
    const made = [...this.made].map(([subject, choice]) => [
      subject,
      { ...choice, payment: keptPayment(choice.payment) },
    ]);
    const { dateOfBirth } = this.services.cartService;
    setSessionItem(KEY, { made, ordering: this.ordering && { ...this.ordering, dateOfBirth } });
  }
}
