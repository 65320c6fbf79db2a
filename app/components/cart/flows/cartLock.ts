import type { LegacyStorage } from '../../../platform/storage/legacyStorage';

const LOCK = 'kovra-cart';
/** Changes whenever an order takes the cart's place, or gives it back. */
const TURN = 'cartTurn';

/** Keeps the shopper's tabs from sending to one cart what was changed in another. */
export class CartLock {
  private known: unknown = null;

  constructor(private readonly legacyStorage: LegacyStorage) {}

  /** There may be another cart than the one that this page knows. */
  get isOther() {
    return this.legacyStorage.getItem(TURN) !== this.known;
  }

  /** For a fetch. The result is called once it is answered. */
  look() {
    const turn = this.legacyStorage.getItem(TURN);
    return () => {
      this.known = turn;
    };
  }

  /** Runs a change of the cart in a time in which no order takes its place. */
  change<Value>(run: () => Promise<Value>): Promise<Value> {
    return navigator.locks ? navigator.locks.request(LOCK, { mode: 'shared' }, run) : run();
  }

  /** Runs what puts another cart in the place of this one, in a time in which no tab changes it. */
  exchange<Value>(run: () => Promise<Value>): Promise<Value> {
    const exchange = async () => {
      // Its answer may be lost: until they have fetched the cart, no tabs know it any more.
      this.legacyStorage.setItem(TURN, Math.random());
      const seen = this.look();
      const value = await run();
      seen();
      return value;
    };
    return navigator.locks ? navigator.locks.request(LOCK, exchange) : exchange();
  }
}
