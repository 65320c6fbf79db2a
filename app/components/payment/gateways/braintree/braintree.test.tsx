/*
 * Tests the Braintree form together with its payment service, against a stubbed global
 * `braintree`. The tests play the part of the drop-in UI: they wait for the `submit` event that
 * `verifyPayment` dispatches and hand over a nonce themselves. Covered are saving a new card,
 * replacing a pending request, the timeout, a missing form and the retry after a failed setup.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { openGateway } from '../../testing';
import { BraintreeForm } from './BraintreeForm';
import { BraintreePayment } from './braintreePayment';

type Options = Parameters<NonNullable<Awaited<ReturnType<BraintreePayment['loadScript']>>>['setup']>[2];

/** Mocks the Braintree script. Its fields are ready immediately. */
function mockBraintree(failures = 0) {
  let remainingFailures = failures;
  const fields: { provideNonce?: Options['onPaymentMethodReceived'] } = {};
  vi.stubGlobal('braintree', {
    setup: (_: string, __: string, { onPaymentMethodReceived, onReady }: Options) => {
      // With `failures` 1 the first call throws, as 1 > 0, and the retry goes through, as 0 > 0 is
      // false.
      if (remainingFailures-- > 0) throw new Error('No fields');
      fields.provideNonce = onPaymentMethodReceived;
      onReady();
    },
  });
  onTestFinished(() => void vi.unstubAllGlobals());
  return { provideNonce: (nonce: string) => fields.provideNonce?.({ nonce }) };
}

test('a new card is saved; each order requests a new nonce', async () => {
  const { provideNonce } = mockBraintree();
  const { doSave, paidWith, services } = await openGateway(BraintreeForm, { signedIn: 'noah' }, 'braintree');
  const payment = services.get(BraintreePayment);
  // The fields are drawn, but this shopper has no stored card, so `ready` has to wait for a nonce.
  await waitFor(() => expect(payment.status).toMatchObject({ loaded: true, ready: false }));
  provideNonce('first');
  await waitFor(() => expect(doSave).toHaveBeenCalledExactlyOnceWith(false));
  expect(payment.status.ready).toBe(true);

  const sent = new Promise((resolve) => document.addEventListener('submit', resolve, { once: true }));
  // The expectation is attached at once, so the rejection caused by the next call is already
  // handled when it comes.
  const earlier = expect(payment.verifyPayment()).rejects.toThrow('Please ensure all fields are complete and valid');
  await sent;
  // This request is replaced by the next line before its timer fires. The timer then finds another
  // `rejectNonce` and dispatches nothing, so the `submit` event awaited below belongs to the third
  // request.
  const double = expect(payment.verifyPayment()).rejects.toThrow('Please ensure all fields are complete and valid');
  const verified = payment.verifyPayment();
  await Promise.all([earlier, double]);
  await new Promise((resolve) => document.addEventListener('submit', resolve, { once: true }));
  provideNonce('second');
  await expect(verified).resolves.toEqual({ auth_capture: { payment_instrument: { ext_id: 'second' } } });
  expect(paidWith()).toEqual({ ext_id: 'second' });
  // The second nonce pays for the order without saving the card once more.
  expect(doSave).toHaveBeenCalledOnce();
});

test('without a nonce the order is not placed and an error is shown', async () => {
  mockBraintree();
  const { services, unmount } = await openGateway(BraintreeForm, { signedIn: 'emma' }, 'braintree');
  const payment = services.get(BraintreePayment);
  await waitFor(() => expect(payment.status.ready).toBe(true));
  // Faked only now, so that the form could load with real timers.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  const failure = payment.verifyPayment().catch((reason) => reason);
  // The `submit` timer fires first and gets no answer, then the time limit for the provider
  // passes.
  await vi.advanceTimersByTimeAsync(30_001);
  vi.useRealTimers();
  void payment.customErrorHandler(await failure);
  await screen.findByText('Please ensure all fields are complete and valid');
  await userEvent.click(screen.getByRole('button', { name: 'Ok' }));

  // The service still works without its form, but there is no element to send `submit` to. The
  // error names the missing form, while the shopper sees the general message.
  unmount();
  const missing = await payment.verifyPayment().catch((reason) => reason);
  expect(missing.message).toBe('#formBrainTree is missing!');
  void payment.customErrorHandler(missing);
  await screen.findByText('Something went wrong...');
});

test('a failure of the Braintree script shows an error with a retry button', async () => {
  mockBraintree(1);
  await openGateway(BraintreeForm, { signedIn: 'noah' }, 'braintree');
  await screen.findByText('Something went wrong...');
  await userEvent.click(screen.getByRole('button', { name: 'Try Again' }));
  await screen.findByRole('button', { name: 'Add Card' });
});
