import type { User } from '../../shared/records/user';
import type { Services } from '../../shell/services';

const KEY = 'kov_anonymous_id';

const isGiven = (id: string | null | undefined): id is string => Boolean(id) && id !== 'null';

/** The visitor's name in events, kept with the stored values. */
export class AnonymousId {
  private user?: User;

  constructor(private readonly services: Services) {}

  buildId(user: User) {
    return `${this.services.config.env.shortCode}_${user.id}`;
  }

  async getId() {
    const stored = await this.services.storage.getItem<string>(KEY);
    return isGiven(stored) ? stored : this.buildId(this.user ?? (await this.services.userApi.user.get()));
  }

  async setId(id: string) {
    await this.services.storage.setItem(KEY, id);
  }

  async clearId() {
    await this.services.storage.removeItem(KEY);
  }

  /** A registered shopper keeps the name of the first visit. */
  async init(user: User) {
    this.user = user;
    const known = user.status === 'trial' ? null : user.segment_trial_id;
    await this.setId(isGiven(known) ? known : this.buildId(user));
  }

  async updateBackendId() {
    await this.services.userApi.user.update({ segment_trial_id: await this.getId() });
  }
}
