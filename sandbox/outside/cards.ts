/*
 * Simulates the pages and APIs of several payment providers. Each route ties a request to a
 * shopper or a payment through an id or token issued elsewhere, and rejects unknown ones. Entered
 * cards go through tokenizeCard, and the result is returned as a token, added to the shopper's
 * wallet or passed on in a redirect. The providers differ mostly in how they report back: as JSON,
 * as a script, by redirect or through a nested iframe.
 */
import { html } from 'hono/html';
import * as v from 'valibot';
import { redeemToken, tokenizeCard } from '../payment/cardVault';
import { ebtSessions } from '../payment/ebt';
import { returnUrlsOf, shoppersByPayerToken } from '../payment/payments';
import { addCard, payPalPayments, removeCard, storedCards } from '../payment/wallet';
import { HttpError, parseJsonBody, type World } from '../world';
import type { OutsideRouteModule } from './index';
import { page } from './page';

const ebtBody = v.object({ SessionId: v.string(), CardNumber: v.string(), Expiration: v.optional(v.string()) });

/**
 * parseBody can also return files; this type treats the fields as text that may be missing.
 */
type Form = Record<string, string | undefined>;

/**
 * Shared by two forms, whose handlers read the inputs by these names.
 */
const cardInputs = html`<label>
    Card number
    <input name="number" inputmode="numeric" autocomplete="cc-number" required />
  </label>
  <label>
    MM/YY
    <input name="expiry" inputmode="numeric" autocomplete="cc-exp" required />
  </label>
  <label>
    CVC
    <input name="cvc" inputmode="numeric" autocomplete="cc-csc" required />
  </label>`;

/**
 * Throws instead of returning undefined, so callers can use the shopper right away.
 */
function getPayer(world: World, token: string) {
  const shopper = shoppersByPayerToken(world).get(token);
  if (!shopper) throw new HttpError(403, 40300, 'This payment has expired. Please start again.');
  return shopper;
}

/** Pages and APIs of payment providers. Only they receive card numbers. */
export const cards: OutsideRouteModule = (outside, world) => {
  outside.post('/ClientTokenizeCard', async (context) => {
    const { SessionId, CardNumber } = await parseJsonBody(context, ebtBody);
    if (!ebtSessions(world).has(SessionId)) return context.json({ ErrorMessage: 'Session expired', ErrorCode: '2' });
    // Accepts digits only, without spaces. Failures are reported with status 200 and an ErrorCode
    // in the body, so callers have to read the code.
    if (!/^\d{16,20}$/.test(CardNumber)) return context.json({ ErrorMessage: 'Invalid card number', ErrorCode: '1' });
    // Replaces the value of the session with the last four digits, so the full number isn't kept
    // there.
    ebtSessions(world).set(SessionId, CardNumber.slice(-4));
    return context.json({ ErrorMessage: 'Success', ErrorCode: '0' });
  });

  /** The provider sends this card directly to the storefront API. */
  outside.post('/cards/:payer', async (context) => {
    const { token } = await parseJsonBody(context, v.object({ token: v.string() }));
    // The payer is looked up first, so an unknown one fails before the token is redeemed. ext_id
    // comes after the spread and therefore wins over a field of the same name.
    const card = addCard(getPayer(world, context.req.param('payer')), { ...redeemToken(world, token), ext_id: token });
    return context.json({ ext_id: card.ext_id });
  });

  outside.get('/v1/securitytokens', (context) => {
    const query = context.req.query();
    const name = query['credit_card.cardholder_name'] ?? '';
    const exp_date = query['credit_card.exp_date'] ?? '';
    let reply: object;
    // Every error becomes part of the reply, unlike on the pages below, which only show an
    // HttpError and rethrow the rest.
    try {
      const { token: value } = tokenizeCard(world, {
        number: query['credit_card.card_number'] ?? '',
        expiry: exp_date,
        cvc: query['credit_card.cvv'] ?? '',
        name,
      });
      const token = { value, cardholder_name: name, exp_date, type: query['credit_card.type'] };
      reply = { status: 201, results: { token } };
    } catch (error) {
      const messages = [{ description: error instanceof HttpError ? error.message : String(error) }];
      reply = { status: 400, results: { Error: { messages } } };
    }
    // The reply is a script that calls a function of the page. Browsers don't run scripts that
    // arrive with an error status, so the real status is inside the reply, and the response itself
    // is a 200.
    return context.body(`Payeezy.callback(${JSON.stringify(reply)});`, 200, { 'Content-Type': 'text/javascript' });
  });

  /** Vantiv: a page in an iframe, which redirects to a page of the shop with the result. */
  outside.on(['GET', 'POST'], '/', async (context) => {
    const id = context.req.query('TransactionSetupID') ?? '';
    const target = returnUrlsOf(world).get(id);
    if (!target) return context.notFound();
    // Both results, completed and cancelled, return to the shop through this address. The
    // transaction id is simply the start of the setup id.
    const buildReturnUrl = (status: string, more = {}) => {
      const fields = { HostedPaymentStatus: status, TransactionSetupID: id, TransactionID: id.slice(0, 8), ...more };
      return `${target}/vantiv?${new URLSearchParams(fields)}`;
    };
    let errorText = '';
    // GET skips this block and shows the form. POST either redirects with the token or, if the
    // card is rejected, falls through to the form with an error. The form has no action, so it
    // posts to the same address and keeps the setup id in the query.
    if (context.req.method === 'POST') {
      const { number = '', expiry = '', cvc = '' } = (await context.req.parseBody()) as Form;
      try {
        const { card, token } = tokenizeCard(world, { number, expiry, cvc });
        const { last_four_digits: LastFour = '', provider: CardLogo = '' } = card;
        // The security code 999 is a way to test a mismatch: it changes the CVV code of the
        // result, though the card is tokenized all the same.
        const codes = { CVVResponseCode: cvc === '999' ? 'N' : 'M', AVSResponseCode: 'Y' };
        return context.redirect(buildReturnUrl('Complete', { PaymentAccountID: token, LastFour, CardLogo, ...codes }));
      } catch (error) {
        if (!(error instanceof HttpError)) throw error;
        errorText = error.message;
      }
    }
    const body = html`${errorText && html`<p class="error" role="alert">${errorText}</p>`}
      <form method="post">
        ${cardInputs}
        <button class="button">Use this card</button>
        <a class="button plain" href="${buildReturnUrl('Cancelled')}">Cancel</a>
      </form>`;
    return context.html(page({ title: 'Add a card', owner: 'Vantiv', body }));
  });

  /** Authorize.Net: a page in an iframe, which reports to the shop through a nested iframe with a page of the shop. */
  outside.post('/customer/:action{addPayment|editPayment}', async (context) => {
    // The page is opened by POST, so the token and the profile id aren't in the address. The form
    // repeats them as hidden inputs, or the next submission would lose them.
    const { Token: payer = '', PaymentProfileId = '', ...form } = (await context.req.parseBody()) as Form;
    const { number, expiry = '', cvc = '', act } = form;
    const shopper = getPayer(world, payer);
    const storedCard = storedCards(shopper).find(({ ext_id }) => ext_id === PaymentProfileId);
    // The answer for the shop if nothing is saved: leaving cancels, while the first view and a
    // rejected card only ask for a window size.
    let message = act === 'leave' ? 'action=cancel' : 'action=resizeWindow&width=400&height=530';
    let errorText = '';
    if (storedCard && act === 'delete') {
      removeCard(shopper, storedCard);
      message = 'action=successfulSave';
    } else if (act === 'save')
      try {
        const { card, token } = tokenizeCard(world, { number: number ?? '', expiry, cvc });
        // Editing copies the new details into the stored record; adding creates a record with the
        // token as its ext_id.
        if (storedCard) Object.assign(storedCard, card);
        else addCard(shopper, { ...card, ext_id: token });
        message = 'action=successfulSave';
      } catch (error) {
        if (!(error instanceof HttpError)) throw error;
        errorText = error.message;
      }
    // formnovalidate lets Cancel and Delete work while the required inputs are empty. The message
    // follows the "#", which browsers don't send to the server, so only scripts in the nested page
    // can read it.
    const body = html`${errorText && html`<p class="error" role="alert">${errorText}</p>`}
      <form method="post">
        <input type="hidden" name="Token" value="${payer}" />
        <input type="hidden" name="PaymentProfileId" value="${PaymentProfileId}" />
        ${cardInputs}
        <button class="button" name="act" value="save">Save</button>
        <button class="button plain" name="act" value="leave" formnovalidate>Cancel</button>
        ${storedCard && html`<button class="button plain" name="act" value="delete" formnovalidate>Delete this card</button>`}
      </form>
      <iframe hidden title="Answer" src="${world.shopUrl}/misc/authorizeNetIFrameCommunicator.html#${message}"></iframe>`;
    return context.html(page({ title: storedCard ? 'Change your card' : 'Add a card', owner: 'Authorize.Net', body }));
  });

  outside.get('/paypal/:id', (context) => {
    const id = context.req.param('id');
    if (!payPalPayments(world).has(id)) return context.notFound();
    const payer = crypto.randomUUID().slice(0, 8);
    // The link "?paid" has no value, so the test is whether the key exists; its value would be
    // falsy.
    if ('paid' in context.req.query()) {
      // The payer id is stored before the redirect that hands it to the shop, so that checkout can
      // compare the two.
      payPalPayments(world).set(id, payer);
      return context.redirect(`${world.shopUrl}/checkout/paypal?paymentId=${id}&PayerID=${payer}&token=EC-1`);
    }
    const body = html`<a class="button" href="?paid">Pay now</a>
      <a class="button plain" href="${world.shopUrl}/checkout">Cancel</a>`;
    return context.html(page({ title: 'Pay for your groceries', owner: 'PayPal', body }));
  });
};
