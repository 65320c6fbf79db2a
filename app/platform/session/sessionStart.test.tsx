import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { openShop } from '../../testing';

type Troubles = ReturnType<typeof openShop>['sandbox'];

const GUEST = 'trial';
const SIGNED_IN = 'complete';
const signInPage = () => new Response('<p>Accept our terms</p>', { headers: { 'content-type': 'text/html' } });

test.each<[name: string, trouble: (server: Troubles) => void, status: string | undefined]>([
  ['continues the shopper’s session', () => {}, SIGNED_IN],
  ['makes a guest of a shopper whose token is stale', (server) => server.fail('POST /user_sessions', 401), GUEST],
  ['makes a guest when the session has no user', (server) => server.fail('GET /user', 403), GUEST],
  [
    'makes a guest, without a word, of a shopper whose session has ended',
    (server) => server.fail('GET /user', 401, 1, { error: 40102 }),
    GUEST,
  ],
  ['says so when the server fails', (server) => server.fail('POST /user_sessions', 500), undefined],
  ['keeps a shopper whose record can’t be read just now', (server) => server.fail('GET /user', 500), undefined],
  ['keeps a shopper whom the server has no time for', (server) => server.fail('GET /user', 429), undefined],
  ['says so when a public Wi-Fi answers for the server', (server) => server.answer('GET /user', signInPage), undefined],
  ['says so when the answer holds no user', (server) => server.answer('GET /user', () => Response.json({})), undefined],
  [
    'says so when no guest can be made',
    (server) => {
      server.fail('GET /user', 403);
      server.fail('POST /users', 500);
    },
    undefined,
  ],
])('a return visit %s', async (_, trouble, status) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { sandbox, services } = openShop('/', { shopper: { signedIn: true } });
  trouble(sandbox);
  const users = await Promise.all([services.auth.initializeUser(), services.auth.initializeUser()]);
  expect(users.map((user) => user?.status)).toEqual([status, status]);
  if (status) {
    expect(services.modals.windows).toEqual([]);
    return;
  }
  expect(await screen.findByRole('dialog', { name: 'Invalid Session' })).toBeTruthy();
  expect(await screen.findByRole('button', { name: 'Reload' })).toBeTruthy();
  expect(services.modals.windows).toHaveLength(1);
});

test('while the shop is closed nobody is told of a failed session', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { sandbox, services } = openShop('/');
  sandbox.fail('POST /user_sessions', 503, 1, { error: 50301 });
  expect(await services.auth.initializeUser()).toBeUndefined();
  expect(await screen.findByRole('heading', { name: /down temporarily/ })).toBeTruthy();
  expect(services.modals.windows).toEqual([]);
});
