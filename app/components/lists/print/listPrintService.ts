import type { CartItem } from '../../../shared/records/cart';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** Takes a list onto paper. */
export class ListPrintService {
  constructor(private readonly services: Services) {}

  /** The window opens at once: browsers let only a press open one. */
  async printList(items: readonly CartItem[], title: string) {
    const page = window.open('', '_blank');
    if (!page) return;
    try {
      const { writePage } = await loadActions(this.services);
      writePage(this.services, page, { items, title });
    } catch (failure) {
      const { errorModalService, errorReporting } = this.services;
      page.close();
      errorReporting.captureException(failure);
      void errorModalService.showMessage(texts.moduleLoadFailed);
    }
  }
}
