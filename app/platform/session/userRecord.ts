import { dequal } from 'dequal';
import { makeAutoObservable, observableStruct } from 'mobx';
import { type Id, sameId } from '../../shared/records/common';
import type { User } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { ContextUpdates } from './contextUpdates';

/** `null` clears a field. */
export type UserChanges = { [Field in keyof Omit<User, 'id' | 'store'>]?: User[Field] | null } & {
  store_id?: Id | null;
};

const without = (record: object, names: object) =>
  Object.fromEntries(Object.entries(record).filter(([name]) => !(name in names)));

/** The local copy of the user. Merges responses of `GET /user` and `GET /user/profile`, which have different fields. */
export class UserRecord {
  value: User | undefined = undefined;
  /** Fields that only `GET /user/profile` returns. */
  private profile: Partial<User> = {};

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'profile'>(this, { value: observableStruct, profile: false }, { deep: false });
  }

  replace(user: User | undefined) {
    this.profile = user && sameId(user.id, this.value?.id) ? without(this.profile, user) : {};
    this.value = user && this.withCateringContext({ ...this.profile, ...user });
  }

  mergeProfile({ session_token: _, ...profile }: Partial<User>) {
    const userFields = without(this.value ?? {}, this.profile);
    this.profile = { ...this.profile, ...without(profile, userFields) };
    this.merge(profile);
  }

  merge(changes: Partial<User>) {
    if (this.value) this.value = this.withCateringContext({ ...this.value, ...changes });
  }

  /**
   * Resolves to the response of `send`, but with the newer local values of fields that changed while the request was
   * pending. `changes` are sent with the request: for these fields the response is the newest state.
   */
  async keepNewerValues<Reply extends Partial<User>>(
    send: () => Promise<Reply>,
    { store_id, ...changes }: UserChanges = {},
  ): Promise<Reply> {
    const previous = this.value;
    const requested = Object.keys(store_id === undefined ? changes : { ...changes, store: store_id });
    const hasPendingUpdate = this.services.get(ContextUpdates).pending > 0;
    const reply = await send();
    const { value: user } = this;
    // A profile may have no id.
    const { id = user?.id } = reply;
    if (!previous || !user || !sameId(previous.id, id) || !sameId(user.id, id)) return reply;
    const isNewer = (name: keyof User) =>
      !requested.includes(name) &&
      (!dequal(user[name], previous[name]) || (hasPendingUpdate && (name === 'store' || name === 'context')));
    const names = (Object.keys(reply) as (keyof User)[]).filter(isNewer);
    return { ...reply, ...Object.fromEntries(names.map((name) => [name, user[name]])) };
  }

  /** Preselects catering if the shop has no other mode. */
  private withCateringContext(user: User): User {
    if (!this.services.auth.onlyCateringEnabled()) return user;
    return { ...user, context: { ...user.context, shopping_mode: 'catering', intent: 'pickup' } };
  }
}
