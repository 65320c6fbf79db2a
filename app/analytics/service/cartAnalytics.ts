/*
 * Turns cart changes into analytics events, holding back the latest change so that quick repeated
 * clicks become one event. Add, remove and update calls all end in `addChange`, which either
 * merges into `pending` or sends it and starts a new one. The timer or the `leaving` broadcast
 * then triggers `sendPending`, and `sendChange` builds the fields. The previous item is captured
 * at the time of the change, but the cart id, intent and impressions are read when the event is
 * sent. The scope methods only delegate to `AnalyticScopes`.
 */
import { dequal } from 'dequal';
import type { CartItem } from '../../shared/records/cart';
import type { StoreProduct } from '../../shared/records/product';
import type { Services } from '../../shell/services';
import type { EventFields } from '../dispatcher/analyticsEvent';
import { AnalyticScopes } from './analyticScopes';

type ChangeArguments = [
  product: StoreProduct,
  quantity: number,
  index?: number,
  location?: string,
  locationValue?: unknown,
  extraData?: EventFields,
];

/** Change that later clicks may be merged into. `prevCartItem` is the item before the change. */
interface PendingChange {
  info: {
    product: StoreProduct;
    index?: number;
    prevCartItem?: CartItem;
    location?: string;
    locationValue?: unknown;
    extraData: EventFields;
  };
  action: 'ADD' | 'REMOVE';
  quantity: number;
}

/** Milliseconds in which equal changes are merged into one event. */
const MERGE_TIME = 2000;

const EVENTS = { ADD: 'store.add_to_cart', REMOVE: 'store.remove_from_cart' };
const WEIGHTS = ['LB', 'KG'];

/**
 * Events for changes to the cart or, in the store, to the list. Must be called before each change, because the events
 * contain the previous quantity.
 */
export class CartAnalytics {
  private readonly scopes = new AnalyticScopes();
  private pending: PendingChange | undefined;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly services: Services) {
    // Without this, a change still waiting for its timer would be lost when the page unloads.
    services.rootScope.on('leaving', () => this.sendPending());
  }

  createNewAnalyticScope() {
    return this.scopes.create();
  }

  destroyAnalyticScope(scope: string) {
    this.scopes.destroy(scope);
  }

  findAnalyticScope(element: Element | null): string | null {
    // `closest` starts at the element itself, so the innermost scope wins. Gives null without an
    // element or a surrounding scope.
    return element?.closest('[data-analytic-scope]')?.getAttribute('data-analytic-scope') ?? null;
  }

  registerAddToCart(scope: string | null, element: Element) {
    this.scopes.register(scope, element);
  }

  getCornerDistanceInScope(scope: string | null, index?: number) {
    return this.scopes.getGridPosition(scope, index);
  }

  addItem(...change: ChangeArguments) {
    this.addChange('ADD', change);
  }

  removeItem(...change: ChangeArguments) {
    this.addChange('REMOVE', change);
  }

  /** `quantity` is the new total. */
  updateQuantity(...change: ChangeArguments) {
    const [product, quantity] = change;
    // A product that is not in the cart counts as 0, so going from 0 to 1 is an ADD and from 3 to
    // 2 a REMOVE. An unchanged quantity also counts as REMOVE.
    const previousQuantity = this.services.cartService.getItem(product)?.quantity ?? 0;
    this.addChange(quantity > previousQuantity ? 'ADD' : 'REMOVE', change);
  }

  /** Sends the pending change without waiting for more clicks. */
  private sendPending() {
    clearTimeout(this.timer);
    const { pending } = this;
    // Cleared before sending, so a later timer or `leaving` broadcast can't send the same change
    // twice.
    this.pending = undefined;
    if (pending) this.sendChange(pending);
  }

  private sendChange({ info, action, quantity }: PendingChange) {
    const { analytics, auth } = this.services;
    const { product, location } = info;
    analytics.logSegmentEvent(EVENTS[action], {
      ...this.getItemFields(info),
      ...this.getAmounts({ info, action, quantity }),
      ...(action === 'ADD' && this.getAttribution(product)),
    });
    const { intent } = auth.getContext();
    // The product event goes out once per merged change and carries no quantity, unlike the named
    // event above.
    if (action === 'ADD') analytics.logProductAddToCart(product, location, intent);
    else analytics.logProductRemoveFromCart(product, location, intent);
  }

  private addChange(
    action: PendingChange['action'],
    [product, quantity, index, location, locationValue, extraData = {}]: ChangeArguments,
  ) {
    const prevCartItem = this.services.cartService.getItem(product);
    const info = { product, index, prevCartItem, location, locationValue, extraData };
    // `info` is compared by content, including the previous cart item. Two adds of 1 merge into a
    // quantity of 2 only while the cart item is still the same; once it has changed, the second
    // add starts its own event.
    if (this.pending?.action === action && dequal(this.pending.info, info)) this.pending.quantity += quantity;
    else {
      // The older change goes out first, which keeps events in the order of the clicks.
      this.sendPending();
      this.pending = { info, action, quantity };
    }
    // Each change restarts the wait. Mergeable clicks at 0 and 1500 ms are sent together at 3500
    // ms.
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.sendPending(), MERGE_TIME);
  }

  private getItemFields({ product, index, location, locationValue, extraData }: PendingChange['info']): EventFields {
    const { analytics, auth, cartService } = this.services;
    const { id, cart_instance_id } = cartService.cart ?? {};
    // In the store the cart's `id` is used, elsewhere `cart_instance_id` if there is one.
    // `extraData` is spread last, so it overrides equally named fields.
    return {
      cart_id: auth.intent.inStore() ? id : (cart_instance_id ?? id),
      uom: getUnit(product),
      source: location,
      source_value: locationValue,
      ...analytics.getProductInfoAnalytics(product, index),
      ...extraData,
    };
  }

  private getAmounts({ info: { product, prevCartItem }, action, quantity }: PendingChange): EventFields {
    const before = prevCartItem?.quantity ?? 0;
    const isInCart = this.services.cartService.getItem(product);
    // For products sold by weight, `quantity` is the new total.
    const isTotal = product.order_by_weight && isInCart && product.product_config?.config_type !== 'prep_style';
    // Example: going from 1.5 to a total of 2 gives 0.5, sent as "+0.5". If the total equals the
    // previous weight, the difference is 0 and `quantity` itself is used.
    const amount = isTotal && before ? Math.abs(before - quantity) || quantity : quantity;
    // Removes floating point errors.
    const delta = `${action === 'ADD' ? '+' : '-'}${Number(amount.toFixed(4))}`;
    // The unit decides the field names: LB and KG report weights, other units report quantities.
    return WEIGHTS.includes(getUnit(product))
      ? { delta_weight: delta, previous_weight: before }
      : { delta, previous_quantity: before };
  }

  /** Impressions that may have led to the purchase. */
  private getAttribution({ id }: StoreProduct): EventFields {
    const { analytics, cartService } = this.services;
    const items = cartService.cart?.items ?? [];
    const placement = analytics.getActivePlacementImpression();
    const featured = analytics.getFeaturedProductImpression(id);
    return {
      cart_is_empty: items.length === 1 && items[0]?.quantity === 1,
      ...placement,
      ...featured,
    };
  }
}

/**
 * The unit is upper-cased because `WEIGHTS` is matched exactly. Only a null or undefined unit
 * falls back to LB or EA.
 */
const getUnit = ({ display_uom, order_by_weight }: StoreProduct) =>
  display_uom?.toUpperCase() ?? (order_by_weight ? 'LB' : 'EA');
