/*
 * Exercises the join flows through the rendered pages: the signup dialog, the card step on the
 * page, login, gift cards and orders. Each test opens a page on a sandbox, which can be told to
 * fail or delay a request, then acts by visible labels. Where the request matters, `sent` holds
 * the subscription requests in order, including refused ones, so that plan, card and order ids can
 * be checked.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { OrderTotals } from '../../../shared/records/order';
import { clickButton } from '../../../testing';
import { SocialSignOnService } from '../../account/login/socialSignOnService';
import { Membership } from '../express/membership';
import { openMembership } from '../testing';
import { TlExpressModalService } from './tlExpressModalService';

const PAGE = '/trellisco-express';

test('a rejected trial offers a plan instead, and a rejected card shows an error next to the cards', async () => {
  const { sandbox, sent, services } = openMembership(PAGE);
  await clickButton('Yes, start my FREE 14-day trial!');
  await screen.findByText('Visa ending in 4242');
  // 1002 is the code that `SignupDialog` answers with the plan list. Another code would show an
  // error beside the cards.
  sandbox.fail('POST /subscriptions', 400, 1, { error: 1002 });
  await clickButton('Start free 14-day trial');
  await screen.findByText('Would you like to purchase a plan instead?');
  // The yearly plan is preselected in the list. Its monthly rate is 99 / 12 = 8.25.
  expect(screen.getByRole('button', { name: /^Yearly/, pressed: true }).textContent).toContain('Best Value: 8.25/mo');
  await clickButton(/^Monthly/);
  await screen.findByText('Visa ending in 4242');
  sandbox.fail('POST /subscriptions', 402, 1, { message: 'Your card was declined.' });
  await clickButton('Purchase Membership');
  await screen.findByText('Your card was declined.');
  // Selecting another card clears the error. The test then returns to the first card, so the last
  // request carries `card_visa` again.
  await userEvent.click(screen.getByRole('radio', { name: 'MasterCard ending in 4444' }));
  expect(screen.queryByText('Your card was declined.')).toBeNull();
  await userEvent.click(screen.getByRole('radio', { name: 'Visa ending in 4242' }));
  await clickButton('Purchase Membership');
  await screen.findByText('Welcome to Trellisco Express');
  // Three requests: the refused trial with plan 1, the declined purchase of plan 3, and the one
  // that succeeds.
  expect(sent).toMatchObject([1, 3, 3].map((subscription_plan_id) => ({ subscription_plan_id, ext_id: 'card_visa' })));

  // Closing the confirmation also shows the account page.
  await clickButton('Close');
  await screen.findByText('Monthly Plan');
  expect(services.router.urlService.path()).toBe('/account/trellisco-express');
  await screen.findByText('monthly plan');
});

test('without `enableModalSignupFlow`, the card is selected on the page', async () => {
  const { sent } = openMembership(PAGE, { membership: 'former' }, { enableModalSignupFlow: false });
  await clickButton('Join Trellisco Express');
  await screen.findByText('Yearly Plan');
  await clickButton('Choose this payment method');
  await screen.findByText('You are now an Express member.');
  // A former member gets no trial here, so the default is a regular plan, the yearly one with id
  // 2. No order was given, hence no `order_id`.
  expect(sent).toEqual([{ ext_id: 'card_visa', ext_payer_id: 'payer', subscription_plan_id: 2 }]);
});

test.each([
  ['a guest', { signedIn: false }, ['login', { loginContext: 'trelliscoExpress' }]],
  ['a shopper without a Trellisco account', { signedIn: 'noah' } as const, ['trellisco_link']],
])('%s has to log in first', async (_, shopper, request) => {
  const { services } = openMembership(PAGE, shopper);
  // One mock replaces both ways to log in, so its calls show which one was used and that the other
  // was not. The rejection stands for a login that the shopper closed.
  const open = vi.fn().mockRejectedValue(new Error('Closed'));
  services.registrationService.open = open;
  services.get(SocialSignOnService).handleSocialSignOn = open;
  await screen.findByRole('heading', { name: 'Get Trellisco Express Delivery for $99/year' });
  await clickButton('Sign In / Register');
  expect(open.mock.calls).toEqual([request]);
});

test('the card step shows the trial texts without a Trellisco account, too', async () => {
  const { services } = openMembership('/404', { signedIn: 'noah' });
  await services.auth.ready();
  // For an account that is not linked, `fetchOffer` returns before refreshing, so the test loads
  // the membership status itself.
  await services.get(Membership).refresh(true);
  services
    .get(TlExpressModalService)
    .open('FORM')
    .catch(() => {});
  await screen.findByRole('heading', { name: 'Sign up and Save' });
});

test('joining from the dialog on the home page closes both dialogs', async () => {
  const { services } = openMembership('/');
  // `fetchOffer` looks at `tl_linked` when the dialog opens. Opened earlier, it would return the
  // benefits for guests, without a plan.
  await waitFor(() => expect(services.auth.user?.tl_linked).toBe(true));
  services
    .get(TlExpressModalService)
    .open()
    .catch(() => {});
  await clickButton('Yes, start my FREE 14-day trial!');
  await screen.findByText('Visa ending in 4242');
  await clickButton('Start free 14-day trial');
  await clickButton('Start shopping');
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
});

test('closing the gift card dialog during the request still shows the member page', async () => {
  const { sandbox } = openMembership(PAGE);
  await clickButton('Redeem a gift card');
  await userEvent.type(await screen.findByRole('textbox', { name: 'Enter gift card' }), 'GIFT-0001 ');
  // The delay keeps the request pending while the dialog is closed in the next steps.
  sandbox.delay('POST /subscriptions/redeem_gift_card', 300);
  await clickButton('Redeem');
  await clickButton('Close');
  await screen.findByRole('heading', { name: 'Membership plan' });
});

test('a gift card code can be corrected, and is not called invalid after a server error', async () => {
  const { sandbox } = openMembership(PAGE);
  await clickButton('Redeem a gift card');
  const field = await screen.findByRole('textbox', { name: 'Enter gift card' });
  await userEvent.type(field, 'GIFT');
  await clickButton('Redeem');
  await screen.findByText('This gift card is invalid. Please try again');
  // Typing appends to the rejected code, which becomes GIFT-0001.
  await userEvent.type(field, '-0001');
  // Given without a count, the failure hits the next request, and the one after it succeeds.
  sandbox.fail('POST /subscriptions/redeem_gift_card', 500);
  await clickButton('Redeem');
  await screen.findByText('Something went wrong.');
  await clickButton('Redeem');
  await screen.findByText('Gift card redeemed successfully!');
});

test('joining on the confirmation page sends the id of the order', async () => {
  const { sandbox, sent } = openMembership('/checkout/confirmation/7001');
  sandbox.changeOrder(7001, {
    fulfillment_type: 'delivery',
    estimated_totals: { delivery_fee: '3.99', pre_discount_product_total: '35.00' } as OrderTotals,
  });
  await clickButton('Yes, start my FREE 14-day trial!');
  // Matches the button of either flow, the signup dialog or the card form on the page.
  await clickButton(/Start free|Choose this/);
  await waitFor(() => expect(sent).toMatchObject([{ order_id: 7001, ext_id: 'card_visa' }]));
});
