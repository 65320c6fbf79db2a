import type { Services } from '../../../shell/services';
import { switchModeAndStore } from './switchModeAndStore';

/** Offers delivery if the new store doesn't support the current mode. Closes all other dialogs. */
export function offerDelivery(services: Services) {
  const { modals } = services;
  modals.dismissAll();
  const dialog = modals.open(
    () => import('./FulfillmentNotAvailableModal').then((code) => code.FulfillmentNotAvailableModal),
    {
      onClose: () => dialog.close(undefined),
      onContinue: () => {
        dialog.close(undefined);
        void switchModeAndStore(services, 'delivery');
      },
    },
  );
}
