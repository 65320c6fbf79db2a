import type { LegacyStorage } from '../../../platform/storage/legacyStorage';

const LOCK = 'kovra-cart';
const TURN = 'cartTurn';

/** Milliseconds in which the request of a page that was closed may still bring an order into the cart. */
export const LATEST_ANSWER = 60_000;

interface Turn {
  number: number;
  /** While a page waits for the other cart. It may go away before that comes. */
  openUntil?: number;
}

/** Changes whenever an order takes the cart's place, or gives it back. */
export const cartTurn = (legacyStorage: LegacyStorage) => legacyStorage.getItem<Turn>(TURN)?.number;

/** Keeps the shopper's tabs from sending to one cart what was changed in another. */
export class CartLock {
  private known: number | undefined;

  constructor(private readonly legacyStorage: LegacyStorage) {}

  /** There may be another cart than the one that this page knows. */
  get isOther() {
    const { number, openUntil = 0 } = this.legacyStorage.getItem<Turn>(TURN) ?? {};
    return number !== this.known || Date.now() < openUntil;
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
      this.pass(Date.now() + LATEST_ANSWER);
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

  private pass(openUntil?: number) {
    const number = Math.random();
    this.legacyStorage.setItem(TURN, { number, openUntil });
    return number;
  }
}
