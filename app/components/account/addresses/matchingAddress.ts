import { sameId } from '../../../shared/records/common';
import type { UserAddress } from '../../../shared/records/user';

/** From what tells addresses apart best to what tells least. */
const FIELDS = [
  'postal_code',
  'city',
  'address1',
  'address2',
  'last_name',
  'first_name',
  'phone_number',
  'instructions',
] as const;

/** The saved address that a place without an id most likely is. */
export function findMatchingAddress(saved: readonly UserAddress[], place: UserAddress): UserAddress | undefined {
  const known = saved.find(({ id }) => sameId(id, place.id));
  if (known) return known;
  let candidates = saved;
  for (const field of FIELDS) {
    if (!place[field]) continue;
    const same = candidates.filter((address) => address[field] === place[field]);
    if (!same.length) break;
    candidates = same;
    if (candidates.length === 1) break;
  }
  return candidates === saved ? undefined : candidates[0];
}
