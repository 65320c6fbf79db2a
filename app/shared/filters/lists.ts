type Marks = Record<string, boolean | undefined>;

/** Moves the entries marked in either map to the front; otherwise the order stays. */
export function sortBySelected<Entry extends object>(
  list: readonly Entry[],
  key: keyof Entry,
  selected: Marks = {},
  preselected: Marks = {},
) {
  const isMarked = (entry: Entry) => Boolean(selected[String(entry[key])] || preselected[String(entry[key])]);
  return [...list].sort((a, b) => Number(isMarked(b)) - Number(isMarked(a)));
}
