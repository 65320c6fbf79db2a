import { when } from 'mobx';
import type { Services } from '../../shell/services';
import { type ContextOverrides, isShoppingMode, parseKeyValueParam } from './contextParams';

/** Links can choose the shopping mode for guests and for registered shoppers apart, in "key:value" lists. */
export class UserOverridesV2Service {
  readonly PARAM_NAMES = ['context', 'context_trial', 'context_authed'];
  private contextOverrides: { trial: ContextOverrides; authed: ContextOverrides } | undefined;

  /** No welcome windows: they would open after the others have been dismissed. */
  private startsQuietly = false;

  constructor(private readonly services: Services) {}

  preCaptureContextParamOverrides(params: Record<string, unknown>) {
    const [all, trial, authed] = this.PARAM_NAMES.map((name) => parseKeyValueParam(params, name));
    this.contextOverrides ??= { trial: {}, authed: {} };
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
        stopListening();
        await when(() => !modals.windows.length);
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
        this.startsQuietly = !router.globals.current.name;
        this.deleteOverride('dismissInitialModals');
      },
    );
  }

  /** Calls back once the shopper has a way of shopping, 100 ms after the last news of a burst. */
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

  /** Whether the page shows no welcome windows. Asked once, by the first page. */
  isQuiet() {
    const isQuiet = this.startsQuietly || Boolean(this.selectOverrides().dismissInitialModals);
    this.startsQuietly = false;
    return isQuiet;
  }

  selectOverrides(): ContextOverrides {
    return this.contextOverrides?.[this.kind] ?? {};
  }

  removeNonApplicableOverrides() {
    if (this.contextOverrides) this.contextOverrides[this.kind === 'trial' ? 'authed' : 'trial'] = {};
  }

  deleteOverride(key: keyof ContextOverrides) {
    const { [key]: _, ...others } = this.selectOverrides();
    if (this.contextOverrides) this.contextOverrides[this.kind] = others;
  }

  private get kind() {
    return this.services.auth.user?.status === 'trial' ? 'trial' : 'authed';
  }
}
