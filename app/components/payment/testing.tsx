/*
 * Prepares payment tests: a shop with a fetched cart payment, a gateway form with mocked
 * callbacks, a request that times out and a replacement for Stripe's script. `openGateway` builds
 * on `openPaymentShop` and connects the form to the same store, so a test can read through
 * `paidWith` what the form has changed.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { observer } from 'mobx-react-lite';
import type { ComponentType, ReactNode } from 'react';
import { expect, onTestFinished, vi } from 'vitest';
import type { ProfileName } from '../../../sandbox/profiles';
import { ServicesContext } from '../../shell/services';
import { openShop, type Shopper } from '../../testing';
import { CartPaymentStore } from './core/cartPayment';
import type { GatewayFormHost } from './core/paymentGateway';

/** Clicks a button whose request gets no response, and advances the timers beyond the timeout. */
export async function clickUntilTimeout(name: string) {
  const button = await screen.findByRole('button', { name });
  // The button is found before this, as `findByRole` waits with real timers. Intervals and dates
  // stay real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  fireEvent.click(button);
  await vi.advanceTimersByTimeAsync(30_001);
  vi.useRealTimers();
}

/** Opens the shop for a shopper who is about to pay. `renderForm` renders a form next to the page. */
export async function openPaymentShop(shopper: Shopper = { signedIn: 'noah' }, profile: ProfileName = 'fullPayment') {
  // `shopper` is spread last, so a test can replace the pickup intent and the store.
  const shop = openShop('/404', { profile, shopper: { intent: 'pickup', storeId: 205, ...shopper } });
  const { services } = shop;
  // The user arrives asynchronously, and the payment is fetched only once he has a store.
  await waitFor(() => expect(services.auth.user?.store).toBeDefined());
  const store = services.get(CartPaymentStore);
  await store.fetch();
  const renderForm = (form: ReactNode) => render(<ServicesContext value={services}>{form}</ServicesContext>);
  return { ...shop, store, renderForm };
}

/** Renders the form of a gateway with mocked callbacks. */
export async function openGateway(Form: ComponentType<GatewayFormHost>, ...who: Parameters<typeof openPaymentShop>) {
  const shop = await openPaymentShop(...who);
  const { renderForm, store } = shop;
  const callbacks = { doSave: vi.fn(), checkoutNewCreditCard: vi.fn() };
  // As an observer, the page renders again when `updatePayment` changes the payment, so the form
  // gets the new props.
  const Page = observer(() => (
    <Form payment={store.payment} updatePayment={(changes) => store.update(changes)} {...callbacks} />
  ));
  const { unmount } = renderForm(<Page />);
  return { ...shop, ...callbacks, unmount, paidWith: () => store.payment?.auth_capture?.payment_instrument };
}

const OUTSIDE = 'http://localhost:3001';

/** Mocks Stripe's script. `number` is the entered card number; without one `createToken` stays pending. */
export function mockStripe(number = '4242424242424242') {
  // The test receives this object and `createToken` reads it when called, so a number changed
  // later still counts.
  const card = { number, expiry: '12/30', cvc: '123' };
  const element = {
    // Only "ready" is ever reported, and in a later task, after the code that registers the
    // listener has finished.
    on: (event: string, listener: () => void) => void (event === 'ready' && setTimeout(listener)),
    mount: vi.fn((place: HTMLElement) => place.append('Drawn by Stripe')),
    clear: vi.fn(),
    destroy: vi.fn(),
  };
  async function createToken() {
    if (!card.number) return new Promise(() => {});
    const reply = await fetch(`${OUTSIDE}/card-tokens`, { method: 'POST', body: JSON.stringify(card) });
    // A refused card resolves with an `error` object instead of rejecting, so the form has to
    // inspect the result.
    return reply.ok ? { token: { id: (await reply.json()).token } } : { error: { message: await reply.text() } };
  }
  vi.stubGlobal('Stripe', () => ({ elements: () => ({ create: () => element }), createToken }));
  // Needs a running test, so call `mockStripe` inside one.
  onTestFinished(() => void vi.unstubAllGlobals());
  return { card, element };
}
