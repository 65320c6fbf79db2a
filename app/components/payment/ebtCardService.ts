/*
 * Holds as observable state whether the shopper has an EBT card, and its last digits.
 */
import { makeAutoObservable } from 'mobx';

/** The shopper's EBT card. */
export class EbtCardService {
  userHasEbtCard = false;
  lastFourEbtDigits: string | null = null;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  async removeEbtCard() {}
}
