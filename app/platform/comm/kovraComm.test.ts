/*
 * Tests the message bus with separate instances in one page: delivery between them, replay of
 * sticky messages, and which window messages get relayed. Each instance from `hostPage` is
 * destroyed after its test, because its listeners on the document and the window would otherwise
 * still react in the next one.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { EventType } from './eventType';
import { isFromSameOrigin, KovraComm } from './kovraComm';

const { CART, HEADERLOADED, LOGOUT } = EventType;

function hostPage() {
  const comm = new KovraComm();
  onTestFinished(() => comm.destroy());
  return comm;
}

/**
 * A timer fires once the microtasks are done, also those that others queue, so the request and the
 * result of a sticky message have both arrived.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

test('messages reach every instance, sticky ones also listeners that are added later', async () => {
  const [sender, receiver] = [hostPage(), hostPage()];
  const received: unknown[] = [];
  const note = ({ data }: { data: { payload?: unknown } }) => void received.push(data.payload);
  receiver.listen(CART, note);
  // `postMessage` can't clone a DOM node, so this also takes the path that posts the message
  // without nodes. The listener on the bus still gets the node itself.
  const node = document.createElement('b');
  sender.send({ eventType: CART, payload: { node } });
  sender.send({ eventType: HEADERLOADED, payload: 'first' });
  sender.send({ eventType: HEADERLOADED, payload: 'second' });
  await settled();
  receiver.listen(CART, note);
  receiver.listen(HEADERLOADED, note);
  await settled();
  // The stored messages answer in the order of sending: `first` arrives and ends the listening
  // before `second` does.
  expect(received).toEqual([{ node }, 'first']);

  // `listen` only queues its request, while clearing acts at once, so neither the listener nor the
  // stored messages are left when the request arrives.
  receiver.listen(HEADERLOADED, note);
  receiver.clearGlobalCachedListeners();
  await settled();
  expect(received).toHaveLength(2);
});

test.each([
  ['accepts the same origin', window.location.origin, {}, 1],
  ['ignores a sandboxed frame', 'null', {}, 0],
  ['ignores another origin', 'https://elsewhere.example', {}, 0],
  ['ignores messages that were already dispatched', window.location.origin, { kovraCommCompatibility: true }, 0],
])('the relay of window messages %s', (_, origin, more, times) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const comm = hostPage();
  const logOut = vi.fn();
  comm.listen(LOGOUT, logOut);
  window.dispatchEvent(new MessageEvent('message', { origin, data: { eventType: LOGOUT, ...more } }));
  expect(logOut).toHaveBeenCalledTimes(times);
});

test('a page with an opaque origin only accepts its own messages', () => {
  vi.stubGlobal('origin', 'null');
  onTestFinished(() => void vi.unstubAllGlobals());
  const frame = document.body.appendChild(document.createElement('iframe'));
  onTestFinished(() => frame.remove());
  const isAccepted = (source: Window | null) =>
    isFromSameOrigin(new MessageEvent('message', { origin: 'null', source }));
  expect(isAccepted(window)).toBe(true);
  expect(isAccepted(frame.contentWindow)).toBe(false);
});
