type Callbacks = Record<string, (...values: unknown[]) => unknown>;

/** Callbacks for custom menus of the retailer. */
export class NavMenuCallbacksService {
  private callbacks: Callbacks = {};

  getCallbacks() {
    return this.callbacks;
  }

  setCallbacks(callbacks: Callbacks) {
    this.callbacks = { ...callbacks };
  }
}
