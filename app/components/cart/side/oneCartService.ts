import { makeAutoObservable } from 'mobx';

declare module '../../../shell/services' {
  interface Services {
    oneCartService: OneCartService;
    sideCartService: SideCartService;
  }
}

export type OneCartAction = 'checkout' | 'orderStatus' | 'certified_delivery' | 'logout';

/** Hands the page over to the hosted pages for checkout and orders. */
export class OneCartService {
  async redirectToPBT(
    _location: string,
    _token = '',
    _action: OneCartAction = 'checkout',
    _method: 'POST' | 'GET' = 'POST',
  ) {}
  preloadOneCartCheckoutBundle() {}
}

export class SideCartService {
  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }
  openSideCart() {}
  closeSideCart() {}
  goToNextStep() {}
}
