/*
 * Covers cancelling and rescheduling placed orders, partly on the rendered page and partly by
 * calling `cancelOrder()` directly. The direct tests spy on dialogs, the login prompt or the page
 * reload to see which of them are used, while the others click through the page and read the
 * outcome. Orders and cart live in the sandbox, so a plain request can act as another device.
 * Several tests fail, lose or hold a request to hit a certain moment.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { OneCartService } from '../../../../platform/session/oneCartService';
import type { Order } from '../../../../shared/records/order';
import { openShop, startServices } from '../../../../testing';
import { Orders } from '../orders';
import { cancelOrder } from './cancelOrder';

const shopper = { signedIn: 'olivia' } as const;
const TOO_LATE = 'There has been an update on your order status and it can no longer be modified online.';

const ORDER = '/account/order-history/order/7001';

// Columns: case, start URL, server response, context, expected message, second button, and whether
// the page reloads. For the button, `false` comes from the message for late cancellations without
// a progress link, and undefined from a plain message or none.
test.each([
  ['responds with error 40301', ORDER, { error: 40301 }, 'delivery', TOO_LATE, 'View Order Progress', true],
  ['responds with a `TooLateError`', ORDER, { message: 'Connect::TooLateError' }, 'instore', TOO_LATE, false, true],
  ['responds with another message', ORDER, { message: 'Not today' }, 'delivery', 'Not today', undefined, true],
  ['responds after a navigation', '/404', { message: 'Not today' }, 'delivery', 'Not today', undefined, false],
  ['requires a new login', ORDER, { error: 40304 }, 'delivery', undefined, undefined, false],
] as const)(
  'a rejected cancellation is handled if the server %s',
  async (_, url, failure, intent, message, secondButton, isReloaded) => {
    const { services, sandbox } = startServices(url, { shopper });
    // The first navigation must have ended, since the expected reload depends on the current page:
    // the same response causes one on the order page and none on '/404'.
    await waitFor(() => expect(services.router.globals.current.name).toBeTruthy());
    const { auth, errorModalService, registrationService, rootScope } = services;
    sandbox.fail('DELETE /orders/:id', 400, 1, failure);
    vi.spyOn(auth, 'getContext').mockReturnValue({ intent });
    // Resolves at once, as if the message had been confirmed, so that `cancelOrder()` doesn't wait
    // for a click.
    const openMessage = vi.spyOn(errorModalService, 'open').mockReturnValue(Promise.resolve() as never);
    const promptLogin = vi.spyOn(registrationService, 'promptLogin').mockResolvedValue(undefined as never);
    const reload = vi.spyOn(rootScope, 'reloadState').mockResolvedValue(undefined as never);
    await cancelOrder(services, { id: 7001, ext_data: { trellisco_order_url: '/progress' } } as unknown as Order);
    expect([openMessage.mock.calls[0]?.[0], openMessage.mock.calls[0]?.[2]]).toEqual([message, secondButton]);
    // The one row without a message is the one that needs a new login, so it expects a single
    // prompt and no dialog.
    expect(promptLogin).toHaveBeenCalledTimes(message ? 0 : 1);
    expect(reload).toHaveBeenCalledTimes(isReloaded ? 1 : 0);
  },
);

test('the cancel dialog offers no changes if only add-ons are allowed', async () => {
  openShop('/account/order-history/order/7002', { shopper });
  await userEvent.click(await screen.findByRole('button', { name: 'Cancel Order' }));
  await screen.findByText('Are you sure you want to cancel this order?');
  // Checked only after the question has appeared; before that, the button would be absent in
  // either case.
  expect(screen.queryByText("No, Don't Cancel")).toBeNull();
});

test.each([
  ['a response', false],
  ['a lost response', true],
])('an order is cancelled after a confirmation, and shown as cancelled after %s', async (_, isLost) => {
  const { sandbox, services } = openShop('/404', { shopper });
  const { stateService } = services.router;
  if (isLost) sandbox.loseResponse('DELETE /orders/:id');
  const click = async (name: string) => userEvent.click(await screen.findByRole('button', { name }));
  // The message comes with the navigation. It must be gone once the order is cancelled, or it
  // would contradict the new status.
  await stateService.go('main.account.orderHistory.order', { id: 7001, message: 'Your order has been modified' });
  await screen.findByText('Your order has been modified');
  await click('Cancel Order');
  // Declining comes first, to show that the order survives it and can still be cancelled
  // afterwards.
  await click("No, Don't Cancel");
  await click('Cancel Order');
  await click('Yes, Cancel My Order');
  // Matches both 'canceled' and 'cancelled', and allows for several elements with the word.
  await screen.findAllByText(/cancell?ed/i);
  expect(screen.queryByRole('button', { name: 'Cancel Order' })).toBeNull();
  expect(screen.queryByText('Your order has been modified')).toBeNull();
  // The button that had the focus no longer exists, so the focus has to arrive at the heading with
  // the new status.
  await waitFor(() => expect(document.activeElement?.textContent).toBe('Order Cancelled'));
});

test.each(['this device', 'another device'])(
  'cancelling an order that is edited on %s ends the order edit mode without a dialog',
  async (device) => {
    const { services } = startServices('/account/order-history/order/7001', { shopper, profile: 'inAppCheckout' });
    const { cartService, cartStoreService, errorModalService, get, http, router } = services;
    await waitFor(() => expect(router.globals.current.name).toBe('main.account.orderHistory.order'));
    const order = await get(Orders).fetch(7001);
    // The plain request starts the edit mode on the server only, so this device doesn't know of it
    // until the cart is loaded again. The cart service, in contrast, starts it with this device's
    // knowledge.
    if (device === 'another device') await http.request('POST', ['cart', 'modify_order'], { body: { order } });
    else await cartService.enterModifyState(order, false, 'main.account.orderHistory.order');
    const openMessage = vi.spyOn(errorModalService, 'open');
    await cancelOrder(services, order);
    await cartService.fetch(true);
    // 'own' means that the cart contains no order, so it is the shopper's regular one. The empty
    // list shows that no dialog was opened.
    expect([cartStoreService.fields?.order ?? 'own', openMessage.mock.calls]).toEqual(['own', []]);
    expect((await get(Orders).fetch(7001)).status).toBe('cancelled');
  },
);

test('leaving the page while the checkout for rescheduling is loading keeps the regular cart', async () => {
  const { sandbox, services } = openShop(ORDER, { profile: 'inAppCheckout', shopper });
  const { cartService, cartStoreService, router } = services;
  // Held so that the shopper can leave while the order edit mode is still being entered.
  const release = sandbox.holdRequest('POST /cart/modify_order');
  await userEvent.click(await screen.findByRole('button', { name: 'Reschedule' }));
  await router.stateService.go('main.account.orderHistory');
  // Cart changes would now affect the order.
  expect(screen.getByRole('main', { hidden: true }).closest('[inert]')).toBeTruthy();
  // The spy has to exist before the release, or the call could be missed.
  const end = vi.spyOn(cartService, 'cancelOrderModification');
  release();
  // Waits until the edit mode has ended, not just until its end was requested; the cart could
  // still contain the order before.
  await waitFor(() => expect(end).toHaveResolved());
  expect(cartStoreService.fields?.order).toBeFalsy();
  expect(router.globals.current.name).toBe('main.account.orderHistory');
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
});

test('an order that another device has cancelled can’t be rescheduled, and is shown as cancelled', async () => {
  const { services } = openShop(ORDER, { profile: 'inAppCheckout', shopper });
  const button = await screen.findByRole('button', { name: 'Reschedule' });
  // Sent after the button has appeared, so the page still offers to reschedule an order that is
  // already cancelled on the server.
  await services.http.request('DELETE', ['orders', 7001]);
  await userEvent.click(button);
  await screen.findByText('This order can no longer be changed.');
  await screen.findByText('Your order was cancelled');
});

test('the phone app shows the new time after the hosted checkout is closed', async () => {
  const { sandbox, services } = openShop(ORDER, { shopper });
  const button = await screen.findByRole('button', { name: 'Reschedule' });
  // Applies from the click on; the page has been rendered before.
  vi.spyOn(services.mobileService, 'isMobileApp').mockReturnValue(true);
  // Instead of leaving for the hosted checkout, this moves the order to May 6, 2030. The end of
  // the call counts as closing the checkout.
  vi.spyOn(services.get(OneCartService), 'redirectToPBT').mockImplementation(async () =>
    sandbox.changeOrder(7001, { fulfillment_date: '2030-05-06T00:00:00' }),
  );
  await userEvent.click(button);
  // The page was rendered before the change, so this date can only appear if the order is loaded
  // again.
  await screen.findByText(/^May 6/);
});
