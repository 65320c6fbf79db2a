import type { User } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { getLocalStorage } from '../storage/legacyStorage';

const KEY = 'kov_anonymous_id';

/** Some user records contain the string "null". */
const isId = (id: string | null | undefined): id is string => Boolean(id) && id !== 'null';

/** Visitor id for analytics, stored on the device and copied to the server. */
export class AnonymousIdService {
  private anonymousUser: User | null = null;

  constructor(private readonly services: Services) {}

  /** A registered shopper keeps the id of the first visit. */
  init(user: User) {
    this.anonymousUser = user;
    const known = user.status === 'trial' ? null : user.segment_trial_id;
    return this.setId(isId(known) ? known : this.buildId(user));
  }

  private buildId({ id }: User) {
    return `${this.services.config.env.shortCode}_${id}`;
  }

  async getId(): Promise<string | null> {
    const stored = getLocalStorage()?.getItem(KEY) ?? (await this.services.storage.getItem<string>(KEY));
    if (isId(stored)) return stored;
    return this.anonymousUser && this.buildId(this.anonymousUser);
  }

  /** Writes both storages: third-party scripts read `localStorage`, the phone app reads `storage`. */
  async setId(id: string) {
    try {
      getLocalStorage()?.setItem(KEY, id);
    } catch {
      // The storage is full.
    }
    await this.services.storage.setItem(KEY, id);
  }

  async clearId() {
    getLocalStorage()?.removeItem(KEY);
    await this.services.storage.removeItem(KEY);
  }

  /** Doesn't wait for the server. */
  async updateBackendId() {
    const segment_trial_id = await this.getId();
    this.services.auth.update({ segment_trial_id }).catch(() => {});
  }
}
