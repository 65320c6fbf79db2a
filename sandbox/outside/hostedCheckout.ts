/*
 * Serves the checkout and order pages that a shopper reaches from the shop with a token. The token
 * selects a hosted session, which supplies the shopper, the type of cart and the destination.
 * Selecting a time posts the form to the checkout route, which renders the page again. Placing the
 * order posts it to the `/order` route, which reserves the time, places the order and keeps it in
 * the session.
 */
import type { Context } from 'hono';
import { html } from 'hono/html';
import type { Order } from '../../app/shared/records/order';
import { addressesOf } from '../accounts/addresses';
import { cartStateOf } from '../cart/cartState';
import { placeOrder } from '../orders/checkout';
import { type HostedSession, hostedSessionsOf } from '../orders/hostedSessions';
import { findOrder } from '../orders/orderRecords';
import { reservationOf, reserveById } from '../orders/timeslots';
import { HttpError } from '../world';
import { checkoutPage, getCheckoutState, orderPage } from './hostedPages';
import type { OutsideRouteModule } from './index';

const CHANGED_MESSAGE = 'Your order has changed meanwhile. Please look it over before you place it.';

/** The hosted checkout and the hosted order pages of Trellisco. */
export const hostedCheckout: OutsideRouteModule = (outside, world) => {
  const backToShop = html`<a class="button" href="${world.shopUrl}/">Back to the shop</a>`;

  // The shopper comes from the session of the token, not from the `:user` part of the path. An
  // unknown token ends the request with status 403 before a route does anything.
  async function readRequest(
    context: Context,
  ): Promise<{ form: Record<string, string>; session: HostedSession; token: string }> {
    const form = (await context.req.parseBody()) as Record<string, string>;
    const token = form.auth_token ?? '';
    const session = hostedSessionsOf(world).get(token);
    if (!session) throw new HttpError(403, 40300, 'Please come here from the shop.');
    return { form, session, token };
  }

  outside.post('/hosted/checkout/:user', async (context) => {
    const { form, session, token } = await readRequest(context);
    // Selecting another time reloads the page. Its cart may have changed in another tab.
    const [currentItems] = getCheckoutState(world, session, form).shown.split('|');
    // Just the part before "|" is compared, because selecting another time changes the part after
    // it. The first visit from the shop has no `shown` and gets no message.
    if (form.shown && form.shown.split('|')[0] !== currentItems) form.error = CHANGED_MESSAGE;
    return context.html(checkoutPage(world, session, token, backToShop, form));
  });

  outside.post('/hosted/checkout/:user/order', async (context) => {
    const { form, session, token } = await readRequest(context);
    const { shopper } = session;
    const showConfirmation = (order: Order) => context.html(orderPage('Thank you for your order!', order, backToShop));
    // A double click sends the form twice.
    if (session.placedOrder) return showConfirmation(session.placedOrder);
    try {
      // Here the whole value has to match, so a changed timeslot or total stops the order too.
      // Throwing inside the `try` brings the shopper back to the filled form.
      if (form.shown && form.shown !== getCheckoutState(world, session, form).shown)
        throw new HttpError(409, 40900, CHANGED_MESSAGE);
      const [date = '', id] = (form.window ?? '').split('/');
      // An empty `window` is the value of the reserved timeslot, so that reservation is kept. Any
      // other value, such as a date followed by "/12", reserves timeslot 12 of that date.
      if (form.window || !reservationOf(shopper)) reserveById(shopper, date, Number(id));
      // Form values are text, so the ids are compared as strings. If none matches, the address
      // typed into the form is used.
      const storedAddress = addressesOf(shopper).find((address) => String(address.id) === form.address);
      const order = placeOrder(world, shopper, {
        isHosted: true,
        cartId: session.cart && cartStateOf(shopper).ids[session.cart],
        birthday: form.birthday,
        address: storedAddress ?? {
          address1: form.address1,
          city: form.city,
          province: 'NC',
          postal_code: form.postal_code,
        },
        payment:
          form.payment === 'cash'
            ? { payment_type: 'cash', payment_instruments: [] }
            : { payment_type: 'auth_capture', payment_instruments: [{ provider: 'Visa', last_four_digits: '4242' }] },
      });
      // Set after the order was placed, so a failed attempt leaves it empty and the shopper can
      // try again.
      session.placedOrder = order;
      return showConfirmation(order);
    } catch (error) {
      if (!(error instanceof HttpError)) throw error;
      return context.html(checkoutPage(world, session, token, backToShop, { ...form, error: error.message }), 400);
    }
  });

  outside.post('/hosted/orders/:user', async (context) => {
    const { session } = await readRequest(context);
    // The last segment of the destination is the order id: "/orders/17" looks up "17".
    const order = findOrder(world, session.shopper, session.destination.split('/').at(-1) ?? '');
    return context.html(orderPage(`Order ${order.id}`, order, backToShop));
  });
  /** The order tracking link, without a link back to the shop. */
  outside.get('/hosted/follow/:token', (context) => {
    const session = hostedSessionsOf(world).get(context.req.param('token'));
    if (!session) return context.notFound();
    const order = findOrder(world, session.shopper, session.destination.split('/').at(-1) ?? '');
    return context.html(orderPage(`Order ${order.id}`, order, ''));
  });
  outside.get('/hosted/sign-out', (context) => context.redirect(`${world.shopUrl}/`));
};
