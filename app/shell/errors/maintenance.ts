import type { Services } from '../services';

const VARIANTS = { maintenance: 'mantenance', siteDown: 'siteDown' } as const;

const SITE_DOWN = 50301;

/** Whether the server has said that the shop is closed for now. Only a new page load opens it again. */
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

  /** Looks at a failed reply, whoever asked for it. */
  check({ status, error, isInMaintenanceMode }: { status: number; error?: number; isInMaintenanceMode: boolean }) {
    if (isInMaintenanceMode) this.close();
    else if (status === 503 && error === SITE_DOWN) this.close('siteDown');
  }

  private close(variant?: string) {
    const { router } = this.services;
    this.setActive();
    this.setVariant(variant);
    router.stateService.go('maintenance', {}, { location: false });
  }
}
