/*
 * Opens an empty window, loads the printing code and lets `writePage` fill the window.
 */
import type { CartItem } from '../../../shared/records/cart';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

export class ListPrintService {
  constructor(private readonly services: Services) {}

  /** Opens the window synchronously, because browsers block popups outside of a click. */
  async printList(items: readonly CartItem[], title: string) {
    const page = window.open('', '_blank');
    // The result is null when the browser blocks the popup.
    if (!page) return;
    try {
      const { writePage } = await loadActions(this.services);
      writePage(this.services, page, { items, title });
    } catch (failure) {
      const { errorModalService, errorReporting } = this.services;
      // Failed loads and errors in `writePage` both end here, and the window would otherwise stay
      // open.
      page.close();
      errorReporting.captureException(failure);
      void errorModalService.showMessage(texts.moduleLoadFailed);
    }
  }
}
