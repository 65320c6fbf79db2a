import type { Services } from '../../../shell/services';
import type { TransferNotice } from '../../context/compare/TransferUnavailableDialog';

/** Dialog for switching to a shopping mode in which the cart's items are unavailable. */
export class CartListTransferModalService {
  constructor(private readonly services: Services) {}

  /** Rejects if the shopper cancels. */
  open(notice: TransferNotice): Promise<void> {
    return this.services.modals.open(
      () => import('../../context/compare/TransferUnavailableDialog').then((code) => code.TransferUnavailableDialog),
      notice,
    ).result;
  }
}
