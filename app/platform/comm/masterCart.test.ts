/*
 * Plays another window with a fake `child`, whose messages are dispatched on this one, and checks
 * that replies and notices of cart changes come back to it. The foreign origin and the broken JSON
 * come first and must not disturb what follows.
 */
import { expect, test, vi } from 'vitest';
import { startServices } from '../../testing';

test('windows of the same origin can read and change the cart, and are notified of changes', async () => {
  const { services } = startServices('/', { shopper: { intent: 'pickup' } });
  await expect.poll(() => services.cartService.cart).toBeTruthy();
  const product = await services.productsService.getProduct(175);
  const child = { closed: false, postMessage: vi.fn() };
  const send = (data: unknown, origin = window.location.origin) => {
    const text = typeof data === 'string' ? data : JSON.stringify(data);
    const event = new MessageEvent('message', { data: text, origin });
    // The `MessageEvent` constructor refuses a plain object as `source`, so it is defined
    // afterwards.
    Object.defineProperty(event, 'source', { value: child });
    window.dispatchEvent(event);
  };
  const received = () => child.postMessage.mock.calls.map(([text]) => JSON.parse(text));
  const register = { module: 'slave', method: 'register' };
  send(register, 'https://elsewhere.example');
  send('{"module": broken');
  send(register);
  // Registering twice must not double the notices: the next check expects exactly one.
  send(register);
  send({ module: 'cartService', method: 'addItem', args: [product, 2] });
  await expect.poll(received).toMatchObject([{ module: 'cartService', method: 'addItem', args: [{ id: 175 }, 2] }]);
  send({ module: 'cartService', method: 'getItem', args: [product], id: 7 });
  await expect.poll(received).toHaveLength(2);
  // The `id` comes back because a reply copies the fields of its request.
  expect(received()[1]).toMatchObject({ method: 'getItem.result', id: 7, result: { quantity: 2 } });

  // A closed window is forgotten at the next broadcast, so the count stays at 2.
  child.closed = true;
  send({ module: 'cartService', method: 'removeItem', args: [product] });
  await expect.poll(() => services.cartService.items).toHaveLength(0);
  expect(received()).toHaveLength(2);
});
