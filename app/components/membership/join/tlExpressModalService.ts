import type { Id } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { Membership } from '../express/membership';

/** The way into the membership: the offer, the card that pays it, the welcome. */
export type EntryStep = 'AD' | 'FORM' | 'SUCCESS';

/** Opens that way over the page. */
export class TlExpressModalService {
  constructor(private readonly services: Services) {}

  /** Rejects when the shopper closes it. */
  async open(initialStep?: EntryStep, orderId?: Id): Promise<void> {
    const { get, modals } = this.services;
    const load = () => import('./TlExpressModal').then((code) => code.TlExpressModal);
    await modals.open(load, { initialStep, orderId }, { label: get(Membership).settings.name, size: 'full' }).result;
  }
}
