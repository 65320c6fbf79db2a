/*
 * Serves the page with card fields that a shop embeds, and the endpoint that turns a card into a
 * token. The page shows the requested inputs and, if the payer token belongs to a shopper, the
 * stored cards to choose from. The endpoint then either tokenizes the entered card or returns the
 * token of a stored one.
 */
import { html } from 'hono/html';
import * as v from 'valibot';
import { tokenizeCard } from '../payment/cardVault';
import { shoppersByPayerToken } from '../payment/payments';
import { storedCards } from '../payment/wallet';
import { HttpError, parseJsonBody } from '../world';
import type { OutsideRouteModule } from './index';

/**
 * Each entry holds label, pattern, error text and autocomplete value, in the order in which the
 * page unpacks them. The pattern and the error text are passed on as data attributes. The expiry
 * pattern accepts "04/27", but not "13/27".
 */
const FIELDS = {
  number: ['Card number', '[0-9 ]{15,23}', 'Your card number is incomplete.', 'cc-number'],
  expiry: ['MM/YY', '(0[1-9]|1[0-2])/\\d\\d', "Your card's expiration date is incomplete.", 'cc-exp'],
  cvc: ['CVC', '\\d{3,4}', "Your card's security code is incomplete.", 'cc-csc'],
  name: ['Card holder name', '.+', 'The name is missing.', 'cc-name'],
} as const;

/**
 * Missing fields become empty strings, so that tokenizeCard gets text to judge. The name stays
 * undefined, which tells a form without that field from one where it was left empty.
 */
const cardBody = v.object({
  payer: v.optional(v.string(), ''),
  /** Id of a stored card. */
  storedCardId: v.optional(v.string()),
  number: v.optional(v.string(), ''),
  expiry: v.optional(v.string(), ''),
  cvc: v.optional(v.string(), ''),
  name: v.optional(v.string()),
});

/** Card fields in an iframe of the payment provider, which returns a token for the entered card. */
export const cardFields: OutsideRouteModule = (outside, world) => {
  outside.get('/card-fields', (context) => {
    const { fields = '', payer = '' } = context.req.query();
    const shopper = shoppersByPayerToken(world).get(payer);
    // An unknown payer isn't an error here: the page just offers no stored cards.
    const cards = shopper ? storedCards(shopper) : [];
    // Keeps the order of the request and drops unknown names. An empty list of fields gives no
    // inputs.
    const names = fields.split(',').filter((name): name is keyof typeof FIELDS => name in FIELDS);
    const inputs = names.map((name) => {
      const [label, pattern, errorText, autocomplete] = FIELDS[name];
      return html`<input
        name="${name}"
        aria-label="${label}"
        placeholder="${label}"
        autocomplete="${autocomplete}"
        inputmode="${name === 'name' ? 'text' : 'numeric'}"
        data-pattern="${pattern}"
        data-error="${errorText}"
      />`;
    });
    // The first stored card is preselected. The choice for another card has an empty value, which
    // the token endpoint treats like a missing id.
    const choice = (value: string, label: string, isFirst: boolean) =>
      html`<label><input type="radio" name="card" value="${value}" ${isFirst ? 'checked' : ''} /> ${label}</label>`;
    return context.html(html`<!doctype html>
      <html lang="en">
        <head>
          <meta charset="utf-8" />
          <title>Card details</title>
          <link rel="stylesheet" href="/card-frame.css" />
        </head>
        <body data-shop="${world.shopUrl}" data-payer="${payer}">
          ${cards.map((card, index) =>
            choice(String(card.id), `${card.provider} ending in ${card.last_four_digits}`, !index),
          )}
          ${cards.length ? choice('', 'Another card', false) : ''}
          <div>${inputs}</div>
          ${payer ? html`<p role="alert"></p>` : ''}
          <script src="/card-frame.js"></script>
        </body>
      </html>`);
  });

  outside.post('/card-tokens', async (context) => {
    const { payer, storedCardId, ...cardInput } = await parseJsonBody(context, cardBody);
    if (!storedCardId) return context.json(tokenizeCard(world, cardInput));
    const shopper = shoppersByPayerToken(world).get(payer);
    // Searches only the cards of this payer, so the id of someone else's card fails just like an
    // unknown payer token.
    const card = shopper && storedCards(shopper).find(({ id }) => String(id) === storedCardId);
    if (!card) throw new HttpError(403, 40300, 'This payment has expired. Please start again.');
    return context.json({ token: card.ext_id });
  });
};
