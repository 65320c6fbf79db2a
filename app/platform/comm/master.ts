export interface MasterMessage {
  module: string;
  method: string;
  args?: unknown[];
  /** Only in replies. */
  result?: unknown;
}

type Listener = (message: MasterMessage, event: MessageEvent) => void;

/** Messages between this window and others of the same address. They go as the text of a record. */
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

  /** Without a target, every window that has registered gets it. */
  postMessage(message: MasterMessage, target?: Window) {
    for (const window of target ? [target] : this.windows)
      if (window.closed) this.windows.delete(window);
      else window.postMessage(JSON.stringify(message), self.origin === 'null' ? '*' : self.origin);
  }

  receive(event: MessageEvent) {
    let message: MasterMessage | null;
    try {
      message = JSON.parse(event.data);
    } catch {
      return;
    }
    if (message && event.source) for (const listener of this.listeners) listener(message, event);
  }
}
