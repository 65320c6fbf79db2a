import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { observer } from 'mobx-react-lite';
import type { ComponentType, ReactNode } from 'react';
import { expect, onTestFinished, vi } from 'vitest';
import type { ProfileName } from '../../../sandbox/profiles';
import { ServicesContext } from '../../shell/services';
import { openShop, type Shopper } from '../../testing';
import { CartPaymentStore } from './core/cartPayment';
import type { GatewayFormHost } from './core/paymentGateway';

/** Presses the button whose company never answers, and lets the time go by that it has. */
export async function clickUntilTimeout(name: string) {
  const button = await screen.findByRole('button', { name });
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  fireEvent.click(button);
  await vi.advanceTimersByTimeAsync(30_001);
  vi.useRealTimers();
}

/** A whole shop whose shopper is about to pay, and a way to draw a form beside its page. */
export async function openPaymentShop(shopper: Shopper = { signedIn: 'noah' }, profile: ProfileName = 'fullPayment') {
  const shop = openShop('/404', { profile, shopper: { intent: 'pickup', storeId: 205, ...shopper } });
  const { services } = shop;
  await waitFor(() => expect(services.auth.user?.store).toBeDefined());
  const store = services.get(CartPaymentStore);
  await store.fetch();
  const draw = (form: ReactNode) => render(<ServicesContext value={services}>{form}</ServicesContext>);
  return { ...shop, store, draw };
}

/** The form of a gateway, and what it tells the page around it. */
export async function openGateway(Form: ComponentType<GatewayFormHost>, ...who: Parameters<typeof openPaymentShop>) {
  const shop = await openPaymentShop(...who);
  const { draw, store } = shop;
  const told = { doSave: vi.fn(), checkoutNewCreditCard: vi.fn() };
  const Page = observer(() => (
    <Form payment={store.payment} updatePayment={(changes) => store.update(changes)} {...told} />
  ));
  const { unmount } = draw(<Page />);
  return { ...shop, ...told, unmount, paidWith: () => store.payment?.auth_capture?.payment_instrument };
}

const OUTSIDE = 'http://localhost:3001';

/** The company's script, without the frames that a test's page can't have. The given number is what is typed there; without one it never answers. */
export function mockStripe(number = '4242424242424242') {
  const card = { number, expiry: '12/30', cvc: '123' };
  const element = {
    on: (event: string, listener: () => void) => void (event === 'ready' && setTimeout(listener)),
    mount: vi.fn((place: HTMLElement) => place.append('Drawn by Stripe')),
    clear: vi.fn(),
    destroy: vi.fn(),
  };
  async function createToken() {
    if (!card.number) return new Promise(() => {});
    const reply = await fetch(`${OUTSIDE}/card-tokens`, { method: 'POST', body: JSON.stringify(card) });
    return reply.ok ? { token: { id: (await reply.json()).token } } : { error: { message: await reply.text() } };
  }
  vi.stubGlobal('Stripe', () => ({ elements: () => ({ create: () => element }), createToken }));
  onTestFinished(() => void vi.unstubAllGlobals());
  return { card, element };
}
