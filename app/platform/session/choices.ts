import { SerialQueue } from '../../shared/util/serialQueue';
import type { Services } from '../../shell/services';

/** Changes with each choice: so the shopper's other tabs hear of it. */
export const CHOSEN = 'shopperHasChosen';

/** Choices of store, way of shopping and time reach the server one after the other, as the shopper has made them. */
export class Choices {
  /** How many the server hasn't answered yet. */
  unanswered = 0;
  private readonly turns = new SerialQueue();

  constructor(private readonly services: Services) {}

  async make<Reply>(change: () => Promise<Reply>): Promise<Reply> {
    const { legacyStorage, sessionToken } = this.services;
    this.unanswered += 1;
    try {
      const reply = await this.turns.run(change);
      if (!sessionToken.isPrivateMode()) legacyStorage.setItem(CHOSEN, Date.now());
      return reply;
    } finally {
      this.unanswered -= 1;
    }
  }

  /** Waits for those that were made before. */
  async settled() {
    await this.turns.run(async () => {});
  }
}
