import { makeAutoObservable } from 'mobx';
import { EventType } from '../../../platform/comm/eventType';
import type { ModalOptions } from '../../../shared/modals/modalOptions';
import type { DialogHandle } from '../../../shared/modals/modals';
import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { ParentShoppingSelector } from './ParentShoppingSelector';
import { offersAny, type SelectorStage } from './stages';
import { texts } from './texts';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** Sent when the selector dialog has closed without a redirect to the home page. */
    contextSelectionComplete: [];
  }
}

/** Stages that host pages may open. */
const HOST_STAGES = ['confirmation', 'shoppingContext', 'storeSelector'];
/** Stages available while an order fulfilled by Trellisco is edited: its mode and store can't change. */
const LOCKED_ORDER_STAGES = ['confirmation', 'timeslot'];

/** Opens the dialog for shopping mode, store and timeslot. */
export class ShoppingSelectorService {
  /** Initial stage of the open dialog, false if closed. */
  showing: SelectorStage | false = false;
  private dialog: DialogHandle<unknown> | undefined = undefined;
  private skipsNextAnimation = false;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Opens the selector for host pages and for the path `/shopping-mode`. */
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
   * Resolves when a stage closes the dialog, rejects if it is dismissed; the rejection needs no handler. Does nothing
   * if the dialog is already open.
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

  /** True if the context has a mode and, for delivery, a postal code. */
  isContextIntentInValidState() {
    const { intent, deliveryPostalCode } = this.services.auth.getContext();
    return Boolean(intent) && !(intent === 'delivery' && !deliveryPostalCode);
  }

  /**
   * Completes the context: sets the default mode if none is set, or opens the selector if the delivery address is
   * missing.
   */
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

  /** Error message for delivery mode without an address. */
  get deliveryPlaceMessage() {
    const { config, lang } = this.services;
    const { deliveryFullAddressRequired, deliveryPostalCodeRequired, postalCode } = texts;
    return config.shoppingContextProcess.delivery?.requireFullAddress
      ? deliveryFullAddressRequired
      : lang.template(deliveryPostalCodeRequired, { postalCode });
  }

  /** Clears the shopping mode and opens its stage. */
  private async resumeContextSwitch() {
    const { auth, config } = this.services;
    const isCatering = config.defaultShoppingContext === ('catering' as ShoppingMode) && auth.onlyCateringEnabled();
    const intent = isCatering ? 'catering' : offersAny(config, 'delivery', 'pickup') ? null : 'instore';
    // Skips the request if the value doesn't change, for example for new shoppers.
    if (intent !== (auth.getContext().intent ?? null)) await auth.setContext({ intent }).catch(() => {});
    void this.open('shoppingContext');
  }

  /** Opens the selector on the home page if the context is incomplete. With `skip`, the default mode is set instead. */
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
        // Escape is handled by the dialog, which may refuse to close.
        keyboard: false,
        backdrop: 'static',
        size: 'full',
        windowClass: `shopping-selector-modal ${this.skipsNextAnimation ? 'still' : ''}`,
        // Accessible name: the selected mode. Without one, the dialog's heading is used.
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
    // Discards an unsaved selection.
    shoppingContextService.setSelectedFulfillmentType(undefined);
    modalOptions.reset();
    this.forceContextIntentSet();
    const isIntentChanged = Boolean(oldIntent) && auth.getContext().intent !== oldIntent;
    const isChanged = isIntentChanged || auth.getStore() !== oldStore;
    analytics.logSegmentEvent('availability.select_fulfillment', { display_name: stage });
    // Only redirects after a saved change.
    const redirectsHome = eComLightService.requiresRedirect && (isChanged || !eComLightService.inEComLightMode);
    eComLightService.requiresRedirect = false;
    if (redirectsHome) router.stateService.go('main.home', {}, { reload: true }).catch(() => {});
    else rootScope.broadcast('contextSelectionComplete');
  }
}

/** Prevents "unhandled rejection" errors for callers that ignore the promise. */
function ignoreRejection<Value>(promise: Promise<Value>) {
  promise.catch(() => {});
  return promise;
}
