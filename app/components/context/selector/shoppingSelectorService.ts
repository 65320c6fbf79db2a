import { makeAutoObservable } from 'mobx';
import { EventType } from '../../../platform/comm/eventType';
import type { ModalOptions } from '../../../shared/modals/modalOptions';
import type { DialogHandle } from '../../../shared/modals/modals';
import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { switchMode } from '../model/switchMode';
import { ParentShoppingSelector } from './ParentShoppingSelector';
import { offersAny, type SelectorStage } from './stages';
import { texts } from './texts';

export type { SelectorStage } from './stages';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** The selector has closed. */
    contextSelectionComplete: [];
  }
}

/** The stages that host pages may open. */
const HOST_STAGES = ['confirmation', 'shoppingContext', 'storeSelector'];
/** While an order is changed that Trellisco fulfils, its way of shopping and its store stay. */
const LOCKED_ORDER_STAGES = ['confirmation', 'timeslot'];

/** The window in which the shopper chooses how, where and when to shop. */
export class ShoppingSelectorService {
  /** The stage that the open window started with. */
  showing: SelectorStage | false = false;
  /** Whether the last window that closed has changed how or where the shopper shops. */
  userChangedContextOrStore = false;
  private dialog: DialogHandle<unknown> | undefined = undefined;
  private skipsNextAnimation = false;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Host pages may open the selector, and so may links. */
  start() {
    const { kovraCommService, router } = this.services;
    kovraCommService.listen(EventType.OPENCONTEXTSELECTOR, ({ data }) => {
      const stage = data.payload?.shoppingSelectorTarget ?? 'shoppingContext';
      if (HOST_STAGES.includes(stage)) void this.open(stage);
    });
    router.urlService.rules.when('/shopping-mode', () => {
      router.stateService.go('main.home').then(
        () => void this.open('shoppingContext'),
        () => {},
      );
    });
  }

  isShowing() {
    return Boolean(this.showing);
  }

  /**
   * Resolves when a stage closes the window, rejects when it is dismissed: who only waits for its end needn't handle
   * that. A request that comes while the window shows changes nothing.
   */
  open(
    stage: SelectorStage = 'shoppingContext',
    errorMessage?: string,
    options?: Partial<ModalOptions>,
  ): Promise<unknown> {
    const { auth, config, mobileService, modalOptions, shoppingContextService } = this.services;
    if (this.showing) return Promise.resolve();
    if (options) modalOptions.setOptions(options);
    if (shoppingContextService.selectedFulfillmentType !== 'catering')
      shoppingContextService.setSelectedFulfillmentType(shoppingContextService.getIntentFromContext());

    if (stage !== 'shoppingContext' && stage !== 'storeSelector') return this.show(stage, errorMessage);
    if (auth.user?.store?.is_b2b && auth.getContext().intent && mobileService.isMobile)
      return this.show('confirmation', errorMessage);
    if (stage === 'storeSelector' || offersAny(config, 'pickup', 'delivery', 'catering'))
      return this.show(stage, errorMessage);
    return ignoreRejection(auth.setIntent('instore').then(() => this.show('storeSelector', errorMessage)));
  }

  closeModal() {
    this.dialog?.close(undefined);
  }

  suppressAnimationOnNextOpen() {
    this.skipsNextAnimation = true;
  }

  /** Whether the shop knows how the shopper wants to shop and, for a delivery, where. */
  isContextIntentInValidState() {
    const { intent, deliveryPostalCode } = this.services.auth.getContext();
    return Boolean(intent) && !(intent === 'delivery' && !deliveryPostalCode);
  }

  /** Takes the shop's own way of shopping where none is chosen, and asks where to deliver to where that is missing. */
  forceContextIntentSet() {
    const { auth, config } = this.services;
    if (this.isContextIntentInValidState()) return;
    if (auth.getContext().intent) {
      void this.open('storeSelector', this.deliveryPlaceMessage);
      return;
    }
    const mode: ShoppingMode = config.defaultShoppingContext;
    auth.setIntent(mode).catch(() => {});
  }

  /** What a shopper reads who wants a delivery and hasn't said where to. */
  get deliveryPlaceMessage() {
    const { config, lang } = this.services;
    const { deliveryFullAddressRequired, deliveryPostalCodeRequired, postalCode } = texts;
    return config.shoppingContextProcess.delivery?.requireFullAddress
      ? deliveryFullAddressRequired
      : lang.template(deliveryPostalCodeRequired, { postalCode });
  }

  /** Asks anew how the shopper wants to shop. */
  async resumeContextSwitch() {
    const { auth, config } = this.services;
    const isCatering = config.defaultShoppingContext === ('catering' as ShoppingMode) && auth.onlyCateringEnabled();
    const intent = isCatering ? 'catering' : offersAny(config, 'delivery', 'pickup') ? null : 'instore';
    // A new shopper has no intent to clear: no request is needed.
    if (intent !== (auth.getContext().intent ?? null)) await auth.setContext({ intent }).catch(() => {});
    void this.open('shoppingContext');
  }

  async setContextForB2B() {
    if (await switchMode(this.services, 'pickup')) void this.open('timeslot');
  }

  /** Asks shoppers who enter the shop without having chosen; with `skip` the shop's own way of shopping is taken. */
  homeStateContextHandler(skip = false) {
    const { auth, config } = this.services;
    if (this.isContextIntentInValidState()) return;
    if (config.showShoppingSelectorOnEnter && !skip) {
      void this.resumeContextSwitch();
      return;
    }
    this.forceContextIntentSet();
    const { intent } = auth.getContext();
    if (config.showStoreSelectorOnEnter && !skip && (intent === 'instore' || intent === 'pickup'))
      void this.open('storeSelector');
  }

  private show(stage: SelectorStage, errorMessage?: string): Promise<unknown> {
    const { auth, config, modals, rootScope, shoppingContextService } = this.services;
    if (rootScope.modifyingTrelliscoOrder && !LOCKED_ORDER_STAGES.includes(stage)) return Promise.resolve();
    const { intent } = auth.getContext();
    const storeId = auth.getStore();
    const dialog = modals.open(
      () => ParentShoppingSelector,
      { shoppingSelectorTarget: stage, initialSelectorErrorMessage: errorMessage },
      {
        // The window checks first whether it may close.
        keyboard: false,
        backdrop: 'static',
        size: 'full',
        windowClass: `shopping-selector-modal ${this.skipsNextAnimation ? 'still' : ''}`,
        // The chosen way of shopping; before that the heading names the window.
        get label() {
          const { selectedFulfillmentType: mode } = shoppingContextService;
          return mode && config.shoppingSelector[mode].title;
        },
      },
    );
    this.showing = stage;
    this.dialog = dialog;
    this.skipsNextAnimation = false;
    return ignoreRejection(dialog.result.finally(() => this.handleClosed(stage, intent, storeId)));
  }

  private handleClosed(stage: SelectorStage, oldIntent?: string | null, oldStore?: number | null) {
    const { analytics, auth, eComLightService, modalOptions, rootScope, router, shoppingContextService } =
      this.services;
    this.showing = false;
    // What was picked and not saved is forgotten.
    shoppingContextService.setSelectedFulfillmentType(undefined);
    modalOptions.reset();
    this.forceContextIntentSet();
    const isIntentChanged = Boolean(oldIntent) && auth.getContext().intent !== oldIntent;
    this.userChangedContextOrStore = isIntentChanged || auth.getStore() !== oldStore;
    analytics.logSegmentEvent('availability.select_fulfillment', { display_name: stage });
    // Only a change that was saved leads home.
    const redirectsHome =
      eComLightService.requiresRedirect && (this.userChangedContextOrStore || !eComLightService.inEComLightMode);
    eComLightService.requiresRedirect = false;
    if (redirectsHome) router.stateService.go('main.home', {}, { reload: true }).catch(() => {});
    else rootScope.broadcast('contextSelectionComplete');
  }
}

/** Callers may ignore the failure. */
function ignoreRejection<Value>(promise: Promise<Value>) {
  promise.catch(() => {});
  return promise;
}
