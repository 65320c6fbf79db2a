import type { CartItem } from '../../../shared/records/cart';
import type { Services } from '../../../shell/services';

declare module '../../../shell/services' {
  interface Services {
    listPrintService: ListPrintService;
  }
}

/** Takes a list onto paper. */
export class ListPrintService {
  constructor(private readonly services: Services) {}

  /** The window opens at once: browsers let only a press open one. */
  async printList(items: readonly CartItem[], title: string) {
    const page = window.open('', '_blank');
    if (!page) return;
    try {
      const [{ writePage }] = await Promise.all([
        import('./printPage'),
        this.services.clientConfigService.fetchLateConfig(),
      ]);
      writePage(this.services, page, { items, title });
    } catch (failure) {
      const { errorModalService, errorReporting, lang } = this.services;
      page.close();
      errorReporting.captureException(failure);
      errorModalService.open(lang.values.moduleLoadFailed, lang.values.ok).catch(() => {});
    }
  }
}
