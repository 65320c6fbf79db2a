/*
 * Renders the hosted checkout and order pages as HTML. `getCheckoutState` works out the possible
 * timeslots, the selected one and the cart priced for it; `checkoutPage` turns that into a form,
 * and the routes call it again to detect changes. The form posts its entries back, and a page
 * rendered again receives them as `form`, so no entry is stored between requests. Checkout and
 * order pages share the helpers for product rows and totals.
 */
import dayjs from 'dayjs';
import { html } from 'hono/html';
import { toCents } from '../../app/shared/records/money';
import type { Order, OrderTotals } from '../../app/shared/records/order';
import type { TimeslotEntry } from '../../app/shared/records/store';
import type { UserAddress } from '../../app/shared/records/user';
import { addressesOf } from '../accounts/addresses';
import { getCart } from '../cart/cartState';
import type { HostedSession } from '../orders/hostedSessions';
import { toOrderTotals } from '../orders/orderLines';
import { createTimeslots, reservationOf } from '../orders/timeslots';
import type { World } from '../world';
import { type Markup, page } from './page';

const OWNER = 'Trellisco for Dunmore';

/**
 * A status without an entry is shown as "We are shopping for you.", and an order without a status
 * counts as `new`.
 */
const STATUS_TEXTS: Partial<Record<string, string>> = {
  new: 'We have your order and will start shopping soon.',
  done: 'Your order is ready.',
  shipped: 'Your order is with you. Enjoy!',
  cancelled: 'This order was cancelled.',
};

/**
 * A time alone can't be parsed, so it is put on a fixed day, which is not shown: "13:30" becomes
 * "1:30 PM".
 */
const formatTime = (time: string) => dayjs(`2000-01-01T${time}`).format('h:mm A');
const formatDate = (date: string) => dayjs(date).format('dddd, MMMM D');
const addressLine = ({ address1, city, province, postal_code }: UserAddress) =>
  `${address1}, ${city}, ${province} ${postal_code}`;

const addressOption = (address: UserAddress, selected?: string) =>
  html`<option value="${address.id}" ${String(address.id) === selected ? 'selected' : ''}>${addressLine(address)}</option>`;

/**
 * Puts the minus sign before the dollar sign: "-2.50" becomes "-$2.50".
 */
const dollars = (amount: string | null | undefined) => `$${amount}`.replace('$-', '-$');

/**
 * Leaves out amounts that are zero, missing or not numeric, since `Number` makes them 0 or NaN.
 * The total is shown even if it is "0.00".
 */
const row = (label: string, amount: string | null | undefined, isTotal = false) =>
  Number(amount) || isTotal
    ? html`<li class="${isTotal ? 'row total' : 'row'}"><span>${label}</span><span>${dollars(amount)}</span></li>`
    : '';

/** Returns the rows between products and total, and the total. */
function totalsRows({ fees = {}, reward_discounts = {}, ...totals }: OrderTotals) {
  // Amounts are positive here and get their minus sign when the rows are built, so discounts of
  // "3.00" appear as "-$3.00". Each entry of `reward_discounts` gets a row of its own.
  const reductions = [
    ['Discounts', totals.offer_total],
    ...Object.values(reward_discounts).map((amount) => ['Rewards', amount]),
    ['Credits', totals.credit_total],
    ['Refund', totals.refund_total],
  ] as const;
  // Original fees are only shown next to the reduced ones.
  const charges = Object.entries(fees).filter(([name]) => !name.startsWith('original_'));
  return html`<ul>
    ${reductions.map(([label, amount]) => row(label, Number(amount) ? `-${amount}` : ''))}
    ${charges.map(([name, amount]) => row(name.replaceAll('_', ' '), amount))}
    ${row('Tax', totals.tax_total)} ${row('Tip', totals.tip_total)} ${row('Total', totals.total, true)}
  </ul>`;
}

/**
 * Used for cart items and order items alike. `actual_quantity` falls back to the ordered quantity
 * while it is undefined, and the line total may come under either of two names.
 */
const itemRow = ({
  store_product,
  quantity,
  actual_quantity = quantity,
  sub_total,
  subtotal,
}: Order['order_items'][number]) => html`<li class="row">
  <img src="${store_product?.images.tile.small}" alt="" />
  <span class="grow">${store_product?.name}<br /><small>${store_product?.size_string} × ${actual_quantity}</small></span>
  <span>$${sub_total ?? subtotal}</span>
</li>`;

/**
 * Value of a timeslot in the form. `getCheckoutState` compares it with the posted `window`, and
 * the order route splits it at "/", so its format can't be changed here alone.
 */
const timeslotKey = ({ fulfillment_date, timeslot }: TimeslotEntry) => `${fulfillment_date}/${timeslot.id}`;

/**
 * Options of the timeslot field: the reserved timeslot (with an empty value), and the available ones, grouped by day.
 */
function timeslotOptions(available: TimeslotEntry[], reserved: TimeslotEntry | null, selected?: TimeslotEntry) {
  // The empty value tells the order route to keep the reservation. `reserved` and `selected` are
  // compared by identity, so the caller has to pass the same objects, not copies of them.
  const option = (entry: TimeslotEntry) => {
    const { fulfillment_date, timeslot } = entry;
    const fee = timeslot.is_free ? 'free' : `$${timeslot.delivery_fee}`;
    return html`<option value="${entry === reserved ? '' : timeslotKey(entry)}" ${entry === selected ? 'selected' : ''}>
      ${dayjs(fulfillment_date).format('ddd, MMM D')}, ${formatTime(timeslot.from_time)} to ${formatTime(timeslot.to_time)}, ${fee}
    </option>`;
  };
  // A `Set` keeps the order of first appearance, so the days follow the order of `available`.
  const days = [...new Set(available.map(({ fulfillment_date }) => fulfillment_date))];
  return html`${reserved && option(reserved)}
  ${days.map(
    (date) => html`<optgroup label="${formatDate(date)}">
      ${available.filter(({ fulfillment_date }) => fulfillment_date === date).map(option)}
    </optgroup>`,
  )}`;
}

/** Returns cart and timeslots. `shown` changes with the items (before "|") and with timeslot or total (after it). */
export function getCheckoutState(
  world: World,
  { cart: cartType, shopper }: HostedSession,
  form: Record<string, string>,
) {
  const { store, context } = shopper.user;
  // This first reading has no timeslot yet: the items and the alcohol flag are needed to find out
  // which timeslots are possible. The cart is read again below for the selected one.
  const { has_alcohol, items } = getCart(shopper, world, { cartType });
  // Made-to-order products need time for their preparation.
  const earliestTime = dayjs().add(Math.max(0, ...items.map((item) => item.store_product?.lead_time ?? 0)), 'minute');
  // The timeslot must start after the longest preparation has ended. At 10:00, with lead times of
  // 30 and 120 minutes, one from 12:00 is too early and one from 13:00 is possible. The date is
  // cut at "T", so that it can be joined with the start time.
  const isLateEnough = ({ fulfillment_date, timeslot }: TimeslotEntry) =>
    earliestTime.isBefore(`${fulfillment_date.split('T')[0]}T${timeslot.from_time}`);
  // Any intent other than delivery gets pickup timeslots. A cart with alcohol keeps just those
  // that allow it.
  const available = createTimeslots(context?.intent === 'delivery' ? 'delivery' : 'pickup').filter(
    (entry) => !entry.timeslot.unavailable && (entry.timeslot.allow_alcohol || !has_alcohol) && isLateEnough(entry),
  );
  const reservation = reservationOf(shopper);
  // A reservation that starts too early for the present cart counts as none, so another timeslot
  // gets selected.
  const reserved = reservation && isLateEnough(reservation) ? reservation : null;
  // The posted choice comes first, then the reservation, then the first available timeslot. An
  // empty `window` matches no key and so leads to the reservation. The result is undefined if
  // there is no timeslot at all.
  const selected = available.find((entry) => timeslotKey(entry) === form.window) ?? reserved ?? available[0];
  const cart = getCart(shopper, world, { withFees: true, timeslot: selected?.timeslot, cartType });
  const lines = cart.items.map(({ id, quantity }) => `${quantity} x ${id}`);
  // The arrays become text separated by commas, such as "7,pickup,3,2 x 51|12,25.00" for two of
  // item 51, timeslot 12 and a total of 25.00. Missing values leave an empty place. The checkout
  // route relies on the "|" to compare the items alone.
  const shown = `${[cart.order?.id, context?.intent, store?.id, ...lines]}|${[selected?.timeslot.id, cart.total]}`;
  return { reserved, available, selected, cart, shown };
}

/** `form` contains the values that the shopper has entered already. The total is that of the selected timeslot. */
export function checkoutPage(
  world: World,
  session: HostedSession,
  token: string,
  backToShop: Markup,
  form: Record<string, string> = {},
) {
  const { shopper } = session;
  const { store, context, id } = shopper.user;
  const isDelivery = context?.intent === 'delivery';
  const { reserved, available, selected, cart, shown } = getCheckoutState(world, session, form);
  if (!cart.items.length)
    return page({
      title: 'Your cart is empty',
      owner: OWNER,
      body: html`<p>Fill it first, then come back.</p>${backToShop}`,
    });

  const addresses = addressesOf(shopper);
  // Filled with the earlier entry, so that nothing typed is lost when the page is rendered again.
  // The `html` template escapes the value.
  const field = (name: string, label: string) =>
    html`<label>${label}<input name="${name}" required value="${form[name] ?? ''}" /></label>`;

  // The field names have to match what the order route reads: `address` for the id of a stored
  // address, or the single parts if the shopper has none. The address of the shopping context is
  // preselected until the form contains another choice.
  const fulfillment = isDelivery
    ? html`<h2>Delivery</h2>
        ${
          addresses.length
            ? html`<label>Deliver to<select name="address">
                ${addresses.map((address) => addressOption(address, form.address ?? String(context?.address_id)))}
              </select></label>`
            : html`${field('address1', 'Street address')}
                <div class="pair">${field('city', 'City')}${field('postal_code', 'Zip code')}</div>`
        }`
    : html`<h2>Pickup</h2>
        <p>${store?.name}<br /><small>${store && addressLine(store.address)}</small></p>`;

  // The hidden `shown` lets the next request notice a changed cart. Selecting a time points the
  // form to the route without `/order` and submits it, which loads the fees and total of that
  // time. `form.submit()` skips the browser's validation, so this works while required fields are
  // still empty. "Card" is always marked as checked; if "cash" is marked too, the browser keeps
  // the later one.
  return page({
    title: 'Checkout',
    owner: OWNER,
    body: html`
      ${form.error ? html`<p class="error" role="alert">${form.error}</p>` : ''}
      <form method="post" action="/hosted/checkout/${id}/order">
        <input type="hidden" name="auth_token" value="${token}" />
        <input type="hidden" name="shown" value="${shown}" />
        ${fulfillment}
        <label>
          Time
          <select name="window" onchange="form.action = '/hosted/checkout/${id}'; form.submit()">
            ${timeslotOptions(available, reserved, selected)}
          </select>
        </label>
        ${
          cart.has_alcohol
            ? html`<label>Date of birth<input name="birthday" type="date" required value="${form.birthday ?? ''}" /></label>`
            : ''
        }
        <h2>Payment</h2>
        <label class="choice"><input type="radio" name="payment" value="card" checked /> Visa ending in 4242</label>
        ${
          isDelivery
            ? ''
            : html`<label class="choice">
                <input type="radio" name="payment" value="cash" ${form.payment === 'cash' ? 'checked' : ''} /> Pay at the store
              </label>`
        }
        <h2>Your cart</h2>
        <ul>${cart.items.map(itemRow)}</ul>
        ${totalsRows(toOrderTotals(cart, toCents(cart.offer_total)))}
        <button class="button">Place order</button>
      </form>
      <a class="button plain" href="${world.shopUrl}/">Back to the shop</a>
    `,
  });
}

/**
 * An empty `backToShop` leaves out the link, as the tracking page needs it.
 */
export function orderPage(title: string, order: Order, backToShop: Markup | '') {
  const { timeslot, estimated_totals, final_totals, fulfillment_type, fulfillment_date = '', store } = order;
  const isDelivery = fulfillment_type === 'delivery';
  // If the title is this name already, the heading over the items says "Your groceries" instead of
  // repeating it. The confirmation has another title, so its heading shows the order number.
  const name = `Order ${order.id}`;
  // Final totals replace the estimated ones as soon as the order has them.
  const totals = final_totals ?? estimated_totals;
  // A child item gets its own row right after its parent: A with child B, followed by C, gives A,
  // B, C.
  const items = order.order_items.flatMap((item) => (item.child_order_item ? [item, item.child_order_item] : item));
  const timeRange = timeslot && `between ${formatTime(timeslot.from_time)} and ${formatTime(timeslot.to_time)}`;
  return page({
    title,
    owner: OWNER,
    body: html`
      <p role="status">${STATUS_TEXTS[order.status ?? 'new'] ?? 'We are shopping for you.'}</p>
      <p>
        <strong>${isDelivery ? 'Delivery' : `Pickup at ${store?.name}`}</strong><br />
        ${formatDate(fulfillment_date)} ${timeRange}
      </p>
      <h2>${title === name ? 'Your groceries' : name}</h2>
      <ul>${items.map(itemRow)}</ul>
      ${totals && totalsRows(totals)}
      ${backToShop}
    `,
  });
}
