/** Events of the `AppEventBus` with their arguments. */
export interface AppBusEvents {
  'log-segment-event': [event: { name: string; segmentArgs: Record<string, unknown> }];
  /** `part`: the clicked part of the context button. */
  'context-selector-button-click': [part: string];
  'mobile-context-selector': [];
  /** Default: the URL of the current page. */
  'set-registration-url': [url?: string];
  'modal-open-registration-login': [request: { view: string; context?: string }];
  'nav-side-cart-open': [];
  'open-loyalty-context': [];
  'toggle-catering-mode': [];
  'toggle-slideout-menu': [];
  'reload-angular-state': [];
  'cancel-order-modification': [];
  'auto-cancel-modification': [];
  'open-fulfillment-not-available-modal': [];
}

type EventName = keyof AppBusEvents;
type Listener<Name extends EventName> = (...payload: AppBusEvents[Name]) => void;

/** Event bus between features. Events are not stored: a listener only gets those emitted after `on`. */
export class AppEventBus {
  private readonly listeners: { [Name in EventName]?: Listener<Name>[] } = {};

  on<Name extends EventName>(name: Name, listener: Listener<Name>) {
    this.set(name, [...this.of(name), listener]);
  }

  off<Name extends EventName>(name: Name, listener: Listener<Name>) {
    this.set(
      name,
      this.of(name).filter((other) => other !== listener),
    );
  }

  emit<Name extends EventName>(name: Name, ...payload: AppBusEvents[Name]) {
    for (const listener of this.of(name)) listener(...payload);
  }

  removeAllListeners(name: EventName) {
    this.set(name, []);
  }

  private of<Name extends EventName>(name: Name): readonly Listener<Name>[] {
    return this.listeners[name] ?? [];
  }

  /** Replaces the array, because `emit` may be iterating over the old one. */
  private set<Name extends EventName>(name: Name, listeners: Listener<Name>[]) {
    Object.assign(this.listeners, { [name]: listeners });
  }
}
