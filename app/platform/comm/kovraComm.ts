/*
 * Carries messages between the scripts of a page. `send` queues an event on the document, where
 * the `relay` of each instance picks it up and passes it to its own detached element, which holds
 * the listeners. A sticky message also stays with its sender, which answers the `-cache-request`
 * of later listeners with a `-cache-result`. Besides, `send` posts the message to the window,
 * marked so that instances don't relay it a second time.
 */
import { getLocalStorage } from '../storage/legacyStorage';
import { EventType, STICKY_EVENT_TYPES } from './eventType';

declare global {
  interface Window {
    KovraComm?: typeof KovraComm;
    EventType?: typeof EventType;
    DEBUG_KOVRA_COMM?: unknown;
  }
}

export interface KovraCommMessage {
  eventType: string;
  payload?: unknown;
}

/** Any script in the page can send messages: validate payloads before use. */
export interface KovraCommEvent {
  // biome-ignore lint/suspicious/noExplicitAny: each type of message has its own payload
  data: { eventType: string; payload?: any };
}

export type KovraCommListener = (event: KovraCommEvent) => void;

const CHANNEL = 'kovra-comm-message';
export const DEBUG_KEY = 'DEBUG_KOVRA_COMM';

/**
 * True for messages from the same origin. A page from a `file:` URL has the opaque origin "null", like any sandboxed
 * frame: it only trusts itself.
 */
export const isFromSameOrigin = ({ origin, source }: MessageEvent) =>
  origin === window.origin && (origin !== 'null' || source === window);

const busEvent = (name: string, data: KovraCommMessage) => Object.assign(new Event(name), { data });

/**
 * Message bus of the page. All instances share one channel: each receives every message. Host pages create instances,
 * too (`window.KovraComm`), so all public methods are an interface.
 */
export class KovraComm {
  debugMode = false;
  readonly globalComm: Document = document;
  readonly localComm: HTMLElement = document.createElement('kovra-private-comm');
  cachedListeners: { eventType: string; callback: EventListener }[] = [];

  constructor() {
    this.globalComm.addEventListener(CHANNEL, this.relay);
    window.addEventListener('message', this.relayWindowMessage);
    this.localComm.addEventListener(EventType.CLEARGLOBALCACHEDLISTENERS, this.onClearGlobalCachedListeners);
  }

  send(message: KovraCommMessage, ...others: unknown[]) {
    if (others.length)
      console.warn('[KovraComm] Deprecation Notice: KovraComm will no longer support sendMessageToParent & windowURL');
    if (this.debugMode) console.debug('Kovra Comm Debug:', message);
    // The closure keeps the message. Several sends of one type each leave an answer, and these go
    // out in the order of sending, so a later listener gets the oldest.
    if (STICKY_EVENT_TYPES.includes(message.eventType))
      this.addCachedListener(`${message.eventType}-cache-request`, () =>
        this.dispatchAsync({ ...message, eventType: `${message.eventType}-cache-result` }),
      );
    this.dispatchAsync(message);
    this.postToWindow({ ...message, kovraCommCompatibility: true });
  }

  /**
   * A sticky type calls back once for each `listen`, with a live message or a stored one,
   * whichever comes first. Other types call back for every message.
   */
  listen(eventType: string, callback: KovraCommListener) {
    if (!STICKY_EVENT_TYPES.includes(eventType)) {
      this.localComm.addEventListener(eventType, callback as unknown as EventListener);
      return;
    }
    const names = [eventType, `${eventType}-cache-result`];
    // Stops listening under both names before the callback runs, so that a second answer can't
    // call it again.
    const once = (event: Event) => {
      for (const name of names) this.localComm.removeEventListener(name, once);
      callback({ data: { payload: (event as unknown as KovraCommEvent).data.payload, eventType } });
    };
    for (const name of names) this.addCachedListener(name, once);
    this.dispatchAsync({ eventType: `${eventType}-cache-request` });
  }

  removeListener(eventType: string, callback: KovraCommListener) {
    this.localComm.removeEventListener(eventType, callback as unknown as EventListener);
  }

  /** Clears the sticky messages of all instances. */
  clearGlobalCachedListeners() {
    // Goes out at once and only on the document, unlike `send`. Requests that are still queued
    // then find neither stored messages nor waiting listeners.
    this.globalComm.dispatchEvent(busEvent(CHANNEL, { eventType: EventType.CLEARGLOBALCACHEDLISTENERS }));
  }

  onClearGlobalCachedListeners = () => {
    for (const { eventType, callback } of this.cachedListeners) this.localComm.removeEventListener(eventType, callback);
    this.cachedListeners = [];
  };

  /**
   * The document and the window hold on to an instance until this runs. Removal works because the
   * handlers are arrow functions in fields: the same references that the constructor added.
   */
  destroy() {
    this.globalComm.removeEventListener(CHANNEL, this.relay);
    window.removeEventListener('message', this.relayWindowMessage);
    this.localComm.removeEventListener(EventType.CLEARGLOBALCACHEDLISTENERS, this.onClearGlobalCachedListeners);
    this.cachedListeners = [];
  }

  getDebugMode() {
    // `send` reads only the field, so a change of the switch takes effect once this has run. The
    // global must be `true` itself, the stored value the text `true`.
    this.debugMode = window.DEBUG_KOVRA_COMM === true || getLocalStorage()?.getItem(DEBUG_KEY) === 'true';
    return this.debugMode;
  }

  private addCachedListener(eventType: string, callback: EventListener) {
    this.localComm.addEventListener(eventType, callback);
    this.cachedListeners.push({ eventType, callback });
  }

  private dispatchAsync(message: KovraCommMessage) {
    // The microtask lets `send` and `listen` return before a listener runs, and keeps the order of
    // the calls.
    queueMicrotask(() => this.globalComm.dispatchEvent(busEvent(CHANNEL, message)));
  }

  private readonly relay = (event: Event) => {
    const { data } = event as Event & { data?: KovraCommMessage };
    if (data) this.localComm.dispatchEvent(busEvent(data.eventType, data));
  };

  /** For scripts with an older version of the bus. Ignores other origins, which could log the shopper out. */
  private readonly relayWindowMessage = (event: MessageEvent) => {
    const { data } = event;
    if (!isFromSameOrigin(event) || typeof data?.eventType !== 'string') return;
    // The mark from `send` means that the document channel delivers the message already; without
    // this check listeners would run twice.
    if (!data.eventType.toLowerCase().startsWith('kovra') || data.kovraCommCompatibility) return;
    console.warn('[Kovra Comm] Legacy Event detected. Please use newer version of KovraComm');
    this.localComm.dispatchEvent(busEvent(data.eventType, data));
  };

  private postToWindow(message: KovraCommMessage & { kovraCommCompatibility: true }) {
    try {
      // Throws when the payload can't be cloned, as with a DOM node or a function. The second try
      // goes through JSON, which leaves out both; a cyclic payload fails there as well and is only
      // logged.
      window.postMessage(message, '*');
    } catch {
      try {
        window.postMessage(removeNodes(message), '*');
      } catch (error) {
        console.error('[KovraComm] Cannot send payload', message, error);
      }
    }
  }
}

/**
 * Goes by shape, as `instanceof Node` is false for nodes that belong to another frame.
 */
const isNode = (value: unknown) => {
  const node = value as Partial<Node> | null;
  return typeof node === 'object' && typeof node?.nodeType === 'number' && typeof node.nodeName === 'string';
};

const removeNodes = (message: object) =>
  JSON.parse(JSON.stringify(message, (_, value) => (isNode(value) ? undefined : value)));
