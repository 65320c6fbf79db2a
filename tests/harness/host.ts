import type { Page } from 'playwright-core';

/**
 * As a script of the page that hosts the shop: sends a message, and waits for the one that answers it. A shop that has
 * just begun may not hear the first one.
 */
export const tell = (page: Page, eventType: string, answer?: string): Promise<Record<string, unknown> | undefined> =>
  page.evaluate(
    ([message, expected]) =>
      new Promise((resolve) => {
        const host = new (window.KovraComm as NonNullable<typeof window.KovraComm>)();
        const send = () => host.send({ eventType: message as string });
        send();
        if (!expected) return resolve(undefined);
        const asking = setInterval(send, 1000);
        host.listen(expected, ({ data }) => {
          clearInterval(asking);
          resolve(data.payload);
        });
      }),
    [eventType, answer],
  );

export const whoShops = (page: Page) => tell(page, 'kovra-authenticated-user', 'kovra-logged-in');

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
