import { expect, test, vi } from 'vitest';
import { createSandbox } from '../server';
import { testClient } from '../testClient';

const LAPSED = 'This link is no longer valid. Please ask for a new one.';

test('a link for a new password counts once, and for an hour', async () => {
  const sandbox = createSandbox();
  const ask = testClient({}, sandbox);
  const renew = async (new_password: string, confirm_new_password = new_password) => {
    const link = sandbox.outsideRequests.findLast(({ party }) => party === 'mail')?.body;
    const token = String(link).split('=')[1];
    const { message } = await ask('PUT', `/user/password_reset/${token}`, { new_password, confirm_new_password });
    return message;
  };
  const nobody = await ask('PUT', '/user/password_reset', { email: 'nobody@example.com' });
  expect(sandbox.outsideRequests).toEqual([]);
  expect(await ask('PUT', '/user/password_reset', { email: 'Emma@example.com' })).toEqual(nobody);
  expect(await renew('vegetables2', 'vegetables3')).toBe('The passwords do not match.');
  expect(await renew('vegetables2')).toBe('Your password has been changed.');
  expect(await renew('vegetables3')).toBe(LAPSED);
  const credentials = { identifier: 'emma@example.com', password: 'vegetables2' };
  expect(await ask('POST', '/auth/jwt', credentials)).toMatchObject({ session_token: expect.any(String) });

  await ask('PUT', '/user/password_reset', { email: 'emma@example.com' });
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3_601_000 });
  expect(await renew('vegetables4')).toBe(LAPSED);
  vi.useRealTimers();
});

test('the bot check’s tokens are the sandbox’s own, and count once', async () => {
  const sandbox = createSandbox({ profile: 'ownSignIn' });
  const ask = testClient({}, sandbox);
  const signIn = (token?: string) =>
    ask('POST', '/auth/jwt', {
      identifier: 'emma@example.com',
      password: 'groceries1',
      recaptcha: token && { token, siteKey: 'sandbox' },
    });
  const tick = async (signature: string) => {
    const body = JSON.stringify({ signature });
    return sandbox.outside(new Request('http://localhost:3001/botCheck/tokens', { method: 'POST', body }));
  };
  const refused = { error: 40005 };
  expect(await signIn()).toMatchObject(refused);
  expect(await signIn('made-up')).toMatchObject(refused);
  expect((await tick('made-up')).status).toBe(400);
  const { client_signature } = await ask('POST', '/auth/client_signature', { page_url: '', callback: '' });
  const { token } = await (await tick(client_signature)).json();
  expect(await signIn(token)).toMatchObject({ session_token: expect.any(String) });
  expect(await signIn(token)).toMatchObject(refused);
});

test('one sign-in for several sites leads back to the shop alone', async () => {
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
  expect((await send('groceries1', 'https://elsewhere.example/')).status).toBe(400);
  expect((await send('guess', page)).status).toBe(401);
  const next = (await send('groceries1', page)).headers.get('Location');
  expect((await sandbox.outside(new Request(next ?? ''))).headers.get('Location')).toBe(page);
});

test('a browser whose session has ended gets a new one, though it still sends the cookie', async () => {
  const sandbox = createSandbox({ profile: 'singleSignOn' });
  const Cookie = `session=${sandbox.newShopper()}`;
  const ask = (method: string, path: string, body?: string) =>
    sandbox.fetch(new Request(`http://localhost:3000/api/v2${path}`, { method, headers: { Cookie }, body }));
  await ask('DELETE', '/auth');
  const reply = await ask('POST', '/user_sessions', '{"binary":"web-ecom"}');
  expect(reply.headers.get('Set-Cookie')).toMatch(/^session=/);
});
