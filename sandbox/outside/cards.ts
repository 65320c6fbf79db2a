import { html } from 'hono/html';
import * as v from 'valibot';
import { ebtSessions } from '../ebt';
import { addCard, payersOf, returnsOf } from '../payments';
import { bodyOf, Refusal, type World } from '../world';
import type { OutsideArea } from './index';
import { page } from './page';

const ebtBody = v.object({ SessionId: v.string(), CardNumber: v.string(), Expiration: v.optional(v.string()) });

const cardField = html`<label>
  Card number
  <input name="number" inputmode="numeric" autocomplete="cc-number" required pattern="[0-9 ]{13,23}" />
</label>`;

const lastFour = (number: unknown) =>
  String(number ?? '')
    .replace(/\D/g, '')
    .slice(-4)
    .padStart(4, '0');

/** Whose card it is that a gateway is about to take. */
function payerOf(world: World, token: string) {
  const shopper = payersOf(world).get(token);
  if (!shopper) throw new Refusal(403, 40300, 'This payment has expired. Please start again.');
  return shopper;
}

/** The pages and services of card gateways: numbers of cards come here, so that no shop ever has them. */
export const cards: OutsideArea = (outside, world) => {
  outside.post('/ClientTokenizeCard', async (context) => {
    const { SessionId, CardNumber } = await bodyOf(context, ebtBody);
    if (!ebtSessions(world).has(SessionId)) return context.json({ ErrorMessage: 'Session expired', ErrorCode: '2' });
    if (!/^\d{16,20}$/.test(CardNumber)) return context.json({ ErrorMessage: 'Invalid card number', ErrorCode: '1' });
    ebtSessions(world).set(SessionId, CardNumber.slice(-4));
    return context.json({ ErrorMessage: 'Success', ErrorCode: '0' });
  });

  /** A card that goes from the gateway straight to the storefront server. */
  outside.post('/cards/:token', async (context) => {
    const card = await bodyOf(context, v.object({ last_four_digits: v.string() }));
    return context.json(addCard(payerOf(world, context.req.param('token')), card));
  });

  outside.get('/v1/securitytokens', (context) => {
    const query = context.req.query();
    const isValid = /^\d{13,19}$/.test(query['credit_card.card_number'] ?? '');
    const { 'credit_card.cardholder_name': cardholder_name, 'credit_card.exp_date': exp_date } = query;
    const token = { value: crypto.randomUUID(), cardholder_name, exp_date, type: query['credit_card.type'] };
    const reply = isValid
      ? { status: 201, results: { token } }
      : { status: 400, results: { Error: { messages: [{ description: 'Please check the card number.' }] } } };
    return context.body(`Payeezy.callback(${JSON.stringify(reply)});`, 200, { 'Content-Type': 'text/javascript' });
  });

  /** A page in a frame of the shop, which leads back to the shop's own with the answer. */
  outside.get('/', (context) => {
    const id = context.req.query('TransactionSetupID') ?? '';
    const target = returnsOf(world).get(id);
    if (!target) return context.notFound();
    const fields = { TransactionSetupID: id, TransactionID: id.slice(0, 8), PaymentAccountID: crypto.randomUUID() };
    const accepted = { LastFour: '4242', CardLogo: 'Visa', CVVResponseCode: 'M', AVSResponseCode: 'Y' };
    const answer = (status: string, more = {}) =>
      `${target}/vantiv?${new URLSearchParams({ HostedPaymentStatus: status, ...fields, ...more })}`;
    const body = html`<p>Visa ending in 4242</p>
      <a class="button" href="${answer('Complete', accepted)}">Use this card</a>
      <a class="button plain" href="${answer('Cancelled')}">Cancel</a>`;
    return context.html(page({ title: 'Add a card', owner: 'Vantiv', body }));
  });

  /** This one tells the shop through a page of the shop's, in a frame within its own. */
  outside.post('/customer/:action{addPayment|editPayment}', async (context) => {
    const { Token: token, number, leave } = (await context.req.parseBody()) as Record<string, string>;
    const shopper = payerOf(world, token ?? '');
    if (number) addCard(shopper, { last_four_digits: lastFour(number) });
    const told = number
      ? 'action=successfulSave'
      : leave
        ? 'action=cancel'
        : 'action=resizeWindow&width=400&height=650';
    const body = html`<form method="post">
        <input type="hidden" name="Token" value="${token}" />
        ${cardField}
        <button class="button">Save</button>
        <button class="button plain" name="leave" value="yes" formnovalidate>Cancel</button>
      </form>
      <iframe hidden title="Answer" src="${world.shopUrl}/misc/authorizeNetIFrameCommunicator.html#${told}"></iframe>`;
    return context.html(page({ title: 'Add a card', owner: 'Authorize.Net', body }));
  });

  outside.get('/paypal', (context) => {
    const answer = `${world.shopUrl}/checkout/paypal?paymentId=PAY-1&PayerID=ABC&token=EC-1`;
    return context.html(
      page({
        title: 'Pay for your groceries',
        owner: 'PayPal',
        body: html`<a class="button" href="${answer}">Pay now</a>
          <a class="button plain" href="${world.shopUrl}/checkout">Cancel</a>`,
      }),
    );
  });
};
