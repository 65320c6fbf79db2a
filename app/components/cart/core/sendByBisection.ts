import { isInvalidUpdate, type UpdatePart } from './rejectedChanges';
import type { ListApi } from './shoppingListStore';

/**
 * Sends the parts and resolves to those that the server rejects. Splits a rejected group in halves: one invalid line of
 * sixty takes about a dozen requests. Resolves to `undefined` if the server rejects even an empty update.
 */
export async function sendByBisection(parts: readonly UpdatePart[], api: ListApi): Promise<UpdatePart[] | undefined> {
  async function isAccepted(group: readonly UpdatePart[]) {
    const items = group.flatMap(({ item }) => item ?? []);
    const fields = Object.assign({}, ...group.map((part) => part.fields));
    return api.update({ ...fields, items }).then(
      () => true,
      (failure) => {
        if (isInvalidUpdate(failure)) return false;
        throw failure;
      },
    );
  }
  async function findRejected(group: readonly UpdatePart[]): Promise<UpdatePart[]> {
    if (await isAccepted(group)) return [];
    if (group.length < 2) return [...group];
    const half = Math.ceil(group.length / 2);
    return [...(await findRejected(group.slice(0, half))), ...(await findRejected(group.slice(half)))];
  }
  const rejected = await findRejected(parts);
  return rejected.length < parts.length || (await isAccepted([])) ? rejected : undefined;
}
