import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { Order } from '../../../../shared/records/order';
import { openShop, startServices } from '../../../../testing';
import { Orders } from '../orders';
import { cancelOrder } from './cancelOrder';

const shopper = { signedIn: 'olivia' } as const;
const TOO_LATE = 'There has been an update on your order status and it can no longer be modified online.';

const ORDER = '/account/order-history/order/7001';

test.each([
  ['has begun with it', ORDER, { error: 40301 }, 'delivery', TOO_LATE, 'View Order Progress', true],
  ['says so in words', ORDER, { message: 'Connect::TooLateError' }, 'instore', TOO_LATE, false, true],
  ['says anything else', ORDER, { message: 'Not today' }, 'delivery', 'Not today', undefined, true],
  ['says so to who has gone on', '/404', { message: 'Not today' }, 'delivery', 'Not today', undefined, false],
  ['wants a sign-in', ORDER, { error: 40304 }, 'delivery', undefined, undefined, false],
] as const)('an order stays when the server %s', async (_, address, failure, intent, told, second, isShownAnew) => {
  const { services, sandbox } = startServices(address, { shopper });
  await waitFor(() => expect(services.router.globals.current.name).toBeTruthy());
  const { auth, errorModalService, registrationService, rootScope } = services;
  sandbox.fail('DELETE /orders/:id', 400, 1, failure);
  vi.spyOn(auth, 'getContext').mockReturnValue({ intent });
  const tell = vi.spyOn(errorModalService, 'open').mockReturnValue(Promise.resolve() as never);
  const signIn = vi.spyOn(registrationService, 'promptLogin').mockResolvedValue(undefined as never);
  const reload = vi.spyOn(rootScope, 'reloadState').mockResolvedValue(undefined as never);
  await cancelOrder(services, { id: 7001, ext_data: { trellisco_order_url: '/progress' } } as unknown as Order);
  expect([tell.mock.calls[0]?.[0], tell.mock.calls[0]?.[2]]).toEqual([told, second]);
  expect(signIn).toHaveBeenCalledTimes(told ? 0 : 1);
  expect(reload).toHaveBeenCalledTimes(isShownAnew ? 1 : 0);
});

test('whoever cancels an order that only takes requests for more is not told to change it', async () => {
  openShop('/account/order-history/order/7002', { shopper });
  await userEvent.click(await screen.findByRole('button', { name: 'Cancel Order' }));
  await screen.findByText('Are you sure you want to cancel this order?');
  expect(screen.queryByText("No, Don't Cancel")).toBeNull();
});

test.each([
  ['an answer', false],
  ['a lost one', true],
])('an order is cancelled after a question, and after %s shows as cancelled', async (_, isLost) => {
  const { sandbox, services } = openShop('/404', { shopper });
  const { stateService } = services.router;
  if (isLost) sandbox.loseResponse('DELETE /orders/:id');
  const press = async (name: string) => userEvent.click(await screen.findByRole('button', { name }));
  await stateService.go('main.account.orderHistory.order', { id: 7001, message: 'Your order has been modified' });
  await screen.findByText('Your order has been modified');
  await press('Cancel Order');
  await press("No, Don't Cancel");
  await press('Cancel Order');
  await press('Yes, Cancel My Order');
  await screen.findAllByText(/cancell?ed/i);
  expect(screen.queryByRole('button', { name: 'Cancel Order' })).toBeNull();
  expect(screen.queryByText('Your order has been modified')).toBeNull();
  await waitFor(() => expect(document.activeElement?.textContent).toBe('Order Cancelled'));
});

test.each(['this device', 'another one'])(
  'an order that is cancelled while it is being changed on %s leaves the cart without a question',
  async (device) => {
    const { services } = startServices('/account/order-history/order/7001', { shopper, profile: 'inAppCheckout' });
    const { cartService, cartStoreService, errorModalService, get, http, router } = services;
    await waitFor(() => expect(router.globals.current.name).toBe('main.account.orderHistory.order'));
    const order = await get(Orders).fetch(7001);
    if (device === 'another one') await http.request('POST', ['cart', 'modify_order'], { body: { order } });
    else await cartService.enterModifyState(order, false, 'main.account.orderHistory.order');
    const tell = vi.spyOn(errorModalService, 'open');
    await cancelOrder(services, order);
    await cartService.fetch(true);
    expect([cartStoreService.fields?.order ?? 'own', tell.mock.calls]).toEqual(['own', []]);
    expect((await get(Orders).fetch(7001)).status).toBe('cancelled');
  },
);

test('whoever goes back before his order can be rescheduled stays there, with his own cart', async () => {
  const { sandbox, services } = openShop(ORDER, { profile: 'inAppCheckout', shopper });
  const { cartService, cartStoreService, router } = services;
  const letThrough = sandbox.holdRequest('POST /cart/modify_order');
  await userEvent.click(await screen.findByRole('button', { name: 'Reschedule' }));
  await router.stateService.go('main.account.orderHistory');
  // What he pressed now would go with the order.
  expect(screen.getByRole('main', { hidden: true }).closest('[inert]')).toBeTruthy();
  const end = vi.spyOn(cartService, 'cancelOrderModification');
  letThrough();
  await waitFor(() => expect(end).toHaveResolved());
  expect(cartStoreService.fields?.order).toBeFalsy();
  expect(router.globals.current.name).toBe('main.account.orderHistory');
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
});
