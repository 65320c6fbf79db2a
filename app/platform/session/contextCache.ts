import type { Services } from '../../shell/services';

/**
 * Identifies shopper, store and shopping mode, on which departments, products, prices and timeslots depend. `undefined`
 * before the session has started.
 */
export function getContextKey({ auth, config }: Services) {
  const mode = auth.getCurrentShoppingMode() ?? config.defaultShoppingContext;
  return auth.user && JSON.stringify([auth.user.id, auth.getStore(), mode]);
}

/**
 * Cleared when shopper, store or shopping mode changes. Read `current` before a request and write the response to that
 * object: by the time it arrives, `current` may belong to another store.
 */
export class ContextCache<Value> {
  private contextKey: string | undefined;
  private value: Value;

  constructor(
    private readonly services: Services,
    /** Creates the empty value; `previous` is the one of the previous context. */
    private readonly createEmpty: (previous?: Value) => Value,
  ) {
    this.value = createEmpty();
  }

  get current(): Value {
    const contextKey = getContextKey(this.services);
    // Values from before the session started are kept for its first context.
    if (contextKey && this.contextKey && contextKey !== this.contextKey) this.value = this.createEmpty(this.value);
    this.contextKey = contextKey ?? this.contextKey;
    return this.value;
  }
}
