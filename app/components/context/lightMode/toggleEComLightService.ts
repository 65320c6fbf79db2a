import type { Services } from '../../../shell/services';

declare module '../../../shell/services' {
  interface Services {
    toggleEComLightService: ToggleEComLightService;
  }
}

/** Leads the shopper into the shop for catering and out of it. */
export class ToggleEComLightService {
  constructor(private readonly services: Services) {}

  start() {
    this.services.appEventBus.on('toggle-catering-mode', () => void this.toggleEComLightMode());
  }

  async toggleEComLightMode() {}
}
