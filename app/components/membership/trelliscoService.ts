import type { Services } from '../../shell/services';

/** Opens the Trellisco page that tracks an order. */
export class TrelliscoService {
  constructor(private readonly services: Services) {}

  goToTrelliscoLink(url: string) {
    this.services.utilService.openExtLink(url);
  }
}
