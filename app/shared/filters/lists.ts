/** Moves the selected entries to the front; otherwise the order stays. `selected` has flags by the value of `key`. */
export function sortBySelected<Entry extends object>(
  list: readonly Entry[],
  key: keyof Entry,
  selected: Record<string, boolean | undefined>,
) {
  const isSelected = (entry: Entry) => Boolean(selected[String(entry[key])]);
  return [...list].sort((a, b) => Number(isSelected(b)) - Number(isSelected(a)));
}
