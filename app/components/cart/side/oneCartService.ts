declare module '../../../shell/services' {
  interface Services {
    oneCartService: OneCartService;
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
