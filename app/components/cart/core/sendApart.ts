import { isRefusal, type UnsentPart } from './refusedChanges';
import type { ListApi } from './shoppingListStore';

/**
 * Sends the parts in ever smaller groups, until what the server refuses stands alone: one line of sixty is found with a
 * dozen updates. Nothing comes back when it refuses whatever it is sent: then no part is to blame.
 */
export async function sendApart(parts: readonly UnsentPart[], api: ListApi): Promise<UnsentPart[] | undefined> {
  async function isTaken(group: readonly UnsentPart[]) {
    const items = group.flatMap(({ item }) => item ?? []);
    const fields = Object.assign({}, ...group.map((part) => part.fields));
    return api.update({ ...fields, items }).then(
      () => true,
      (failure) => {
        if (isRefusal(failure)) return false;
        throw failure;
      },
    );
  }
  async function findRefused(group: readonly UnsentPart[]): Promise<UnsentPart[]> {
    if (await isTaken(group)) return [];
    if (group.length < 2) return [...group];
    const half = Math.ceil(group.length / 2);
    return [...(await findRefused(group.slice(0, half))), ...(await findRefused(group.slice(half)))];
  }
  const refused = await findRefused(parts);
  return refused.length < parts.length || (await isTaken([])) ? refused : undefined;
}
