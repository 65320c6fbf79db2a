import type { Services } from '../services';

const VARIANTS = { maintenance: 'mantenance', siteDown: 'siteDown' } as const;

const SITE_DOWN = 50301;

/** Maintenance mode. Ends only with a page load. */
export class Maintenance {
  active = false;
  variant: (typeof VARIANTS)[keyof typeof VARIANTS] = VARIANTS.maintenance;

  constructor(private readonly services: Services) {}

  setActive() {
    this.active = true;
  }

  setInactive() {
    this.active = false;
  }

  setVariant(name?: string) {
    this.variant = name === 'siteDown' ? VARIANTS.siteDown : VARIANTS.maintenance;
  }

  /** Called for every failed response. Shows the maintenance page if the response says so. */
  check({ status, error, isInMaintenanceMode }: { status: number; error?: number; isInMaintenanceMode: boolean }) {
    if (isInMaintenanceMode) this.enter();
    else if (status === 503 && error === SITE_DOWN) this.enter('siteDown');
  }

  private enter(variant?: string) {
    const { router } = this.services;
    this.setActive();
    this.setVariant(variant);
    router.stateService.go('maintenance', {}, { location: false });
  }
}
