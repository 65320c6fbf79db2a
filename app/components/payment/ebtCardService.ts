import { makeAutoObservable } from 'mobx';

/** The shopper's EBT card. */
export class EbtCardService {
  userHasEbtCard = false;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }
}
