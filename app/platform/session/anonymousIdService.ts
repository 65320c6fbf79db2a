import type { User } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { getLocalStorage } from '../storage/legacyStorage';

const KEY = 'kov_anonymous_id';

/** Some records hold the text "null" for none. */
const isId = (id: string | null | undefined): id is string => Boolean(id) && id !== 'null';

/** The visitor's name in the analytics, kept on this device and copied to the server. */
export class AnonymousIdService {
  anonymousUser: User | null = null;

  constructor(private readonly services: Services) {}

  /** A registered shopper keeps the one of the first visit. */
  init(user: User) {
    this.anonymousUser = user;
    const known = user.status === 'trial' ? null : user.segment_trial_id;
    return this.setId(isId(known) ? known : this.buildId(user));
  }

  buildId({ id }: User) {
    return `${this.services.config.env.shortCode}_${id}`;
  }

  async getId(): Promise<string | null> {
    const stored = getLocalStorage()?.getItem(KEY) ?? (await this.services.storage.getItem<string>(KEY));
    if (isId(stored)) return stored;
    return this.anonymousUser && this.buildId(this.anonymousUser);
  }

  /** Scripts of the page look for it in the one store, those of the phone app in the other. */
  async setId(id: string) {
    try {
      getLocalStorage()?.setItem(KEY, id);
    } catch {
      // No room left.
    }
    await this.services.storage.setItem(KEY, id);
  }

  async clearId() {
    getLocalStorage()?.removeItem(KEY);
    await this.services.storage.removeItem(KEY);
  }

  /** Done once the identifier is read; the server is told in the background. */
  async updateBackendId() {
    const segment_trial_id = await this.getId();
    this.services.auth.update({ segment_trial_id }).catch(() => {});
  }
}
