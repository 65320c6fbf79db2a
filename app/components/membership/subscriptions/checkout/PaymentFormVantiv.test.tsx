/*
 * Checks the order of events when a card is added with reCAPTCHA enabled for payments. The dialog
 * is replaced by a spy, so the test itself decides when the check succeeds.
 */
import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { subscriptions } from '../../../../../sandbox/profiles/accounts';
import { ServicesContext } from '../../../../shell/services';
import { openShop } from '../../../../testing';
import { RecaptchaService } from '../../../account/login/recaptchaService';
import { PaymentFormVantiv } from './PaymentFormVantiv';

test('adding a card opens the reCAPTCHA dialog first, then the hosted card form', async () => {
  const config = { ...subscriptions.config, googleRecaptcha: { paymentsEnabled: true } };
  const { services } = openShop('/404', { profile: { ...subscriptions, config }, shopper: { signedIn: 'emma' } });
  // The sign-in is asynchronous, so the form is rendered after the user has arrived.
  await waitFor(() => expect(services.auth.user?.email).toBe('emma@example.com'));
  const open = vi.spyOn(services.get(RecaptchaService), 'openRecaptchaInModal').mockResolvedValue();
  render(
    <ServicesContext value={services}>
      <PaymentFormVantiv onErrorClear={vi.fn()} onSubmitCard={vi.fn()} />
    </ServicesContext>,
  );
  await userEvent.click(await screen.findByRole('button', { name: 'Add New Card' }));
  await waitFor(() => expect(open).toHaveBeenCalledOnce());
  // At this point the check is open but not passed, so the card form must not exist yet.
  expect(screen.queryByTitle('Add New Card')).toBeNull();
  // Plays the part of a shopper who solves the check, by calling the callback handed to the spy.
  open.mock.lastCall?.[0].onRecaptchaSuccess('token');
  await screen.findByTitle('Add New Card');
});
