/*
 * Turns the shop's records into the fields of analytics events. An event picks entries from
 * `ANALYTICS_PAYLOAD_FIELDS`, and each entry is a function from the collected `Sources` to a small
 * part of the payload. Entries made by `createField` name the sources that they need and throw if
 * one is absent, so a caller must pass `null` for something that it knows to be empty. The record
 * functions copy chosen properties, so that an event doesn't carry a whole order, offer or
 * timeslot.
 */
import type { ShoppingList } from '../../shared/records/cart';
import type { Offer } from '../../shared/records/offer';
import type { Order } from '../../shared/records/order';
import type { Timeslot, TimeslotEntry } from '../../shared/records/store';
import type { User } from '../../shared/records/user';
import type { EventFields } from '../dispatcher/analyticsEvent';
import type { Analytics } from '../service/analytics';
import { type Line, lineRecord, type ProductItem } from '../service/records';

/**
 * Values that payload fields are built from. `null` is a valid value, but if a needed source is missing, the event is
 * not sent.
 */
export interface Sources {
  analyticsService?: Analytics;
  /**
   * `null` if there is no cart. `CART_ID` and `ITEM_DETAILS` then give `undefined` values instead
   * of throwing.
   */
  cart?: ShoppingList | null;
  /** `false` for a flow without an id. */
  checkoutUUID?: string | null | false;
  offer?: Offer | null;
  /**
   * Takes precedence over `offer` when both are given.
   */
  offers?: readonly Offer[];
  /** Cart item through which the offer was found. */
  offerOrigin?: Line | null;
  order?: Order | null;
  payment?: { gift_cards?: readonly { amount?: unknown }[] | null; payment_type?: string | null } | null;
  reservation?: TimeslotEntry | null;
  success?: boolean;
  timeslot?: Timeslot | null;
  tip?: { option?: unknown; customAmount?: unknown } | null;
  upsellProducts?: readonly ProductItem[];
  /** Path of the page. */
  urlSlug?: string | null;
  user?: User | null;
}

export type PayloadField = (sources: Sources) => EventFields;

/** Creates a field that throws if one of the needed sources is missing. */
const createField =
  (needed: readonly (keyof Sources)[], make: (sources: Required<Sources>) => EventFields): PayloadField =>
  (sources) => {
    // Tests for the key, not for the value: `{ tip: null }` passes and `{}` throws. Only the first
    // missing name is reported.
    const missing = needed.find((name) => !(name in sources));
    if (missing) throw new Error(`\nMissing source for checkout analytics! Expected: "${missing}"`);
    // The cast removes `undefined` from the types but not `null`, so the field functions still
    // have to allow for `null`.
    return make(sources as Required<Sources>);
  };

/** An offer in a cart contains the original offer record. */
function offerRecord(offer: Offer & { offer?: Partial<Offer> }) {
  // The name and type of the nested original win, with `||`, so an empty one falls back to the
  // outer offer. The reward is merged with that of the progress on top: `{ type: 'discount',
  // value: 3 }` and `{ value: 5 }` give `{ type: 'discount', value: 5 }`. `offerReward` holds the
  // progress part alone.
  const { offer: originalOffer, offer_progress: progress } = offer;
  return {
    clipped: offer.clipped,
    completion_count: progress?.completion_count,
    condition: offer.condition ?? progress?.condition,
    description: offer.description,
    days: (offer as { days?: unknown }).days,
    id: offer.id,
    limit_basket: offer.limit_basket,
    name: originalOffer?.name || offer.name,
    offerReward: progress?.reward,
    promo_code: offer.promo_code,
    reward: progress?.reward ? { ...offer.reward, ...progress.reward } : offer.reward,
    source: offer.source,
    terms: offer.terms,
    type: originalOffer?.offer_type || offer.offer_type,
  };
}

/**
 * The items go through the analytics service, so that they have the same shape as other product
 * lists. A property added to `Order` isn't sent until it is listed here.
 */
const orderRecord = (order: Order, analytics: Analytics) => ({
  customer_comment: order.customer_comment,
  customer_first_order: order.customer_first_order,
  estimated_totals: order.estimated_totals,
  fulfillment_date: order.fulfillment_date,
  fulfillment_type: order.fulfillment_type,
  id: order.id,
  order_items: analytics.getProductListAnalytics(order.order_items),
  payment_type: order.payment_type,
  status: order.status,
  store: order.store,
  timeslot: order.timeslot,
});

/**
 * Called only for a slot that exists: the field passes `null` through by itself.
 */
const timeslotRecord = (slot: Timeslot) => ({
  allow_alcohol: slot.allow_alcohol,
  day_of_week: slot.day_of_week,
  from_time: slot.from_time,
  id: slot.id,
  shop_fee: slot.shop_fee,
  source: slot.source,
  to_time: slot.to_time,
  unavailable: slot.unavailable,
  within_hours: slot.within_hours,
});

/** Omits the street address. */
function contextRecord({ context = {} }: User) {
  // The address id is left out as well, and so is the intent, which `INTENT` sends as
  // `fulfillment`. Everything else in the context is passed on, so a new private property has to
  // be added to this list. A user without a context gives an empty record.
  const { intent, street_address, address_id, ...record } = context;
  return record;
}

const getSourceType = (path?: string | null) => {
  // Must come first, since cart paths also start with `/checkout/`. For example, `/checkout/cart`
  // gives `CART`, `/checkout/payment` gives `CHECKOUT`, and `/checkout` without a further slash
  // gives `undefined`.
  if (path?.startsWith('/checkout/cart')) return 'CART';
  return path?.startsWith('/checkout/') ? 'CHECKOUT' : undefined;
};

/**
 * A nullable source stays `null` in the event, as in `order && …`, which tells "none" from "not
 * given". `INSTANCE` differs: `false` leaves `checkout_id` out, while `null` is sent. Of a gift
 * card only the amount is passed on. `SOURCE_VALUE` has a path for checkout pages only, so a cart
 * page sends the type `CART` without a value. `OFFER_DETAILS` looks for a list first, and an empty
 * one counts, giving `offers: []`.
 */
export const ANALYTICS_PAYLOAD_FIELDS = {
  CART: {
    CART_ID: createField(['cart'], ({ cart }) => ({ cart_id: cart?.cart_instance_id })),
    INFO_ANALYTICS: createField(['analyticsService', 'cart'], ({ analyticsService, cart }) => ({
      cart: analyticsService.getCartInfoAnalytics(cart as ShoppingList),
    })),
    ITEM_DETAILS: createField(['cart'], ({ cart }) => ({ item_details: cart?.items.map(lineRecord) })),
    INTENT: createField(['user'], ({ user }) => ({ fulfillment: user?.context?.intent })),
  },
  CHECKOUT: {
    CONTEXT: createField(['user'], ({ user }) => ({ context: user && contextRecord(user) })),
    ORDER: createField(['analyticsService', 'order'], ({ analyticsService, order }) => ({
      order: order && orderRecord(order, analyticsService),
    })),
    PAYMENT: createField(['payment'], ({ payment }) => ({
      payment: payment && {
        gift_cards: payment.gift_cards?.map(({ amount }) => ({ amount })) ?? null,
        payment_type: payment.payment_type ?? null,
      },
    })),
    SHOP: createField(['user'], ({ user }) => ({ shop: user?.store })),
    TIP: createField(['tip'], ({ tip }) => ({ tip: tip && { option: tip.option, customAmount: tip.customAmount } })),
    UPSELL_ITEMS: createField(['analyticsService', 'upsellProducts'], ({ analyticsService, upsellProducts }) => ({
      upsell_products: analyticsService.getProductListAnalytics(upsellProducts),
    })),
  },
  FLOW: {
    INSTANCE: createField(['checkoutUUID'], ({ checkoutUUID }) =>
      checkoutUUID === false ? {} : { checkout_id: checkoutUUID },
    ),
    SOURCE_TYPE: createField(['urlSlug'], ({ urlSlug }) => ({ source_type: getSourceType(urlSlug) })),
    SOURCE_VALUE: createField(['urlSlug'], ({ urlSlug }) => ({
      source_value: getSourceType(urlSlug) === 'CHECKOUT' ? urlSlug : undefined,
    })),
  },
  OFFER: {
    /** One offer, or `offers` for a list. */
    OFFER_DETAILS: (sources: Sources) =>
      sources.offers
        ? { offers: sources.offers.map(offerRecord) }
        : createField(['offer'], ({ offer }) => ({ offer: offer && offerRecord(offer) }))(sources),
    OFFER_ORIGIN: createField(['offerOrigin'], ({ offerOrigin }) => ({
      offer_via_item: offerOrigin && lineRecord(offerOrigin),
    })),
  },
  RESERVATION: {
    FULFILLMENT_DATE: createField(['reservation'], ({ reservation }) => ({
      fulfillment_date: reservation?.fulfillment_date,
    })),
  },
  TIMESLOT: {
    TIMESLOT_DETAILS: createField(['timeslot'], ({ timeslot }) => ({ timeslot: timeslot && timeslotRecord(timeslot) })),
  },
} as const;
