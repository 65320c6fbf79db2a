import type { Page } from 'playwright-core';

/** As a script of the page that hosts the shop: sends a message. */
export const tell = (page: Page, eventType: string) =>
  page.evaluate((message) => {
    const host = new (window.KovraComm as NonNullable<typeof window.KovraComm>)();
    host.send({ eventType: message });
  }, eventType);

/** Sends a message until another one answers it: the shop may have just begun, or be loaded anew meanwhile. */
export async function ask(page: Page, eventType: string, answer: string) {
  const reply = await page.waitForFunction(
    ([message, expected]) =>
      new Promise<{ payload: Record<string, unknown> }>((resolve) => {
        const host = new (window.KovraComm as NonNullable<typeof window.KovraComm>)();
        const send = () => host.send({ eventType: message });
        const asking = setInterval(send, 1000);
        host.listen(expected, ({ data: { payload } }) => {
          clearInterval(asking);
          resolve({ payload });
        });
        send();
      }),
    [eventType, answer] as const,
  );
  return (await reply.jsonValue()).payload;
}

export const whoShops = (page: Page) => ask(page, 'kovra-authenticated-user', 'kovra-logged-in');

/** Waits until the shop says that this is who shops. */
export const becomes = (page: Page, firstName: string) =>
  page.waitForFunction(
    (name) =>
      new Promise<boolean>((resolve) => {
        const host = new (window.KovraComm as NonNullable<typeof window.KovraComm>)();
        host.listen('kovra-logged-in', ({ data }) => resolve(data.payload?.firstName === name));
        host.send({ eventType: 'kovra-authenticated-user' });
      }),
    firstName,
    { polling: 100 },
  );
