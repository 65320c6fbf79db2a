/*
 * Decides under which id a shopper appears in events, and keeps that id in storage. `init`
 * remembers the user and stores the id that `getId` reads later. Without a usable stored id,
 * `getId` builds one from the remembered user, or from a fetched one before `init` has run.
 * `updateBackendId` writes the result to the user's record.
 */
import type { User } from '../../shared/records/user';
import type { Services } from '../../shell/services';

const KEY = 'kov_anonymous_id';

/** Some hold the word "null" for none. */
export const isAnonymousId = (id: string | null | undefined): id is string => Boolean(id) && id !== 'null';

/**
 * Short code `dnm` and user 7 give `dnm_7`.
 */
export const buildAnonymousId = ({ config }: Services, { id }: User) => `${config.env.shortCode}_${id}`;

/** A registered shopper keeps the one of the first visit. */
export function anonymousIdOf(services: Services, user: User) {
  // A trial user's own field is passed over: with `dnm_3` on record, guest 7 still becomes
  // `dnm_7`, while a registered shopper stays `dnm_3`.
  const known = user.status === 'trial' ? null : user.segment_trial_id;
  return isAnonymousId(known) ? known : buildAnonymousId(services, user);
}

/** The visitor's name in events, kept with the stored values. */
export class AnonymousId {
  private user?: User;

  constructor(private readonly services: Services) {}

  buildId(user: User) {
    return buildAnonymousId(this.services, user);
  }

  async getId() {
    const stored = await this.services.storage.getItem<string>(KEY);
    return isAnonymousId(stored) ? stored : this.buildId(this.user ?? (await this.services.userApi.user.get()));
  }

  async setId(id: string) {
    await this.services.storage.setItem(KEY, id);
  }

  async clearId() {
    await this.services.storage.removeItem(KEY);
  }

  async init(user: User) {
    this.user = user;
    await this.setId(anonymousIdOf(this.services, user));
  }

  async updateBackendId() {
    await this.services.userApi.user.update({ segment_trial_id: await this.getId() });
  }
}
