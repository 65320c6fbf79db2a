import type { Services } from '../../shell/services';

declare module '../../shell/services' {
  interface Services {
    legacyModalService: LegacyModalService;
  }
}

export class LegacyModalService {
  constructor(private readonly services: Services) {}

  closeOpenModals() {
    this.services.modals.dismissAll();
  }
}
