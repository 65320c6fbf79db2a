type Callbacks = Record<string, (...values: unknown[]) => unknown>;

/** What the retailer's own menus call. */
export class NavMenuCallbacksService {
  private callbacks: Callbacks = {};

  getCallbacks() {
    return this.callbacks;
  }

  setCallbacks(callbacks: Callbacks) {
    this.callbacks = { ...callbacks };
  }
}
