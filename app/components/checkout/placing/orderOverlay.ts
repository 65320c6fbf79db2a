import { showPageOverlay } from '../../../shared/modals/pageOverlay';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

/**
 * Blocks the page from the click until the outcome of the order is known. Changes made in between would go into the
 * next cart.
 */
export class OrderOverlay {
  private overlay: ReturnType<typeof showPageOverlay> | undefined;

  constructor(private readonly services: Services) {}

  open() {
    const label = this.services.rootScope.modifyingOrder ? texts.updatingOrder : texts.placingOrder;
    this.overlay ??= showPageOverlay(this.services, label, texts.confirmationFollows);
  }

  close() {
    this.overlay?.close();
    this.overlay = undefined;
  }
}
