import type { Services } from '../../../shell/services';
import type { TransferNotice } from '../../context/compare/TransferUnavailableDialog';

/** For changes to a way of shopping that the cart can't follow. */
export class CartListTransferModalService {
  constructor(private readonly services: Services) {}

  /** Rejects when the shopper doesn't go on. */
  open(notice: TransferNotice): Promise<void> {
    return this.services.modals.open(
      () => import('../../context/compare/TransferUnavailableDialog').then((code) => code.TransferUnavailableDialog),
      notice,
    ).result;
  }
}
