import { makeAutoObservable } from 'mobx';
import type { DialogProps } from '../../../shared/modals/modals';
import type { Id } from '../../../shared/records/common';
import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { getEditedOrderId } from '../../cart/core/optimisticList';
import { verifyEditedOrder } from '../model/verifyEditedOrder';
import { offersAny, type SelectorStage } from './stages';
import { texts } from './texts';

const CLOSE_DURATION = 300;
const SHAKE_DURATION = 800;

export interface SelectorDialogProps extends DialogProps<unknown> {
  shoppingSelectorTarget: SelectorStage;
  initialSelectorErrorMessage?: string;
}

const BACK_TARGETS: Partial<Record<SelectorStage, { to: SelectorStage; id: string }>> = {
  storeSelector: { to: 'shoppingContext', id: 'shopping-selector-parent-set-shopping-selector-stage-context' },
  timeslot: { to: 'storeSelector', id: 'shopping-selector-set-shopping-selector-stage-store' },
  bannerSelector: { to: 'storeSelector', id: 'shopping-selector-set-shopping-selector-stage-banner' },
};

/** State of an open selector dialog, shared by its stages: current stage, errors and closing. */
export class SelectorFrame {
  shoppingSelectorStage: SelectorStage;
  /** HTML by stage. */
  shoppingSelectorErrorMessageList: Partial<Record<SelectorStage, string>> = {};
  triggerInputShake = false;
  /** False during the closing animation. */
  modalOpen = true;
  /** True after the dialog was unmounted. Unfinished changes must not be saved then. */
  isClosed = false;
  /** True while a choice is being saved. The dialog can't be closed until the response arrives. */
  isSaving = false;
  /** The shopper has agreed to remove prescriptions from the cart. They are removed once a store is found. */
  removesPrescriptions = false;
  /** Id of the selected store while it is being saved. */
  pickedStore: number | undefined = undefined;
  /** The order being edited when the dialog opened; `undefined` if the cart was not loaded. */
  private readonly initialOrderId: Id | null | undefined;
  readonly close: (value?: unknown) => void;
  readonly dismiss: () => void;
  private shakeTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private readonly services: Services,
    { shoppingSelectorTarget, initialSelectorErrorMessage, close, dismiss }: SelectorDialogProps,
  ) {
    this.shoppingSelectorStage = shoppingSelectorTarget;
    const { fields } = services.cartStoreService;
    this.initialOrderId = fields ? getEditedOrderId(fields) : undefined;
    this.close = close;
    this.dismiss = () => dismiss();
    makeAutoObservable<this, 'shakeTimer'>(this, { close: false, dismiss: false, shakeTimer: false }, { deep: false });
    if (initialSelectorErrorMessage)
      this.setShoppingSelectorErrorMessage(shoppingSelectorTarget, initialSelectorErrorMessage);
  }

  get shopContextIntent(): ShoppingMode {
    return this.services.shoppingContextService.effectiveMode;
  }

  get shoppingContextText() {
    const { config, shoppingContextService } = this.services;
    const { fulfilledByTrellisco, poweredByTitle, title } = config.shoppingSelector[this.shopContextIntent];
    return (
      (fulfilledByTrellisco && poweredByTitle) ||
      title ||
      shoppingContextService.getShoppingModeTitle(this.shopContextIntent)
    );
  }

  setShoppingSelectorStage(stage: SelectorStage) {
    if (stage === this.shoppingSelectorStage) return;
    this.clearShoppingSelectorStageErrorMessage(this.shoppingSelectorStage);
    this.triggerInputShake = false;
    this.shoppingSelectorStage = stage;
  }

  setShoppingSelectorErrorMessage(stage: SelectorStage, message: string) {
    this.triggerInputShake = true;
    this.shoppingSelectorErrorMessageList = { ...this.shoppingSelectorErrorMessageList, [stage]: message };
    setTimeout(() => document.getElementById('shopping-selector-postal-code')?.focus());
    clearTimeout(this.shakeTimer);
    this.shakeTimer = setTimeout(() => this.stopShake(), SHAKE_DURATION);
  }

  clearShoppingSelectorStageErrorMessage(stage: SelectorStage) {
    this.shoppingSelectorErrorMessageList = { ...this.shoppingSelectorErrorMessageList, [stage]: undefined };
  }

  isThereAnError() {
    return Boolean(this.getErrorMessage());
  }

  getErrorMessage() {
    return this.shoppingSelectorErrorMessageList[this.shoppingSelectorStage];
  }

  /** Closes the dialog. Shows an error instead if the current mode has no valid address or store. */
  processModalCloseClick() {
    const { auth, shoppingSelectorService } = this.services;
    const { intent, deliveryPostalCode } = auth.getContext();
    if (this.isSaving) return;
    this.stopShake();
    if (intent === 'delivery' && !deliveryPostalCode)
      return this.showStoreError(shoppingSelectorService.deliveryPlaceMessage);
    if (auth.getCurrentShoppingMode() === 'pickup' && !auth.user?.store?.show_pickup)
      return this.showStoreError(texts.pickupStoreRequired);
    this.clearShoppingSelectorStageErrorMessage(this.shoppingSelectorStage);
    this.modalOpen = false;
    setTimeout(() => this.close(), CLOSE_DURATION);
  }

  handleBackButtonClickFrom(stage: SelectorStage) {
    if (this.isSaving) return;
    const back = BACK_TARGETS[stage];
    if (back) this.setShoppingSelectorStage(back.to);
    else console.error(`The shopping selector "${stage}" doesn't have a back handler.`);
  }

  isBackButtonVisible() {
    const { mobileService, modalOptions } = this.services;
    if (!BACK_TARGETS[this.shoppingSelectorStage]) return false;
    if (this.shoppingSelectorStage === 'storeSelector' && !this.showBackButtonInStoreSelector()) return false;
    return mobileService.isMobile || modalOptions.isBackButtonVisible();
  }

  showBackButtonInStoreSelector() {
    return offersAny(this.services.config, 'delivery', 'pickup');
  }

  getBackButtonId() {
    return BACK_TARGETS[this.shoppingSelectorStage]?.id;
  }

  showCloseButton() {
    const { config, mobileService, modalOptions } = this.services;
    const stage = this.shoppingSelectorStage;
    const isStoreMandatory = config.enableMandatoryStoreSelection;
    if (!modalOptions.isCloseButtonVisible()) return false;
    if (!mobileService.isMobile) return stage !== 'storeSelector' || !isStoreMandatory;
    if (stage === 'storeSelector') return !isStoreMandatory && !offersAny(config, 'delivery', 'pickup');
    return stage !== 'bannerSelector' && stage !== 'cartToListMigration';
  }

  async save<Reply>(request: () => Promise<Reply>) {
    this.isSaving = true;
    try {
      // Another device may have started or ended an order edit while the dialog was open.
      const isSame =
        this.initialOrderId === undefined ||
        this.initialOrderId === getEditedOrderId(this.services.cartStoreService.fields);
      if (!isSame && !(await verifyEditedOrder(this.services, this.initialOrderId)))
        throw new Error('An order edit has started or ended on another device');
      return await request();
    } finally {
      this.isSaving = false;
    }
  }

  dispose() {
    this.isClosed = true;
    clearTimeout(this.shakeTimer);
  }

  /** Resets the selected mode first, because the message is about the saved one. */
  private showStoreError(message: string) {
    const { shoppingContextService } = this.services;
    shoppingContextService.setSelectedFulfillmentType(shoppingContextService.getIntentFromContext());
    this.setShoppingSelectorStage('storeSelector');
    this.setShoppingSelectorErrorMessage('storeSelector', message);
  }

  private stopShake() {
    this.triggerInputShake = false;
  }
}

export interface StageProps {
  frame: SelectorFrame;
}
