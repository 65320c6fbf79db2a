import type { Id } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { Membership } from '../express/membership';

/** Benefits, card selection, success. */
export type EntryStep = 'AD' | 'FORM' | 'SUCCESS';

/** Opens `TlExpressEntry` as a dialog. */
export class TlExpressModalService {
  constructor(private readonly services: Services) {}

  /** Rejects if the dialog is dismissed. */
  async open(initialStep?: EntryStep, orderId?: Id): Promise<void> {
    const { get, modals } = this.services;
    const load = () => import('./TlExpressModal').then((code) => code.TlExpressModal);
    await modals.open(load, { initialStep, orderId }, { label: get(Membership).settings.name, size: 'full' }).result;
  }
}
