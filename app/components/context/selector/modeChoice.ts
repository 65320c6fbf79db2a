import { makeAutoObservable } from 'mobx';
import type { IconClass } from '../../../shared/kit/Icon';
import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { switchMode } from '../model/switchMode';
import { decide, isState, type StageDecision } from './modeDecisions';
import { givesUpPrescriptions } from './prescriptionWarnings';
import { confirmChange } from './saveChoice';
import type { SelectorFrame } from './selectorFrame';

/** How long the chooser takes to leave on a phone. */
const LEAVING = 700;

export interface ModeEntry {
  name: ShoppingMode;
  displayOrder: number;
  classIcons: `${IconClass}${string}`;
  isActive: boolean;
  visible: boolean;
}

/** The ways of shopping, as the shopper finds them when the stage starts. */
function modeEntries({ auth, config, eComLightService }: Services): ModeEntry[] {
  const { intent } = auth.getContext();
  const { shoppingSelector } = config;
  const { inEComLightMode } = eComLightService;
  const store = auth.user?.store;
  const isOpenStore = !store?.is_b2b;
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
    entry('instore', 'icon-list', intent === 'instore', isOpenStore),
    entry('catering', 'icon-catering icon-card', intent === 'pickup' && inEComLightMode),
  ];
}

/** The stage in which the shopper picks how to shop. */
export class ModeChoice {
  readonly shopContextIntents: ModeEntry[];
  /** The mode that was picked, until the stage ends. */
  picked: ShoppingMode | undefined = undefined;
  /** The chooser leaves the phone's screen. */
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

  /** A link may have brought the mode along. */
  followLink() {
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
        if (!this.frame.hasEnded) apply();
      });
  }

  /** Prescriptions are only delivered: the shopper gives them up for another mode, or stays. */
  async shoppingContextSubmit(mode: ShoppingMode) {
    if (this.picked) return;
    this.picked = mode;
    // What the shopper picks himself holds over a link's wish, too.
    this.services.userOverridesV2Service.deleteOverride('mode');
    if (mode !== 'delivery' && this.services.cartService.cartHasRxItem()) {
      const isGoingOn = await givesUpPrescriptions(this.services, 'Pickup').catch(() => false);
      if (!isGoingOn) return this.frame.close();
    }
    await this.shoppingContextSubmitNoChecks(mode);
  }

  async shoppingContextSubmitNoChecks(mode: ShoppingMode) {
    const { config, eComLightService, mobileService, reservationService, router, shoppingContextService } =
      this.services;
    this.picked = mode;
    if (config.eComLight.enabled) {
      const source = reservationService.reservation?.timeslot.source;
      if (source === (mode === 'catering' ? 'tl_timeslot' : 'internal')) void reservationService.deleteReservation();
    }
    const decision = decide(this.services, mode);
    shoppingContextService.setSelectedFulfillmentType(mode);
    if (eComLightService.inEComLightMode)
      eComLightService.requiresRedirect = router.globals.current.name !== 'main.home';

    const { transition, destination } = decision;
    const isNextStage = transition === 'shoppingSelector' && ['timeslot', 'storeSelector'].includes(destination);
    this.modalTransition = mobileService.isMobile && isNextStage;
    if (this.modalTransition) await new Promise((resolve) => setTimeout(resolve, LEAVING));
    await this.performTransition(mode, decision);
  }

  private async performTransition(mode: ShoppingMode, { transition, destination }: StageDecision) {
    if (transition !== 'cartCompare') return this.goTo(destination);
    try {
      await this.switchTo(mode);
      await this.goTo(destination);
    } catch (reason) {
      console.error('Context selector error:', reason);
      this.frame.close();
    }
  }

  private async switchTo(mode: ShoppingMode) {
    const { auth, cartService, config, eComLightService, router } = this.services;
    const params = {
      store_id: auth.getStore() ?? undefined,
      fulfillment_type: mode,
      delivery_postal_code: auth.getContext().deliveryPostalCode,
    };
    await confirmChange(this.services, this.frame, params, mode);
    if (!(await this.frame.save(() => switchMode(this.services, mode)))) throw new Error('The server refuses it');
    await cartService.fetch();
    eComLightService.setMode(mode === 'catering');
    const { redirectTo, redirectParams } = config.shoppingSelector.catering;
    if (mode === 'catering' && redirectTo) await router.stateService.go(redirectTo, redirectParams, { reload: true });
  }

  private async goTo(destination: StageDecision['destination']) {
    if (isState(destination)) await this.services.router.stateService.go(destination);
    if (destination === 'close' || isState(destination)) this.frame.close();
    else this.frame.setShoppingSelectorStage(destination);
  }
}
