import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { clickButton } from '../../../../testing';
import { openGateway } from '../../testing';
import { FirstDataV2Form } from './FirstDataV2Form';
import type { HostedCard } from './firstDataV2Payment';
import { submitCard } from './submitCard';

/** Mocks First Data's script. It accepts any card. */
function mockFirstData() {
  const card = {
    validate: vi.fn<HostedCard['validate']>((done) => done()),
    authenticate: vi.fn<HostedCard['authenticate']>((done) => done('answer')),
    submit: vi.fn<HostedCard['submit']>((_, done) => done()),
  };
  // The script loader reads this global and skips loading if it exists, so no script is requested.
  vi.stubGlobal('firstdata', {
    createPaymentForm: (_: unknown, __: unknown, created: (form: HostedCard) => void) => created(card),
  });
  // Otherwise the global would remain for the next test.
  onTestFinished(() => void vi.unstubAllGlobals());
  return card;
}

test('without a payment session the form closes with an error', async () => {
  mockFirstData();
  const { sandbox } = await openGateway(FirstDataV2Form, { signedIn: 'emma' }, 'firstDataV2');
  // This answer isn't enough for a session, so drawing the fields fails.
  sandbox.respondWith('POST /payment/session', () => Response.json({ ext_data: { clientToken: 'token' } }));
  await clickButton('Add a Card');
  await screen.findByText('Something went wrong...');
  await clickButton('Ok');
  // The list is back, with the stored card still available.
  await screen.findByRole('radio', { name: 'Visa ending in 4242' });
});

test('all fields are required; if the server doesn’t know the new card, an error is shown and no card is selected', async () => {
  const card = mockFirstData();
  const { checkoutNewCreditCard, paidWith } = await openGateway(FirstDataV2Form, { signedIn: 'emma' }, 'firstDataV2');
  await clickButton('Add a Card');
  // The mocked card fields are valid, so it is the shop's two empty fields that stop this submit.
  await clickButton('Add your card');
  await screen.findByText('Please ensure all fields are complete and valid');
  expect(card.submit).not.toHaveBeenCalled();

  await userEvent.type(screen.getByRole('textbox', { name: 'ZIP Code' }), '27701');
  await userEvent.type(screen.getByRole('textbox', { name: 'Card Description' }), 'Mine');
  // Applies to one call only; the next submit is accepted again.
  card.submit.mockImplementationOnce((_, __, fail) => fail({ status: 429 }));
  await clickButton('Add your card');
  await screen.findByText('You have tried too many times, please try again in an hour.');

  // Possible without typing anything again, because the rate limit left the form open. The
  // provider now accepts the card, but the server doesn't list a new one.
  await clickButton('Add your card');
  await screen.findByText(/If the list of cards contains your card, delete that card first/);
  // The earlier two errors kept the form open and weren't reported to the host, hence exactly one
  // call.
  expect(checkoutNewCreditCard).toHaveBeenCalledExactlyOnceWith(false);
  await clickButton('Ok');
  await waitFor(() => expect(paidWith()).toMatchObject({ last_four_digits: '4242' }));
});

test('adding a card fails if the provider’s script throws or doesn’t respond', async () => {
  const card = mockFirstData();
  // Answers in a later task, so authenticate throws outside the synchronous part of submitCard.
  // The error still has to become a rejection.
  card.validate.mockImplementation((done) => void setTimeout(done));
  card.authenticate.mockImplementation(() => {
    throw new Error('No answer');
  });
  await expect(submitCard(card, true)).rejects.toThrow('No answer');

  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  // Never answers, which leaves the timeout as the only way out.
  card.validate.mockImplementation(() => {});
  // The expectation is attached before the clock moves, so the rejection is already handled when
  // it occurs.
  const timedOut = expect(submitCard(card, true)).rejects.toThrow();
  // One millisecond past 30 seconds, by which time the attempt must have been given up.
  await vi.advanceTimersByTimeAsync(30_001);
  await timedOut;
});
