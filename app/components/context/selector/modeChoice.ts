import { makeAutoObservable } from 'mobx';
import type { IconClass } from '../../../shared/kit/Icon';
import type { ShoppingMode } from '../../../shared/records/user';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import type { SelectorFrame } from './selectorFrame';

export interface ModeEntry {
  name: ShoppingMode;
  displayOrder: number;
  classIcons: `${IconClass}${string}`;
  isActive: boolean;
  visible: boolean;
}

/** Returns the shopping modes as of the start of the stage. */
function modeEntries({ auth, config, eComLightService, rootScope }: Services): ModeEntry[] {
  const { intent } = auth.getContext();
  const { shoppingSelector } = config;
  const { inEComLightMode } = eComLightService;
  const store = auth.user?.store;
  const isOpenStore = !store?.is_b2b;
  // An edited order can't be switched to in-store shopping or catering.
  const isEditingOrder = Boolean(rootScope.modifyingOrder);
  const entry = (name: ShoppingMode, classIcons: ModeEntry['classIcons'], isActive: boolean, isOffered = true) => ({
    name,
    classIcons,
    isActive,
    displayOrder: shoppingSelector[name].displayOrder,
    visible: shoppingSelector[name].exists && isOffered,
  });
  return [
    entry('delivery', 'icon-delivery', intent === 'delivery', isOpenStore || store?.show_delivery),
    entry('pickup', 'icon-pickup icon-card', intent === 'pickup' && !inEComLightMode),
    entry('instore', 'icon-list', intent === 'instore', isOpenStore && !isEditingOrder),
    entry('catering', 'icon-catering icon-card', intent === 'pickup' && inEComLightMode, !isEditingOrder),
  ];
}

/** State of the stage for the shopping mode. */
export class ModeChoice {
  readonly shopContextIntents: ModeEntry[];
  /** The clicked mode, while it is being processed. */
  picked: ShoppingMode | undefined = undefined;
  /** True during the exit animation on phones. */
  modalTransition = false;

  constructor(
    private readonly services: Services,
    private readonly frame: SelectorFrame,
  ) {
    this.shopContextIntents = modeEntries(services);
    makeAutoObservable(this, { shopContextIntents: false }, { deep: false });
  }

  get visibleShopContextIntents() {
    return this.shopContextIntents
      .filter(({ visible }) => visible)
      .sort((one, other) => one.displayOrder - other.displayOrder);
  }

  /** Selects the mode given by the link that opened the shop, if any. */
  applyModeOverride() {
    const { auth, userOverridesV2Service } = this.services;
    const apply = () => {
      const { mode } = userOverridesV2Service.selectOverrides();
      const entry = this.visibleShopContextIntents.find(({ name }) => name === mode);
      if (!entry) return;
      void this.shoppingContextSubmit(entry.name);
      userOverridesV2Service.removeNonApplicableOverrides();
    };
    if (auth.getContext().intent) apply();
    else
      userOverridesV2Service.onAuthReady((stopListening) => {
        stopListening();
        if (!this.frame.isClosed) apply();
      });
  }

  async shoppingContextSubmit(mode: ShoppingMode) {
    if (this.picked) return;
    this.picked = mode;
    // The user's choice takes precedence over the link's.
    this.services.userOverridesV2Service.deleteOverride('mode');
    const code = await loadActions(this.services).catch(() => undefined);
    if (!code) this.picked = undefined;
    else if (!this.frame.isClosed) await code.submitPickedMode(this.services, this, this.frame);
  }
}
