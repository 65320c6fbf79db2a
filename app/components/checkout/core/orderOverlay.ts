import { showPageOverlay } from '../../../shared/modals/pageOverlay';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

/**
 * Lies over the page from the press until it is known what has become of the order: whatever the shopper changes meanwhile
 * would go into his next one.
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
