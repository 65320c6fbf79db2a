/*
 * Checks what leaves the browser through error reporting and what the monitoring filter lets
 * through. The first test runs the real queue and the lazily loaded reporter, then reads the
 * requests that the sandbox recorded. The second calls the filter directly and inspects the event,
 * which the filter changes in place.
 */
import { expect, test, vi } from 'vitest';
import { builtInConfig } from '../../shell/config/builtin/builtin';
import { startServices } from '../../testing';
import { ThirdPartyLoading } from '../thirdPartyLoading';
import { createEventFilter } from './sessionMonitoring';

type Reported = Record<string, unknown> & { exception?: { values: { value: string }[] } };

/**
 * A plain event is enough, because the listener reads nothing but `reason`.
 */
const reject = (reason: unknown) => window.dispatchEvent(Object.assign(new Event('unhandledrejection'), { reason }));

test('errors are queued with their ids and reported without secrets; closed dialogs are ignored', async () => {
  const { sandbox, services } = startServices('/?session-token=a');
  const reported = () =>
    sandbox.outsideRequests.filter(({ service }) => service === 'errorReporting').map(({ body }) => body as Reported);
  const { errorReporting } = services;
  errorReporting.start();
  // Captured before the library is loaded, so this report has to wait in the queue with its id.
  const id = errorReporting.captureException(new Error('First'), { react: { componentStack: 'in Page' } });
  expect(id).toMatch(/^[\da-f]{32}$/);
  // The fake clock must be in place before `allow`, which starts the delay of 2000 ms.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  services.get(ThirdPartyLoading).allow();
  await vi.advanceTimersByTimeAsync(2000);
  vi.useRealTimers();

  // The list of close reasons stops the first three, and the check for `Event` stops the last.
  for (const reason of [undefined, 'backdrop click', true, new Event('click')]) reject(reason);
  errorReporting.captureException(new Error('Trellisco access token not found for user: 5'));
  // Written by hand to get a frame whose script URL contains a card number.
  const stack = 'Error\n    at answer (https://cards.example/v1/tokens?card_number=4111111111111111:1:1)';
  reject(Object.assign(new Error('Lost /change-password?resetToken=abc'), { stack }));
  // Differs from the ignored error in case and has no colon, so it is sent, with a fingerprint.
  errorReporting.captureException(new Error('TRELLISCO access token not found for user 5'));
  errorReporting.captureException({ name: 'Emma', street: 'Elm Street' });
  // Four reports remain: the queued one, the lost page, the uppercase message and the plain
  // object.
  await vi.waitUntil(() => reported().length > 3, { timeout: 10_000 });
  // Reports are sent separately and may arrive in any order.
  expect(reported().find(({ event_id }) => event_id === id)).toMatchObject({
    exception: { values: [{ value: 'First' }] },
    environment: 'prod',
    dist: 'dnm',
    tags: { 'service-name': 'prod-dnm-platform-master.web', 'is-mobile-app': false, variant: 'master' },
    contexts: { react: { componentStack: 'in Page' } },
  });
  // Keyed by message, so an error that should have been dropped would add a key and fail the
  // comparison.
  const kinds = reported().map(({ exception, fingerprint }) => [exception?.values[0]?.value, fingerprint]);
  const secondMessage = 'TRELLISCO access token not found for user 5';
  expect(Object.fromEntries(kinds)).toStrictEqual({
    First: undefined,
    'Lost /change-password': undefined,
    [secondMessage]: ['trellisco-access-token', secondMessage],
    'Object captured as exception with keys: name, street': undefined,
  });
  expect(JSON.stringify(reported())).not.toMatch(/resetToken|session-token|Elm Street|4111/);
});

// Port 3001 makes another origin, so the last two requests are dropped. The first one only loses
// its query.
test.each([
  ['http://localhost:3000/api/v2/stores?street_address=Elm', 'http://localhost:3000/api/v2/stores'],
  ['http://localhost:3001/geocoding/v5/Elm%20Street.json', undefined],
  ['http://localhost:3001/v3/token?card=4111111111111111', undefined],
])('the monitoring filter reports a request to %s as %s', (url, expected) => {
  const event = { type: 'resource', view: { url: 'http://localhost:3000/?pwrt=a' }, resource: { url } };
  const isSent = createEventFilter(builtInConfig)(event as never, {} as never);
  expect(isSent ? event.resource.url : undefined).toBe(expected);
  // The page URL is redacted before the origin is checked, so this holds for dropped events too.
  expect(event.view.url).toBe('http://localhost:3000/');
});
