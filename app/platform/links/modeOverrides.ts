import { when } from 'mobx';
import type { Services } from '../../shell/services';
import { type ContextOverrides, isShoppingMode, parseKeyValueParam } from './contextParams';

/**
 * Applies URL parameters that preselect the shopping mode in the selector, separately for guests and registered
 * shoppers. Other parameters change store and mode directly, see `UserOverridesService`.
 */
export class ModeOverrides {
  readonly PARAM_NAMES = ['context', 'context_trial', 'context_authed'];
  private readonly overrides: { trial: ContextOverrides; authed: ContextOverrides } = { trial: {}, authed: {} };
  /** True if `dismissInitialModals` was applied before the first page, which must not open its initial dialogs then. */
  private skipsInitialModals = false;

  constructor(private readonly services: Services) {}

  readParams(params: Record<string, unknown>) {
    const [all, trial, authed] = this.PARAM_NAMES.map((name) => parseKeyValueParam(params, name));
    if (all || trial) this.overrides.trial = { ...all, ...trial };
    if (all || authed) this.overrides.authed = { ...all, ...authed };
  }

  start() {
    const { modals, router, shoppingSelectorService } = this.services;
    this.onAuthReady(
      async (stopListening) => {
        stopListening();
        await when(() => !modals.dialogs.length);
        const { mode } = this.getCurrent();
        if (!mode) return;
        if (!isShoppingMode(mode)) {
          console.error(`The shopping mode "${mode}" in the URL is unknown`);
          return;
        }
        shoppingSelectorService.suppressAnimationOnNextOpen();
        void shoppingSelectorService.open('shoppingContext');
      },
      () => {
        if (!this.getCurrent().dismissInitialModals) return;
        modals.dismissAll();
        this.skipsInitialModals = !router.globals.current.name;
        this.remove('dismissInitialModals');
      },
    );
  }

  /** Calls back after each `auth` event once the shopper has a shopping mode, debounced by 100 ms. */
  onAuthReady(callback: (stopListening: () => void) => void, firstTime?: () => void) {
    const { auth, rootScope } = this.services;
    let timer: ReturnType<typeof setTimeout> | undefined;
    let first = firstTime;
    const stopListening = rootScope.on('auth', () => {
      first?.();
      first = undefined;
      clearTimeout(timer);
      timer = setTimeout(() => {
        if (auth.getContext().intent) callback(stopListening);
      }, 100);
    });
  }

  /** Called once, by the first page: resets the flag. */
  shouldSkipInitialModals() {
    const shouldSkip = this.skipsInitialModals || Boolean(this.getCurrent().dismissInitialModals);
    this.skipsInitialModals = false;
    return shouldSkip;
  }

  getCurrent(): ContextOverrides {
    return this.overrides[this.userKind];
  }

  /** Removes those of the other kind of user, which would apply after a login. */
  removeInapplicable() {
    this.overrides[this.userKind === 'trial' ? 'authed' : 'trial'] = {};
  }

  remove(key: keyof ContextOverrides) {
    const { [key]: _, ...others } = this.getCurrent();
    this.overrides[this.userKind] = others;
  }

  private get userKind() {
    return this.services.auth.user?.status === 'trial' ? 'trial' : 'authed';
  }
}
