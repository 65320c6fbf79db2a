import { sameId } from '../../shared/records/common';
import type { User } from '../../shared/records/user';

/** True if another registered shopper was logged in before. */
export const isOtherShopper = (before: User | undefined, user: User) =>
  Boolean(before && before.status !== 'trial' && !sameId(before.id, user.id));

/** The user's primary phone number. */
export function phoneNumber(user: Partial<User> | undefined) {
  const number = user?.primary_number_key && user[user.primary_number_key as keyof User];
  return typeof number === 'string' && number ? number : undefined;
}
