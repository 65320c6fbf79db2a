import { sameId } from '../../../shared/records/common';
import type { UserAddress } from '../../../shared/records/user';

/** Ordered by significance for the comparison. */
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

/** Finds the saved address with the same id, else the one that matches in most fields. */
export function findMatchingAddress(saved: readonly UserAddress[], address: UserAddress): UserAddress | undefined {
  const sameAddress = saved.find(({ id }) => sameId(id, address.id));
  if (sameAddress) return sameAddress;
  let candidates = saved;
  for (const field of FIELDS) {
    if (!address[field]) continue;
    const same = candidates.filter((candidate) => candidate[field] === address[field]);
    if (!same.length) break;
    candidates = same;
    if (candidates.length === 1) break;
  }
  return candidates === saved ? undefined : candidates[0];
}
