import { html } from 'hono/html';
import * as v from 'valibot';
import { ebtSessions } from '../payments';
import { bodyOf } from '../world';
import type { OutsideArea } from './index';
import { page } from './page';

const cardBody = v.object({ SessionId: v.string(), CardNumber: v.string(), Expiration: v.optional(v.string()) });

/** Where numbers of cards go, so that no shop ever has them. */
export const cards: OutsideArea = (outside, world) => {
  outside.post('/ClientTokenizeCard', async (context) => {
    const { SessionId, CardNumber } = await bodyOf(context, cardBody);
    if (!ebtSessions(world).has(SessionId)) return context.json({ ErrorMessage: 'Session expired', ErrorCode: '2' });
    if (!/^\d{16,20}$/.test(CardNumber)) return context.json({ ErrorMessage: 'Invalid card number', ErrorCode: '1' });
    ebtSessions(world).set(SessionId, CardNumber.slice(-4));
    return context.json({ ErrorMessage: 'Success', ErrorCode: '0' });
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
