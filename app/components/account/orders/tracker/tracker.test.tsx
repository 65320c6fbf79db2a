/*
 * Tests the tracker through its rendered output, with the order request mocked and time under the
 * control of fake timers. `renderTracker` queues the statuses that successive requests return and
 * hands back the spy and a function that moves the clock. One test covers what each kind of status
 * shows and whether it is polled; the other follows a single order through failures and stage
 * changes.
 */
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

/** Renders the tracker. Each request returns the next status; `undefined` causes an error. */
function renderTracker(initialOrderStatus: string, next: (string | undefined)[] = []) {
  const { services } = startServices('/404');
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  // The hook logs each failed poll, which would clutter the output of the tests that fail on
  // purpose.
  vi.spyOn(console, 'warn').mockReturnValue();
  // The request itself succeeds even for `undefined`; the error arises when `getStage` rejects the
  // status. An exhausted queue also gives `undefined`.
  const fetchOrder = vi
    .spyOn(services.get(Orders), 'fetch')
    .mockImplementation(async () => ({ status: next.shift() }) as Order);
  render(
    <ServicesContext value={services}>
      <OrderTrack
        orderId={7001}
        initialOrderStatus={initialOrderStatus}
        resources={{ fulfillmentTypeLang: 'pickup', poweredByTrellisco: '' }}
      />
    </ServicesContext>,
  );
  // The async variant lets the promises of a request settle, and `act` applies the state updates,
  // before the caller looks at the screen.
  return { fetchOrder, advance: (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms)) };
}

const buttons = () => screen.queryAllByRole('button').map(({ textContent }) => textContent);
/**
 * The first child is the label; the text of the whole item would include the panel.
 */
const currentStep = () => screen.queryByRole('listitem', { current: 'step' })?.firstChild?.textContent;

test.each([
  ['new', 'Order Placed', ['Modify Order', 'Cancel Order'], true],
  ['loaded', 'In Progress', ['View Order Progress', 'Pickup Details'], true],
  ['shipped', 'Order Complete', ['View Order Progress', 'Pickup Details', 'Tips & Rating'], false],
  ['cancelled', undefined, [], false],
  ['lost', undefined, [], false],
])('an order with status "%s" is shown in stage %s', async (status, step, expected, isPolled) => {
  // The response repeats the initial status, so the one expected request doesn't change the stage.
  const { fetchOrder, advance } = renderTracker(status, [status]);
  expect([currentStep(), buttons()]).toEqual([step, expected]);
  expect(Boolean(screen.queryByText(FAILED))).toBe(status === 'lost');
  await advance(MINUTE);
  expect(fetchOrder).toHaveBeenCalledTimes(isPolled ? 1 : 0);
});

test('the tracker shows new stages, and doubles the interval after each failure', async () => {
  // The requests fall at minutes 1, 2, 4, 8 and 9: the two failures stretch the wait to 2 and then
  // 4 minutes, and the success at minute 8 resets it to 1.
  const { fetchOrder, advance } = renderTracker('new', ['new', undefined, 'strange', 'inprogress', 'cancelled']);
  const expectRequestAfter = async (minutes: number, requestCount: number) => {
    // Stops one millisecond short, to prove that the request isn't early.
    await advance(minutes * MINUTE - 1);
    expect(fetchOrder).toHaveBeenCalledTimes(requestCount - 1);
    await advance(1);
    expect(fetchOrder).toHaveBeenCalledTimes(requestCount);
  };
  await expectRequestAfter(1, 1);
  expect(screen.queryByText(UPDATED)).toBeNull();
  await expectRequestAfter(1, 2);
  expect(screen.getByText(FAILED)).toBeTruthy();
  await expectRequestAfter(2, 3);
  await expectRequestAfter(4, 4);
  expect(screen.getByText(UPDATED)).toBeTruthy();
  expect(currentStep()).toBe('In Progress');
  await expectRequestAfter(1, 5);
  expect(screen.queryByText(UPDATED)).toBeNull();
  expect(screen.getByText('Your order was cancelled')).toBeTruthy();
  // Cancelled is final, so even an hour brings no sixth request.
  await advance(60 * MINUTE);
  expect(fetchOrder).toHaveBeenCalledTimes(5);
});
