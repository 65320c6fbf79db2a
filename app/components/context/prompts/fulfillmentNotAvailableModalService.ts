/*
 * Opens the delivery prompt as a dialog and acts on the answer. Either button closes the dialog,
 * which settles the promise from `open`, so callers learn that it has closed but not what was
 * chosen. The switch to delivery runs on after that.
 */
import type { Services } from '../../../shell/services';
import { switchMode } from '../model/switchMode';

/** Offers delivery if the new store doesn't support the current mode. */
export class FulfillmentNotAvailableModalService {
  constructor(private readonly services: Services) {}

  /** Closes all other dialogs. Settles when this one closes. */
  open(): Promise<unknown> {
    const { legacyModalService, modals } = this.services;
    legacyModalService.closeOpenModals();
    const dialog = modals.open(
      () => import('./FulfillmentNotAvailableModal').then((code) => code.FulfillmentNotAvailableModal),
      {
        onClose: () => dialog.close(undefined),
        onContinue: () => {
          dialog.close(undefined);
          void this.switchToDelivery();
        },
      },
    );
    return dialog.result;
  }

  async switchToDelivery() {
    const { shoppingContextService, shoppingSelectorService } = this.services;
    // Without a successful switch, neither the selected type nor the store selection may change.
    if (!(await switchMode(this.services, 'delivery'))) return;
    shoppingContextService.setSelectedFulfillmentType('delivery');
    void shoppingSelectorService.open('storeSelector');
  }
}
