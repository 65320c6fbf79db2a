import type { LegacyStorage } from '../../../platform/storage/legacyStorage';

const LOCK = 'kovra-cart';
const TURN = 'cartTurn';

/** Changes whenever an order takes the cart's place, or gives it back. */
export const cartTurn = (legacyStorage: LegacyStorage) => legacyStorage.getItem<number>(TURN);

/** Keeps the shopper's tabs from sending to one cart what was changed in another. */
export class CartLock {
  private known: number | null | undefined = null;

  constructor(private readonly legacyStorage: LegacyStorage) {}

  /** There may be another cart than the one that this page knows. */
  get isOther() {
    return cartTurn(this.legacyStorage) !== this.known;
  }

  /** For a fetch. The result is called once it is answered. */
  look() {
    const turn = cartTurn(this.legacyStorage);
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
      // The page may go away before it has an answer.
      this.pass();
      let turn: number | undefined;
      const value = await run().finally(() => {
        // Who has fetched the cart meanwhile may have got the one before.
        turn = this.pass();
      });
      this.known = turn;
      return value;
    };
    return navigator.locks ? navigator.locks.request(LOCK, exchange) : exchange();
  }

  private pass() {
    const turn = Math.random();
    this.legacyStorage.setItem(TURN, turn);
    return turn;
  }
}
