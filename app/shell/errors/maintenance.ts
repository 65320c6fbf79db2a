import type { Services } from '../services';

const SITE_DOWN = 50301;

/** Maintenance mode. Ends only with a page load. */
export class Maintenance {
  active = false;
  /** Part of a class name, hence the spelling. */
  variant: 'mantenance' | 'siteDown' = 'mantenance';

  constructor(private readonly services: Services) {}

  /** Called for every failed response. Shows the maintenance page if the response says so. */
  check({ status, error, isInMaintenanceMode }: { status: number; error?: number; isInMaintenanceMode: boolean }) {
    if (isInMaintenanceMode) this.enter('mantenance');
    else if (status === 503 && error === SITE_DOWN) this.enter('siteDown');
  }

  private enter(variant: Maintenance['variant']) {
    this.active = true;
    this.variant = variant;
    this.services.router.stateService.go('maintenance', {}, { location: false });
  }
}
