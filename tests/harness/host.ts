import type { Page } from 'playwright-core';
import { expectEventually } from './steps';

/** As a script of the page that hosts the shop: sends a message. */
export const sendHostMessage = (page: Page, eventType: string, payload?: object) =>
  page.evaluate(
    (message) => {
      const host = new (window.KovraComm as NonNullable<typeof window.KovraComm>)();
      host.send(message);
    },
    { eventType, payload },
  );

/** Sends a message until another one answers it: the shop may have just begun, or be loaded anew meanwhile. */
export async function sendUntilReply(page: Page, eventType: string, answer: string) {
  const reply = await page.waitForFunction(
    ([message, expected]) => {
      const { KovraComm } = window;
      if (!KovraComm) return;
      return new Promise<{ payload: Record<string, unknown> }>((resolve) => {
        const host = new KovraComm();
        const send = () => host.send({ eventType: message });
        const asking = setInterval(send, 1000);
        host.listen(expected, ({ data: { payload } }) => {
          clearInterval(asking);
          resolve({ payload });
        });
        send();
      });
    },
    [eventType, answer] as const,
  );
  const { payload } = (await reply.jsonValue()) as { payload: Record<string, unknown> };
  return payload;
}

export const getShopper = (page: Page) => sendUntilReply(page, 'kovra-authenticated-user', 'kovra-logged-in');

/** Waits until the shop says that this is who shops. */
export const waitForShopper = (page: Page, firstName: string) =>
  expectEventually(async () => (await getShopper(page)).firstName, firstName as unknown);

/** Waits until the shop says that the cart is like that. */
export const waitForCart = (page: Page, expected: { count: number; total: number }) =>
  expectEventually(async () => (await sendUntilReply(page, 'kovra-get-cart-data', 'kovra-cart-data')).cart, expected as unknown);
