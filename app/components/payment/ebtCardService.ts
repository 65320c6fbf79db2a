import { makeAutoObservable } from 'mobx';

declare module '../../shell/services' {
  interface Services {
    ebtCardService: EbtCardService;
  }
}

/** The shopper's EBT card. */
export class EbtCardService {
  userHasEbtCard = false;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }
}
