/*
 * Keeps two sets of overrides, one for trial users and one for everybody else, and opens the
 * selector when the current set names a valid mode. Parameters must be captured before
 * initialization, which otherwise logs an error and stops. The first `auth` event dismisses
 * dialogs if asked; the selector follows once the shopper has an intent and no dialog is left. The
 * set is chosen at each read, so a login can switch it.
 */
import { when } from 'mobx';
import type { Services } from '../../shell/services';
import { type ContextOverrides, isShoppingMode, parseKeyValueParam } from './contextParams';

/** Applies URL parameters that select the shopping mode separately for guests and registered shoppers. */
export class UserOverridesV2Service {
  readonly PARAM_NAMES = ['context', 'context_trial', 'context_authed'];
  private contextOverrides: { trial: ContextOverrides; authed: ContextOverrides } | undefined;

  /** True if `dismissInitialModals` was applied before the first page, which must not open its initial dialogs then. */
  private skipsInitialModals = false;

  constructor(private readonly services: Services) {}

  preCaptureContextParamOverrides(params: Record<string, unknown>) {
    const [all, trial, authed] = this.PARAM_NAMES.map((name) => parseKeyValueParam(params, name));
    // Earlier sets survive a later address that lacks these parameters.
    this.contextOverrides ??= { trial: {}, authed: {} };
    // The specific parameter wins over `context`: with `context=mode:pickup` and
    // `context_trial=mode:delivery`, trial users get delivery and others pickup.
    if (all || trial) this.contextOverrides.trial = { ...all, ...trial };
    if (all || authed) this.contextOverrides.authed = { ...all, ...authed };
  }

  initializeContextParamOverrideSystem() {
    if (!this.contextOverrides) {
      console.error('"preCaptureContextParamOverrides" must be used before "initializeContextParamOverrideSystem"');
      return;
    }
    const { modals, router, shoppingSelectorService } = this.services;
    this.onAuthReady(
      async (stopListening) => {
        // Stops before the wait below, so that further `auth` events cannot start a second
        // opening.
        stopListening();
        await when(() => !modals.dialogs.length);
        // Read after the wait, so that a login or a removal in the meantime counts.
        const { mode } = this.selectOverrides();
        if (!mode) return;
        if (!isShoppingMode(mode)) {
          console.error(`Context param in URL must have valid "mode" override!\n${mode}`);
          return;
        }
        shoppingSelectorService.suppressAnimationOnNextOpen();
        void shoppingSelectorService.open('shoppingContext');
      },
      () => {
        if (!this.selectOverrides().dismissInitialModals) return;
        modals.dismissAll();
        // The override is deleted next, so this flag carries the dismissal over to the first page.
        this.skipsInitialModals = !router.globals.current.name;
        this.deleteOverride('dismissInitialModals');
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
      // The first-time callback runs at once, even if the shopper has no intent yet.
      first = undefined;
      // Events at 0 and 60 ms lead to one check at 160 ms.
      clearTimeout(timer);
      timer = setTimeout(() => {
        if (auth.getContext().intent) callback(stopListening);
      }, 100);
    });
  }

  /** Called once, by the first page: resets the flag. */
  shouldSkipInitialModals() {
    // The override itself still counts if the first page comes before any `auth` event has applied
    // it.
    const shouldSkip = this.skipsInitialModals || Boolean(this.selectOverrides().dismissInitialModals);
    this.skipsInitialModals = false;
    return shouldSkip;
  }

  selectOverrides(): ContextOverrides {
    return this.contextOverrides?.[this.userKind] ?? {};
  }

  removeNonApplicableOverrides() {
    if (this.contextOverrides) this.contextOverrides[this.userKind === 'trial' ? 'authed' : 'trial'] = {};
  }

  deleteOverride(key: keyof ContextOverrides) {
    const { [key]: _, ...others } = this.selectOverrides();
    if (this.contextOverrides) this.contextOverrides[this.userKind] = others;
  }

  private get userKind() {
    // A missing user counts as `authed`, so the set can change when a trial user is loaded.
    return this.services.auth.user?.status === 'trial' ? 'trial' : 'authed';
  }
}
