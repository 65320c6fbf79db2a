import { makeAutoObservable } from 'mobx';
import type { DialogProps } from '../../../shared/modals/modals';
import type { Id } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { getEditedOrderId } from '../../cart/core/optimisticList';
import { verifyEditedOrder } from '../model/verifyEditedOrder';
import type { SelectorStage } from './stages';
import { texts } from './texts';

const CLOSE_DURATION = 300;
const SHAKE_DURATION = 800;

export interface SelectorDialogProps extends DialogProps<unknown> {
  shoppingSelectorTarget: SelectorStage;
  initialSelectorErrorMessage?: string;
}

/** State of an open selector dialog, shared by its stages: current stage, errors and closing. */
export class SelectorFrame {
  shoppingSelectorStage: SelectorStage;
  /** Error message of the current stage, as HTML. Empty if there is none. */
  shoppingSelectorErrorMessage = '';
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
    if (initialSelectorErrorMessage) this.setShoppingSelectorErrorMessage(initialSelectorErrorMessage);
  }

  setShoppingSelectorStage(stage: SelectorStage) {
    if (stage === this.shoppingSelectorStage) return;
    this.shoppingSelectorErrorMessage = '';
    this.triggerInputShake = false;
    this.shoppingSelectorStage = stage;
  }

  setShoppingSelectorErrorMessage(message: string) {
    this.triggerInputShake = true;
    this.shoppingSelectorErrorMessage = message;
    setTimeout(() => document.getElementById('shopping-selector-postal-code')?.focus());
    clearTimeout(this.shakeTimer);
    this.shakeTimer = setTimeout(() => {
      this.triggerInputShake = false;
    }, SHAKE_DURATION);
  }

  /** Closes the dialog. Shows an error instead if the current mode has no valid address or store. */
  processModalCloseClick() {
    const { auth, shoppingSelectorService } = this.services;
    const { intent, deliveryPostalCode } = auth.getContext();
    if (this.isSaving) return;
    this.triggerInputShake = false;
    if (intent === 'delivery' && !deliveryPostalCode)
      return this.showStoreError(shoppingSelectorService.deliveryPlaceMessage);
    if (auth.getCurrentShoppingMode() === 'pickup' && !auth.user?.store?.show_pickup)
      return this.showStoreError(texts.pickupStoreRequired);
    this.shoppingSelectorErrorMessage = '';
    this.modalOpen = false;
    setTimeout(() => this.close(), CLOSE_DURATION);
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
    this.setShoppingSelectorErrorMessage(message);
  }
}

export interface StageProps {
  frame: SelectorFrame;
}
