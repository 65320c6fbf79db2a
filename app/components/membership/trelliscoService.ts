import type { Services } from '../../shell/services';

/** Where an order can be followed on the maker's pages. */
export class TrelliscoService {
  constructor(private readonly services: Services) {}

  goToTrelliscoLink(url: string) {
    this.services.utilService.openExtLink(url);
  }
}
