import type { User } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { anonymousIdOf, buildAnonymousId, isAnonymousId } from '../api/anonymousId';
import { pageStorage } from '../storage/legacyStorage';

const KEY = 'kov_anonymous_id';

/** The visitor's name in the analytics, kept on this device and copied to the server. */
export class AnonymousIdService {
  anonymousUser: User | null = null;

  constructor(private readonly services: Services) {}

  init(user: User) {
    this.anonymousUser = user;
    this.setId(anonymousIdOf(this.services, user));
  }

  buildId(user: User) {
    return buildAnonymousId(this.services, user);
  }

  async getId(): Promise<string | null> {
    const stored = pageStorage()?.getItem(KEY);
    if (isAnonymousId(stored)) return stored;
    return this.anonymousUser && this.buildId(this.anonymousUser);
  }

  setId(id: string) {
    try {
      pageStorage()?.setItem(KEY, id);
    } catch {
      // No room left: `getId` builds it anew.
    }
  }

  async clearId() {
    pageStorage()?.removeItem(KEY);
  }

  /** Done once the identifier is read; the server is told in the background. */
  async updateBackendId() {
    const segment_trial_id = await this.getId();
    this.services.auth.update({ segment_trial_id }).catch(() => {});
  }
}
