/**
 * Exchanges JSON text with windows that have registered themselves. `receive` parses an event and
 * hands it to the listeners, the first of which adds the sender on `register` for `slave`; from
 * then on `postMessage` reaches that window, until it is found closed.
 */
export interface MasterMessage {
  module: string;
  method: string;
  args?: unknown[];
  /** Only in replies. */
  result?: unknown;
}

type Listener = (message: MasterMessage, event: MessageEvent) => void;

/** Exchanges JSON messages with other windows of the same origin. */
export class Master {
  private readonly windows = new Set<Window>();
  private readonly listeners: Listener[] = [
    ({ module, method }, { source }) => {
      if (module === 'slave' && method === 'register') this.windows.add(source as Window);
    },
  ];

  addMessageListener(listener: Listener) {
    this.listeners.push(listener);
  }

  /** Without `target` it posts to all registered windows. */
  postMessage(message: MasterMessage, target?: Window) {
    // An opaque origin can't be named as a target, hence the `*` for it.
    for (const window of target ? [target] : this.windows)
      if (window.closed) this.windows.delete(window);
      else window.postMessage(JSON.stringify(message), self.origin === 'null' ? '*' : self.origin);
  }

  receive(event: MessageEvent) {
    let message: MasterMessage | null;
    try {
      // Text that isn't JSON is dropped, and so is a plain object, which turns into `[object
      // Object]` here.
      message = JSON.parse(event.data);
    } catch {
      return;
    }
    if (message && event.source) for (const listener of this.listeners) listener(message, event);
  }
}
