/*
 * Tests the membership's account page from the shopper's side. Each test opens the page with
 * `openMembership`, clicks through the dialogs and checks the visible texts; `sent` collects the
 * requests for comparison, and `sandbox` changes what the server answers.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { clickButton } from '../../../testing';
import { Membership } from '../express/membership';
import { openMembership } from '../testing';

const PAGE = '/account/trellisco-express';

test('plan, card and reminder can be changed, and only the last success message is shown', async () => {
  const { sent } = openMembership(PAGE, { membership: 'trial' });
  await screen.findByText('Visa 4242');
  await clickButton('Change My Plan');
  const save = await screen.findByRole<HTMLButtonElement>('button', { name: 'Save Changes' });
  // There is nothing to save before another plan is picked. The click on `save` further down
  // therefore also proves that picking Monthly enables the button.
  expect(save.disabled).toBe(true);
  await clickButton(/^Monthly/);
  await userEvent.click(save);
  await screen.findByText(/At the end of your trial, you will join the Monthly plan\./);
  await clickButton('Turn off reminder');
  await screen.findByText(/Your reminder has been turned off\./);
  // The message about the plan must have made way for the one about the reminder.
  expect(screen.queryByText('Membership updated')).toBeNull();

  await clickButton('Change payment');
  await userEvent.click(await screen.findByRole('radio', { name: 'MasterCard ending in 4444' }));
  await clickButton('Choose this payment method');
  await screen.findByText('MasterCard 4444');
  // For arrays, `toMatchObject` also compares the length, so exactly three requests were sent up
  // to here. Each of them may have more fields than listed.
  expect(sent).toMatchObject([
    { ext_id: 'card_visa', next_subscription_plan_id: 3 },
    { send_reminder_email: 'false' },
    { ext_id: 'card_master', credit_card_id: expect.anything() },
  ]);
  // Selecting the current card sends no request.
  await clickButton('Change payment');
  // No other card is picked first, so the dialog returns the card that is already in use.
  await clickButton('Choose this payment method');
  // Waits until the dialog is gone, so that the requests are counted after the choice was made.
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  expect(sent).toHaveLength(3);
});

test('the cancellation of a trial can be reverted on the older page', async () => {
  const { services, sent } = openMembership(
    PAGE,
    { membership: 'trial' },
    { profilePage: { showNewProfilePage: false } },
  );
  await screen.findByText('Visa 4242');
  // Cancels through the service, without going through the steps of the cancellation page.
  await services.get(Membership).updateSubscription({ cancel: true });
  await clickButton('Join Express');
  await screen.findByText(/^On .*, you will join/);
  // The cancellation above is in `sent` too, hence the look at the last request.
  expect(sent.at(-1)).toMatchObject({ cancel: false, autorenew: true });
});

test('a membership that ended on another device redirects to the offer', async () => {
  const { sandbox } = openMembership(PAGE, { membership: 'year' });
  await screen.findByText('Yearly Plan');
  // The open page doesn't notice this change: it still shows the yearly plan until the next click
  // sends a request.
  sandbox.newShopper({ signedIn: true, membership: 'former' });
  await clickButton('Turn on reminder');
  await screen.findByText('This membership has ended.');
  await clickButton('Ok');
  await clickButton('Join Trellisco Express');
});

test('“Change My Plan” shows an error if the plans can’t be fetched, and then tries again', async () => {
  const { sandbox } = openMembership(PAGE, { membership: 'year' });
  // The first request is sent with the page.
  sandbox.fail('GET /subscriptions/eligible_subscription_plans', 500, 2);
  // The two failures are used up by the request of the page and by this click, so the second
  // attempt below is the first to succeed.
  await clickButton('Change My Plan');
  await screen.findByText('Something went wrong.');
  await clickButton('Ok');
  await clickButton('Change My Plan');
  await screen.findByRole('button', { name: 'Save Changes' });
});
