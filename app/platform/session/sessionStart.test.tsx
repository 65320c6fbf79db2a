/*
 * Tests how `initializeUser` finds or creates the shopper when the shop starts. A table of server
 * failures leads to one of three results: the resumed shopper, a new guest, or no user and an
 * error dialog. A separate test covers maintenance, where a page replaces the dialog.
 */
import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { openShop } from '../../testing';

type Sandbox = ReturnType<typeof openShop>['sandbox'];

const GUEST = 'trial';
const SIGNED_IN = 'complete';
/**
 * Has status 200, so only its content shows that it isn't an answer of the server.
 */
const wifiLogin = () => new Response('<p>Accept our terms</p>', { headers: { 'content-type': 'text/html' } });

// A rejected session (401 or 403) leads to a guest. Failures that say nothing about the session,
// such as 500, 429 or an unusable body, must not, and end with `undefined` when they persist.
test.each<[name: string, prepare: (server: Sandbox) => void, status: string | undefined]>([
  ['resumes the shopper’s session', () => {}, SIGNED_IN],
  ['creates a guest if the token is stale', (server) => server.fail('POST /user_sessions', 401), GUEST],
  ['creates a guest if the session has no user', (server) => server.fail('GET /user', 403), GUEST],
  [
    'creates a guest without a message if the session has expired',
    (server) => server.fail('GET /user', 401, 1, { error: 40102 }),
    GUEST,
  ],
  [
    'tries again after lost responses and server errors',
    (server) => {
      // Two failures of the first request and one of the second are still recovered from, without
      // falling back to a guest.
      server.loseResponse('POST /user_sessions');
      server.fail('POST /user_sessions', 502);
      server.loseResponse('GET /user');
    },
    SIGNED_IN,
  ],
  ['shows an error after repeated 500s', (server) => server.fail('POST /user_sessions', 500, 3), undefined],
  ['creates no guest if `GET /user` fails with 500', (server) => server.fail('GET /user', 500, 3), undefined],
  ['creates no guest if `GET /user` fails with 429', (server) => server.fail('GET /user', 429, 3), undefined],
  [
    'shows an error for the login page of a Wi-Fi',
    (server) => server.respondWith('GET /user', wifiLogin, 3),
    undefined,
  ],
  [
    'shows an error for a response without user',
    (server) => server.respondWith('GET /user', () => Response.json({}), 3),
    undefined,
  ],
  [
    'shows an error if the guest cannot be created',
    (server) => {
      // The 403 calls for a guest, whose creation then fails too.
      server.fail('GET /user', 403, 3);
      server.fail('POST /users', 500, 3);
    },
    undefined,
  ],
])('`initializeUser` %s', async (_, prepare, status) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { sandbox, services } = openShop('/', { shopper: { signedIn: true } });
  prepare(sandbox);
  // Two callers at once must get the same result and, on failure, cause only one dialog.
  const users = await Promise.all([services.auth.initializeUser(), services.auth.initializeUser()]);
  expect(users.map((user) => user?.status)).toEqual([status, status]);
  if (status) {
    // Recovering or falling back to a guest happens without a message.
    expect(services.modals.dialogs).toEqual([]);
    return;
  }
  expect(await screen.findByRole('dialog', { name: 'Invalid Session' })).toBeTruthy();
  expect(await screen.findByRole('button', { name: 'Reload' })).toBeTruthy();
  // Requests of the page fail without a user. One message is enough.
  await services.http.request('GET', ['orders']).catch(() => {});
  expect(services.modals.dialogs).toHaveLength(1);
});

test('during maintenance a failed session start shows no error', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { sandbox, services } = openShop('/');
  sandbox.fail('POST /user_sessions', 503, 1, { error: 50301 });
  // Resolves without a user instead of rejecting, so callers have to check the result.
  expect(await services.auth.initializeUser()).toBeUndefined();
  expect(await screen.findByRole('heading', { name: /down temporarily/ })).toBeTruthy();
  expect(services.modals.dialogs).toEqual([]);
});
