import type { Services } from '../../shell/services';
import { DEBUG_KEY, type KovraCommEvent } from './kovraComm';

declare module '../../shell/services' {
  interface Services {
    kovraCommInterceptorService: KovraCommInterceptorService;
  }
}

/** Answers host pages that ask for the details of the shopping context, and switches the bus's log. */
export class KovraCommInterceptorService {
  constructor(readonly services: Services) {}

  sendAdditionalContextDetails() {}

  handleDebugEvents({ data }: KovraCommEvent) {
    if (data.payload) window.localStorage.setItem(DEBUG_KEY, String(data.payload));
    else window.localStorage.removeItem(DEBUG_KEY);
  }
}
