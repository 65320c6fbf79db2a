import { makeAutoObservable } from 'mobx';
import type { IconClass } from '../../../shared/kit/Icon';
import type { ShoppingMode } from '../../../shared/records/user';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import type { SelectorFrame } from './selectorFrame';

export interface ModeEntry {
  name: ShoppingMode;
  classIcons: `${IconClass}${string}`;
  isActive: boolean;
}

/** Returns the available shopping modes in display order. */
function getAvailableModes({ auth, config, eComLightService, rootScope }: Services): ModeEntry[] {
  const { intent } = auth.getContext();
  const { shoppingSelector } = config;
  const { inEComLightMode } = eComLightService;
  const store = auth.user?.store;
  const isOpenStore = !store?.is_b2b;
  // An edited order can't be switched to in-store shopping or catering.
  const isEditingOrder = Boolean(rootScope.modifyingOrder);
  const entry = (name: ShoppingMode, classIcons: ModeEntry['classIcons'], isActive: boolean, isOffered = true) =>
    shoppingSelector[name].exists && isOffered ? [{ name, classIcons, isActive }] : [];
  return [
    ...entry('delivery', 'icon-delivery', intent === 'delivery', isOpenStore || store?.show_delivery),
    ...entry('pickup', 'icon-pickup icon-card', intent === 'pickup' && !inEComLightMode),
    ...entry('instore', 'icon-list', intent === 'instore', isOpenStore && !isEditingOrder),
    ...entry('catering', 'icon-catering icon-card', intent === 'pickup' && inEComLightMode, !isEditingOrder),
  ].sort((one, other) => shoppingSelector[one.name].displayOrder - shoppingSelector[other.name].displayOrder);
}

/** State of the stage for the shopping mode. */
export class ModeChoice {
  /** As of the start of the stage. */
  readonly modes: readonly ModeEntry[];
  /** The clicked mode, while it is being processed. */
  picked: ShoppingMode | undefined = undefined;
  /** True during the exit animation on phones. */
  modalTransition = false;

  constructor(
    private readonly services: Services,
    private readonly frame: SelectorFrame,
  ) {
    this.modes = getAvailableModes(services);
    makeAutoObservable(this, { modes: false }, { deep: false });
  }

  /** Selects the mode given by the link that opened the shop, if any. */
  applyModeOverride() {
    const { auth, modeOverrides } = this.services;
    const apply = () => {
      const { mode } = modeOverrides.getCurrent();
      const entry = this.modes.find(({ name }) => name === mode);
      if (!entry) return;
      void this.shoppingContextSubmit(entry.name);
      modeOverrides.removeInapplicable();
    };
    if (auth.getContext().intent) apply();
    else
      modeOverrides.onAuthReady((stopListening) => {
        stopListening();
        if (!this.frame.isClosed) apply();
      });
  }

  async shoppingContextSubmit(mode: ShoppingMode) {
    if (this.picked) return;
    this.picked = mode;
    // The user's choice takes precedence over the link's.
    this.services.modeOverrides.remove('mode');
    const code = await loadActions(this.services).catch(() => undefined);
    if (!code) this.picked = undefined;
    else if (!this.frame.isClosed) await code.submitPickedMode(this.services, this, this.frame);
  }
}
