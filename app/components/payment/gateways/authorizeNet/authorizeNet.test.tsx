/*
 * Tests the way back from the hosted card form to the shop. The first test runs the script of the
 * communicator page with fake windows; the others render `AuthorizeNetForm` with `submit` mocked,
 * so that nothing is posted and the tests play the hosted form's part. They cover which messages
 * count, what follows a save, and a form that never loads.
 */
import { readFileSync } from 'node:fs';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { openGateway } from '../../testing';
import { AuthorizeNetForm } from './AuthorizeNetForm';

test('`authorizeNetIFrameCommunicator` only forwards messages of the hosted form', () => {
  const html = readFileSync('public/misc/authorizeNetIFrameCommunicator.html', 'utf8');
  // 8 is the length of `<script>`, so the slice starts right after the tag.
  const script = html.slice(html.indexOf('<script>') + 8, html.indexOf('</script>'));
  const shop = { postMessage: vi.fn() };
  // Stands for the hosted form, the direct parent of the communicator page. The shop is one level
  // further up.
  const formWindow = { parent: shop };
  let listen = (_: object) => {};
  // The parameters shadow the browser globals of the same names, so the script sees only these
  // fakes.
  const run = new Function('parent', 'location', 'addEventListener', script);
  // The hash is forwarded as soon as the script runs, which gives the first expected message.
  run(formWindow, { hash: '#action=cancel' }, (_: string, listener: typeof listen) => {
    listen = listener;
  });
  // This one has a foreign source and the next one isn't a string, so neither appears in the
  // expected calls.
  listen({ source: {}, data: 'action=successfulSave' });
  listen({ source: formWindow, data: { action: 'successfulSave' } });
  // The height is cut at the second equals sign, to 650, and the `type` in the text doesn't
  // replace the real one.
  listen({ source: formWindow, data: 'action=resizeWindow&width=400&height=650=1&type=other' });
  expect(shop.postMessage.mock.calls).toEqual([
    [{ type: 'authorizeNetCallback', action: 'cancel' }, '*'],
    [{ type: 'authorizeNetCallback', action: 'resizeWindow', width: '400', height: '650' }, '*'],
  ]);
});

test('only the iframe of the hosted form can resize and close it', async () => {
  vi.spyOn(HTMLFormElement.prototype, 'submit').mockImplementation(() => {});
  const { checkoutNewCreditCard, doSave, sandbox } = await openGateway(
    AuthorizeNetForm,
    { signedIn: 'emma' },
    'authorizeNet',
  );
  await userEvent.click(await screen.findByRole('button', { name: 'Edit Visa ending in 4242' }));
  const frame = await screen.findByTitle<HTMLIFrameElement>('Add New Card');
  const fields = [...document.querySelectorAll<HTMLInputElement>('#formAuthorizeNet input')];
  expect(fields.map(({ name, value }) => [name, value])).toEqual([
    ['Token', expect.stringMatching(/./)],
    ['PaymentProfileId', 'card_visa'],
  ]);
  // `parent` decides whether the form accepts the message, as it compares the parent of the source
  // with the iframe's window. The properties are defined on the event itself because they are
  // read-only.
  const sendMessage = (parent: unknown, data: object) => {
    const event = new MessageEvent('message', { data: { type: 'authorizeNetCallback', ...data } });
    Object.defineProperties(event, { origin: { value: window.location.origin }, source: { value: { parent } } });
    window.dispatchEvent(event);
  };
  // The parent is the shop's window here, so the cancellation must be ignored and the form stays
  // open.
  sendMessage(window, { action: 'cancel' });
  // "100%" isn't a plain number, so the whole message is dropped, including its valid height.
  sendMessage(frame.contentWindow, { action: 'resizeWindow', width: '100%', height: '1' });
  sendMessage(frame.contentWindow, { action: 'resizeWindow', width: '400', height: '650' });
  await waitFor(() => expect([frame.width, frame.height]).toEqual(['400', '650']));

  // The refreshed list holds a card that wasn't there before, which is how the form finds out what
  // was added.
  sandbox.respondWith('GET /user/payment', () =>
    Response.json({ auth_capture: { payment_instruments: [{ id: 9, ext_id: 'new', last_four_digits: '1117' }] } }),
  );
  sendMessage(frame.contentWindow, { action: 'successfulSave' });
  await waitFor(() => expect(doSave).toHaveBeenLastCalledWith(false));
  expect(checkoutNewCreditCard).toHaveBeenCalledExactlyOnceWith(true);

  await userEvent.click(await screen.findByRole('button', { name: /^Edit/ }));
  // Now the refresh after the save fails. The form has to show the list again and must not report
  // another new card, so the callback's count stays at one.
  sandbox.fail('GET /user/payment', 500);
  sendMessage((await screen.findByTitle<HTMLIFrameElement>('Add New Card')).contentWindow, {
    action: 'successfulSave',
  });
  await screen.findByRole('radio', { name: 'Visa ending in 4242' });
  await waitFor(() => expect(doSave).toHaveBeenLastCalledWith(true));
  expect(checkoutNewCreditCard).toHaveBeenCalledOnce();
});

test('a hosted form that doesn’t load is closed; the next attempt uses a new token', async () => {
  vi.spyOn(HTMLFormElement.prototype, 'submit').mockImplementation(() => {});
  // The clock still advances by itself, so the `findBy` queries can go on polling between the
  // manual jumps.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'], shouldAdvanceTime: true });
  onTestFinished(() => void vi.useRealTimers());
  await openGateway(AuthorizeNetForm, { signedIn: 'noah' }, 'authorizeNet');
  const open = async () => userEvent.click(await screen.findByRole('button', { name: 'Add Card' }));
  const token = () => document.querySelector<HTMLInputElement>('#formAuthorizeNet [name=Token]')?.value;
  await open();
  const first = token();
  // No size message arrives in these 30 seconds, so the form is given up and the error appears.
  await vi.advanceTimersByTimeAsync(30_000);
  await screen.findByText('Something went wrong...');
  await userEvent.click(screen.getByRole('button', { name: 'Ok' }));
  // One full token lifetime, after which the interval has fetched another token.
  await vi.advanceTimersByTimeAsync(900_000);
  await open();
  expect(token()).toMatch(/./);
  expect(token()).not.toBe(first);
});
