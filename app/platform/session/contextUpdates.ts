import { makeObservable, observable } from 'mobx';
import { SerialQueue } from '../../shared/util/serialQueue';
import type { Services } from '../../shell/services';

/** Storage key, rewritten after each update so that other tabs get a `storage` event. */
export const CONTEXT_CHANGED_KEY = 'shopperHasChosen';

/** Serializes updates of store, shopping mode and timeslot, so that the last one wins on the server, too. */
export class ContextUpdates {
  pending = 0;
  private readonly queue = new SerialQueue();

  constructor(private readonly services: Services) {
    makeObservable(this, { pending: observable });
  }

  async run<Reply>(update: () => Promise<Reply>): Promise<Reply> {
    const { legacyStorage, sessionToken } = this.services;
    this.pending += 1;
    try {
      const reply = await this.queue.run(update);
      if (!sessionToken.isPrivateMode()) legacyStorage.setItem(CONTEXT_CHANGED_KEY, Date.now());
      return reply;
    } finally {
      this.pending -= 1;
    }
  }

  async waitForPending() {
    await this.queue.run(async () => {});
  }
}
