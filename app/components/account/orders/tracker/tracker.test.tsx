import { act, render, screen } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Order } from '../../../../shared/records/order';
import { ServicesContext } from '../../../../shell/services';
import { startServices } from '../../../../testing';
import { Orders } from '../orders';
import { OrderTrack } from './OrderTrack';

const UPDATED = 'Your order has been updated';
const FAILED = 'Sorry, something went wrong checking for order updates.';
const MINUTE = 60_000;

/** Shows the tracker of an order, whose next statuses the server gives: none is a failure. */
function follow(initialOrderStatus: string, next: (string | undefined)[] = [], pollingFrequencyMs?: number) {
  const { services } = startServices('/404');
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  vi.spyOn(console, 'warn').mockReturnValue();
  const ask = vi
    .spyOn(services.get(Orders), 'fetch')
    .mockImplementation(async () => ({ status: next.shift() }) as Order);
  render(
    <ServicesContext value={services}>
      <OrderTrack
        orderId={7001}
        initialOrderStatus={initialOrderStatus}
        pollingFrequencyMs={pollingFrequencyMs}
        resources={{ fulfillmentTypeLang: 'pickup', poweredByTrellisco: '' }}
      />
    </ServicesContext>,
  );
  return { ask, pass: (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms)) };
}

const buttons = () => screen.queryAllByRole('button').map(({ textContent }) => textContent);
const currentStep = () => screen.queryByRole('listitem', { current: 'step' })?.firstChild?.textContent;

test.each([
  ['new', 'Order Placed', ['Modify Order', 'Cancel Order'], true],
  ['loaded', 'In Progress', ['View Order Progress', 'Pickup Details'], true],
  ['shipped', 'Order Complete', ['View Order Progress', 'Pickup Details', 'Tips & Rating'], false],
  ['cancelled', undefined, [], false],
  ['lost', undefined, [], false],
])('an order that is "%s" stands at %s', async (status, step, expected, isFollowed) => {
  const { ask, pass } = follow(status, [status]);
  expect([currentStep(), buttons()]).toEqual([step, expected]);
  expect(Boolean(screen.queryByText(FAILED))).toBe(status === 'lost');
  await pass(MINUTE);
  expect(ask).toHaveBeenCalledTimes(isFollowed ? 1 : 0);
});

test('the shopper sees an order go on, and after a failure the server is asked less often', async () => {
  const { ask, pass } = follow('new', ['new', undefined, 'strange', 'inprogress', 'cancelled']);
  const after = async (minutes: number, asked: number) => {
    await pass(minutes * MINUTE - 1);
    expect(ask).toHaveBeenCalledTimes(asked - 1);
    await pass(1);
    expect(ask).toHaveBeenCalledTimes(asked);
  };
  await after(1, 1);
  expect(screen.queryByText(UPDATED)).toBeNull();
  await after(1, 2);
  expect(screen.getByText(FAILED)).toBeTruthy();
  await after(2, 3);
  await after(4, 4);
  expect(screen.getByText(UPDATED)).toBeTruthy();
  expect(currentStep()).toBe('In Progress');
  await after(1, 5);
  expect(screen.queryByText(UPDATED)).toBeNull();
  expect(screen.getByText('Your order was cancelled')).toBeTruthy();
  await pass(60 * MINUTE);
  expect(ask).toHaveBeenCalledTimes(5);
});

test.each([
  [0, 0],
  [2.5, 1],
  [-1, 1],
])('a frequency of %s asks %i times in a minute', async (frequency, times) => {
  const { ask, pass } = follow('new', ['new'], frequency);
  await pass(MINUTE);
  expect(ask).toHaveBeenCalledTimes(times);
});
