/*
 * Declares the two navigation services and adds them to the shared Services type.
 */
import { makeAutoObservable } from 'mobx';

/**
 * Module augmentation affects types only; the instances have to be provided at runtime.
 */
declare module '../../../shell/services' {
  interface Services {
    navService: NavService;
    mobileNavService: MobileNavService;
  }
}

export class NavService {
  getCartListReviewItems(): { label: string; state: string; params?: Record<string, unknown> }[] {
    return [];
  }
}

/** The phone's slide-out menu. */
export class MobileNavService {
  slideOutMenuIsVisible = false;

  constructor() {
    // Makes the visibility flag observable, so observer components such as SideNav rerender when
    // it changes.
    makeAutoObservable(this, {}, { deep: false });
  }

  showSlideOutMenu() {}
  hideSlideOutMenu() {}
}
