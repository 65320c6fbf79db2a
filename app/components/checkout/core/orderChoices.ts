import { makeAutoObservable, observable } from 'mobx';
import { inTab } from '../../../platform/storage/legacyStorage';
import type { OrderContact } from '../../../shared/records/order';
import type { CartPayment } from '../../../shared/records/payment';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { areAddressesSame } from '../../context/addressRules/addressRules';

/** Who fetches an order from the store. */
export interface CheckoutContact extends OrderContact, Pick<UserAddress, 'address1' | 'postal_code'> {
  primary_number_key?: string;
}

/** What a shopper has settled for one order. It is replaced, never written into. */
export interface Choices {
  /** Whom he has named. Otherwise it is he himself. */
  contact: CheckoutContact | null;
  deliveryAddress: UserAddress | null;
  /** Nothing before he was asked, and null in it before he has answered. */
  orderDeliveryInstructions: { leaveUnattended: boolean | null } | null;
  isBillingAddressSameAsDelivery: boolean;
  /** The server hears of it with the order. */
  payment: Partial<CartPayment>;
}

const NOTHING: Choices = {
  contact: null,
  deliveryAddress: null,
  orderDeliveryInstructions: null,
  isBillingAddressSameAsDelivery: true,
  payment: {},
};

const KEY = 'kovra-order-choices';

/**
 * What was chosen belongs to what it was chosen for: the shopper's own cart until it is ordered, or a placed order while he
 * changes it. Ids of carts don't tell them apart: they change when an order takes the cart's place, and when it goes.
 */
export class OrderChoices {
  private readonly made = observable.map<string, Choices>({}, { deep: false });
  private ordering: string | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'made'>(this, { made: false }, { deep: false });
  }

  /** Who leaves the checkout to pay elsewhere finds his choices when he comes back to it, in the same tab. */
  start() {
    const { rootScope, router } = this.services;
    for (const [key, choices] of inTab(takeKept) ?? []) this.made.set(key, choices);
    const firstPage = router.transitionService.onSuccess({}, (transition) => {
      firstPage();
      if (!transition.to().name?.startsWith('main.checkout')) this.forgetAll();
    });
    window.addEventListener('pagehide', () => this.keepInTab());
    rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggingOut') this.forgetAll();
    });
  }

  /** Of what is being ordered. An order leaves the cart before it has its confirmation. */
  get subject() {
    const { auth, cartStoreService } = this.services;
    return this.ordering ?? `${auth.user?.id} ${cartStoreService.fields?.order?.id ?? 'own'}`;
  }

  get current(): Choices {
    return this.made.get(this.subject) ?? NOTHING;
  }

  /** What was chosen for one address doesn't hold for another. */
  choose(changes: Partial<Choices>) {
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
  orderingBegins() {
    this.ordering = this.subject;
  }

  orderingEnds() {
    this.ordering = undefined;
  }

  /** The next order is somebody's own again. */
  ordered() {
    this.made.delete(this.subject);
  }

  private forgetAll() {
    this.made.clear();
    this.keepInTab();
  }

  /** Cards stay out of it. */
  private keepInTab() {
    const kept = [...this.made].map(([key, choices]) => [key, { ...choices, payment: {} }]);
    inTab((tab) => (kept.length ? tab.setItem(KEY, JSON.stringify(kept)) : tab.removeItem(KEY)));
  }
}

function takeKept(tab: Storage): [string, Choices][] {
  const kept = JSON.parse(tab.getItem(KEY) ?? '[]');
  tab.removeItem(KEY);
  return kept;
}
