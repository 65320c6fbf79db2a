/*
 * Clicks through the cancellation page as a shopper would, against a simulated server.
 * `openMembership` opens the page for a given shopper and returns the app's `services`, the bodies
 * of the changes it sent, and a `sandbox` that makes requests fail or lose their reply. Failures
 * have to be arranged before the click that sends the request. The tests then check the visible
 * text, the stored membership or the current route.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { clickButton } from '../../../testing';
import { MembershipMessages } from '../express/messages';
import { openMembership } from '../testing';

const PAGE = '/trellisco-express/cancel';

test('a trial followed by a monthly plan skips the second step and stays active until its end', async () => {
  const { sent, services } = openMembership(PAGE, { membership: 'trial' });
  await screen.findByText(/can remind you before your trial ends!$/);
  await clickButton('Continue to Cancel');
  await clickButton('Switch to monthly Express for $9.99/month');
  await screen.findByText('Your membership plan was updated');
  // The page is opened again after the plan change. This time, one click on “Continue to Cancel”
  // leads straight to the last step.
  await services.router.stateService.go('main.tlExpressCancel');
  await clickButton('Continue to Cancel');
  await clickButton('Cancel trial');
  await screen.findByText(/^Your trial plan will remain active until /);
  expect(sent.at(-1)).toEqual({ subscription_id: expect.any(Number), cancel: true });
  // For a trial, `cancel: true` only turns off the renewal. A membership that had ended at once
  // would give `undefined` here, not `false`.
  expect(services.express.userCurrentSubscription?.subscription?.autorenew).toBe(false);
  expect(services.get(MembershipMessages).current).toBeUndefined();
});

// One click is enough here, whereas a yearly member passes the monthly offer and clicks twice.
test('a monthly membership is not offered the monthly plan', async () => {
  openMembership(PAGE, { membership: 'month' });
  await clickButton('Continue to Cancel');
  await screen.findByRole('button', { name: 'Cancel membership' });
});

test('a paid membership ends immediately with a refund; a rejected request keeps the step', async () => {
  const { sandbox, sent } = openMembership(PAGE, { membership: 'year' });
  await screen.findByText(/can remind you before your membership renews!$/);
  await clickButton('Continue to Cancel');
  await clickButton('Continue to Cancel');
  const reason = await screen.findByRole('combobox', { name: 'Why are you leaving? (optional)' });
  await userEvent.selectOptions(reason, 'Too expensive');
  expect(screen.getByText(/Your card will be refunded in the amount of \$99.00/)).toBeTruthy();
  sandbox.fail('PUT /subscriptions', 400, 1, { message: 'Not now.' });
  await clickButton('Cancel membership');
  await screen.findByText('Not now.');
  await clickButton('Ok');
  await userEvent.dblClick(screen.getByRole('button', { name: 'Cancel membership' }));
  await screen.findByText('You will receive a refund in your account in 5-10 business days.');
  // The rejected attempt is in `sent` too, so `slice(1)` skips it. What remains must be a single
  // request despite the double click.
  expect(sent.slice(1)).toEqual([expect.objectContaining({ cancel: true, reason: 'Too expensive' })]);
});

test('a cancellation succeeds although its response is lost', async () => {
  const { sandbox, services } = openMembership(PAGE, { membership: 'year' });
  for (const _ of [1, 2]) await clickButton('Continue to Cancel');
  // The change is carried out, but its reply never arrives. `Membership.updateSubscription` then
  // fetches the membership, finds it ended and treats the cancellation as done, so no error dialog
  // may appear.
  sandbox.loseResponse('PUT /subscriptions');
  await clickButton('Cancel membership');
  await screen.findByText('Your Express membership is ended.');
  expect(screen.queryByRole('dialog')).toBeNull();
  await userEvent.click(screen.getByRole('link', { name: 'Continue Ordering' }));
  await waitFor(() => expect(services.router.globals.current.name).toMatch(/^main\.shop/));
});

// Each row gives the route that fails and how often. In the second row, the membership has already
// ended when “Retry” is clicked, so an ended membership must count as success.
test.each([
  ['the request was lost', 'PUT /subscriptions', 1],
  ['the response and the following check were lost', 'GET /subscriptions/current', 2],
])('“Retry” completes a cancellation if %s', async (_, failingRoute, times) => {
  const { sandbox } = openMembership(PAGE, { membership: 'year' });
  for (const _ of [1, 2]) await clickButton('Continue to Cancel');
  sandbox.loseResponse('PUT /subscriptions');
  sandbox.respondWith(failingRoute, () => Promise.reject(new TypeError('Failed to fetch')), times);
  await clickButton('Cancel membership');
  await clickButton('Retry');
  await screen.findByText('Your Express membership is ended.');
});

test('a failed change redirects to the offer if the membership ended on another device', async () => {
  const { sandbox, services } = openMembership(PAGE, { membership: 'year' });
  // Wait for the yearly membership to be shown, or the page could already start with the former
  // member below.
  await screen.findByText(/can remind you before your membership renews!$/);
  sandbox.newShopper({ signedIn: true, membership: 'former' });
  // The update fails, and the fetch after it finds no subscription. That doesn't match a reminder
  // change, so the error is shown, but the stored state now lacks a membership.
  await clickButton('Send Me a Reminder');
  await clickButton('Ok');
  await waitFor(() => expect(services.router.stateService.current.name).toBe('main.tlExpress'));
});

test('switching to the monthly plan shows an error if the plans can’t be fetched', async () => {
  const { sandbox } = openMembership(PAGE, { membership: 'year' });
  // The id of the monthly plan comes from this request, so the change can't be sent without it.
  sandbox.fail('GET /subscriptions/eligible_subscription_plans', 500, 9);
  await clickButton('Continue to Cancel');
  await clickButton(/^Switch to monthly Express/);
  await screen.findByText('Something went wrong.');
});

test('“Send Me a Reminder” turns on reminders and leaves the cancellation', async () => {
  const { sent } = openMembership(PAGE, { signedIn: 'noah', membership: 'month' });
  // The shopper has no first name.
  await screen.findByRole('heading', { name: /^Are you sure you want to/ });
  await clickButton('Send Me a Reminder');
  await screen.findByText('Next payment reminder updated');
  // Exactly one change, so nothing was cancelled. The flag is a boolean here but a string in
  // `toggleReminder`; `matchesChange` accepts both.
  expect(sent).toEqual([{ subscription_id: expect.any(Number), send_reminder_email: true }]);
});

test.each([
  ['without a membership', { membership: 'never' }, 'main.tlExpress'],
  ['without a Trellisco account', { signedIn: 'noah' }, 'main.404'],
] as const)('the cancellation page redirects a shopper %s', async (_, shopper, page) => {
  const { services } = openMembership(PAGE, shopper);
  await waitFor(() => expect(services.router.stateService.current.name).toBe(page));
});
