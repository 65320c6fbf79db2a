/*
 * Tests logins, password resets and sessions against a complete sandbox, through its HTTP
 * interface. Each test creates its own sandbox, so mails, tokens and sessions don't leak between
 * tests. Requests go to the shop's API or, with `sandbox.outside`, to the simulated services
 * outside the shop. The steps within a test build on each other, because tokens are used up and
 * passwords change along the way.
 */
import { expect, test, vi } from 'vitest';
import { createSandbox } from '../server';
import { testClient } from '../testClient';

const EXPIRED = 'This link is no longer valid. Please ask for a new one.';

test('a password reset link is valid for one use and one hour', async () => {
  const sandbox = createSandbox();
  const callApi = testClient({}, sandbox);
  const resetPassword = async (new_password: string, confirm_new_password = new_password) => {
    // Takes the token from the newest mail, whose link ends in "?resetToken=" and the token. After
    // a reset, the same mail is still the newest, so calling this again tries the used token.
    const token = sandbox.mails.at(-1)?.link?.url.split('=')[1];
    const { message } = await callApi('PUT', `/user/password_reset/${token}`, { new_password, confirm_new_password });
    return message;
  };
  const unknownEmailReply = await callApi('PUT', '/user/password_reset', { email: 'nobody@example.com' });
  expect(sandbox.mails).toEqual([]);
  // Replies for known and unknown emails have to be equal, so they don't reveal who has an
  // account. The capital letter also checks that case is ignored.
  expect(await callApi('PUT', '/user/password_reset', { email: 'Emma@example.com' })).toEqual(unknownEmailReply);
  // A rejected password must not use up the token: the next line succeeds with the same link.
  expect(await resetPassword('vegetables2', 'vegetables3')).toBe('The passwords do not match.');
  expect(await resetPassword('vegetables2')).toBe('Your password has been changed.');
  expect(await resetPassword('vegetables3')).toBe(EXPIRED);
  const credentials = { identifier: 'emma@example.com', password: 'vegetables2' };
  expect(await callApi('POST', '/auth/jwt', credentials)).toMatchObject({ session_token: expect.any(String) });

  await callApi('PUT', '/user/password_reset', { email: 'emma@example.com' });
  // One second more than the hour that a link is valid. Only `Date` is faked, so real timers keep
  // working while requests are awaited.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3_601_000 });
  expect(await resetPassword('vegetables4')).toBe(EXPIRED);
  vi.useRealTimers();
});

test('logging in with bot check requires a token of the sandbox, which is valid once', async () => {
  const sandbox = createSandbox({ profile: 'ownLogin' });
  const callApi = testClient({}, sandbox);
  // Without a token, `recaptcha` is undefined and is dropped from the JSON body, which tests a
  // login that skips the check.
  const logIn = (token?: string) =>
    callApi('POST', '/auth/jwt', {
      identifier: 'emma@example.com',
      password: 'groceries1',
      recaptcha: token && { token, siteKey: 'sandbox' },
    });
  const requestToken = async (signature: string) => {
    const body = JSON.stringify({ signature });
    return sandbox.outside(new Request('http://localhost:3001/botCheck/tokens', { method: 'POST', body }));
  };
  const rejection = { error: 40005 };
  expect(await logIn()).toMatchObject(rejection);
  expect(await logIn('made-up')).toMatchObject(rejection);
  expect((await requestToken('made-up')).status).toBe(400);
  // A token is only issued for a signature from the shop's API, so the signature has to be
  // requested first.
  const { client_signature } = await callApi('POST', '/auth/client_signature', { page_url: '', callback: '' });
  const { token } = await (await requestToken(client_signature)).json();
  expect(await logIn(token)).toMatchObject({ session_token: expect.any(String) });
  // The first login deleted the token, so the same one now counts as unknown.
  expect(await logIn(token)).toMatchObject(rejection);
});

test('single sign-on only redirects to the shop', async () => {
  const sandbox = createSandbox({ profile: 'singleSignOn' });
  const session = sandbox.newShopper();
  const send = (password: string, relayState: string) =>
    sandbox.outside(
      new Request('http://localhost:3001/api/single-sign-on', {
        method: 'POST',
        headers: { Cookie: `session=${session}` },
        body: new URLSearchParams({
          username: 'emma@example.com',
          password,
          redirectTo: `http://localhost:3001/api/single-sign-on/return?relayState=${relayState}`,
        }),
      }),
    );
  const page = 'http://localhost:3000/shop';
  // The password is right here, so the rejection can only come from the address outside the shop.
  expect((await send('groceries1', 'https://elsewhere.example/')).status).toBe(400);
  expect((await send('guess', page)).status).toBe(401);
  // A login takes two redirects: first to the return address of the sign-on service, then from
  // there to the shop's page.
  const returnUrl = (await send('groceries1', page)).headers.get('Location');
  expect((await sandbox.outside(new Request(returnUrl ?? ''))).headers.get('Location')).toBe(page);
});

test('a request with the cookie of an ended session gets a new session', async () => {
  const sandbox = createSandbox({ profile: 'singleSignOn' });
  const Cookie = `session=${sandbox.newShopper()}`;
  const callApi = (method: string, path: string, body?: string) =>
    sandbox.fetch(new Request(`http://localhost:3000/api/v2${path}`, { method, headers: { Cookie }, body }));
  // Ends the session on the server, while `Cookie` still has its token, like a browser that kept
  // the cookie.
  await callApi('DELETE', '/auth');
  const reply = await callApi('POST', '/user_sessions', '{"binary":"web-ecom"}');
  expect(reply.headers.get('Set-Cookie')).toMatch(/^session=/);
});
