import type { Services } from '../../../shell/services';
import type { ContextButton } from './ContextSelector';

declare module '../../../shell/services' {
  interface Services {
    contextSelectorButtonService: ContextSelectorButtonService;
  }
}

/** Leads from the buttons of the header to the fitting stage of the shopping selector. */
export class ContextSelectorButtonService {
  constructor(private readonly services: Services) {}

  triageSelectorButtonClicks(button: ContextButton) {
    const { config, shoppingSelectorService } = this.services;
    const { desktopHomeContext, desktopHomeStore } = config.defaultSelectorService;
    void shoppingSelectorService.open(button === 'store' ? desktopHomeStore : desktopHomeContext);
  }
}
