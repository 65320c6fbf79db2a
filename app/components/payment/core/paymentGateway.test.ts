import { expect, test, vi } from 'vitest';
import { startServices } from '../../../testing';
import { StripePayment } from '../gateways/stripe/stripePayment';
import { DefaultPayments } from './defaultPayments';
import { PaymentGateway } from './paymentGateway';

const open = (optionalComponents?: string[]) =>
  startServices('/404', { profile: { config: {}, optionalComponents } }).services.get(PaymentGateway);

test('the build determines the available gateways; a different configuration only logs a warning', () => {
  const log = vi.spyOn(console, 'log');
  const config = { optionalComponents: ['Vantiv'], googleRecaptcha: { paymentsEnabled: true } };
  const gateways = startServices('/404', { profile: { config } }).services.get(PaymentGateway);
  for (const type of ['cash', 'credit', 'debit', 'paypal', 'house_account']) expect(gateways.get(type)).toBeDefined();
  for (const type of ['auth_capture', 'external_auth']) expect(gateways.getService(type)).toBeInstanceOf(StripePayment);
  return vi.waitFor(() => {
    const texts = log.mock.calls.map(([text]) => String(text));
    expect(texts.filter((text) => text === '%cSTOP:')).toHaveLength(2);
    expect(texts.join()).toContain('DO NOT USE "optionalComponents" IN THE DASHBOARD - IT WILL NOT WORK!');
  }, 10_000);
});

test('a payment type without a gateway throws', () => {
  const gateways = open([]);
  expect(gateways.get('auth_capture')).toBeUndefined();
  const message = 'Could not find payment gateway, as specified by the key "auth_capture"';
  expect(() => gateways.getService('auth_capture')).toThrow(new ReferenceError(message));
  expect(() => gateways.getForm('auth_capture')).toThrow(ReferenceError);
  expect(gateways.getForm('cash')).toBeUndefined();
});

test.each([
  { how: 'passed', act: 'onRecaptchaSuccess', gives: { token: 'token', siteKey: 'sandbox' } },
  {
    how: 'expired',
    act: 'onRecaptchaExpired',
    fails: { message: 'Recaptcha error - payments', isRecaptchaError: true },
  },
  { how: 'left', fails: { isRecaptchaAbort: true } },
] as const)('`initializeRecaptcha` settles if the check is $how', async ({ act, gives, fails }) => {
  const config = { googleRecaptcha: { paymentsEnabled: true } };
  const payments = startServices('/404', { profile: { config } }).services.get(DefaultPayments);
  const result = payments.initializeRecaptcha((check) => (act ? check[act]('token') : Promise.reject()));
  if (gives) await expect(result).resolves.toEqual(gives);
  else await expect(result).rejects.toMatchObject(fails);
});

test('`initializeRecaptcha` shows nothing if it is disabled for payments', async () => {
  const show = vi.fn();
  await expect(startServices('/404').services.get(DefaultPayments).initializeRecaptcha(show)).resolves.toBeUndefined();
  expect(show).not.toHaveBeenCalled();
});
