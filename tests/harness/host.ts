import type { Page } from 'playwright-core';
import { expectEventually } from './steps';

/** Sends a message to the shop, like a script of the host page. */
export const sendHostMessage = (page: Page, eventType: string, payload?: object) =>
  page.evaluate(
    (message) => {
      const host = new (window.KovraComm as NonNullable<typeof window.KovraComm>)();
      host.send(message);
    },
    { eventType, payload },
  );

/**
 * Sends a message every second until the shop replies with `replyType`, because the shop may still be loading. Resolves
 * to the payload.
 */
export async function sendUntilReply(page: Page, eventType: string, replyType: string) {
  const reply = await page.waitForFunction(
    ([message, expected]) => {
      const { KovraComm } = window;
      if (!KovraComm) return;
      return new Promise<{ payload: Record<string, unknown> }>((resolve) => {
        const host = new KovraComm();
        const send = () => host.send({ eventType: message });
        const interval = setInterval(send, 1000);
        host.listen(expected, ({ data: { payload } }) => {
          clearInterval(interval);
          resolve({ payload });
        });
        send();
      });
    },
    [eventType, replyType] as const,
  );
  const { payload } = (await reply.jsonValue()) as { payload: Record<string, unknown> };
  return payload;
}

export const getShopper = (page: Page) => sendUntilReply(page, 'kovra-authenticated-user', 'kovra-logged-in');

/** Waits until the shop reports a shopper with this first name. */
export const waitForShopper = (page: Page, firstName: string) =>
  expectEventually(async () => (await getShopper(page)).firstName, firstName as unknown);

/** Waits until the shop reports this cart. */
export const waitForCart = (page: Page, expected: { count: number; total: number }) =>
  expectEventually(
    async () => (await sendUntilReply(page, 'kovra-get-cart-data', 'kovra-cart-data')).cart,
    expected as unknown,
  );
