/*
 * Offers the two ways to group a list and turns the name of a group into its heading.
 */
import type { Lang } from '../../../shell/config/lang';
import { texts } from './texts';

export type ListSort = 'category' | 'aisle';

export interface ListSortOption {
  name: string;
  value: ListSort;
}

export const getListSortOptions = (): ListSortOption[] => [
  { name: texts.department, value: 'category' },
  { name: texts.aisle, value: 'aisle' },
];

/** Returns the heading of a group. Aisle names vary by store: "5", "Aisle 5", "Dairy Wall". */
export function titleOfGroup(name: string, sort: ListSort, lang: Pick<Lang, 'templateAsString'>) {
  const label = (aisleText: string) => lang.templateAsString(texts.aisleLabel, { aisleText });
  // The label rendered with empty text leaves only its fixed words, so "5" becomes "Aisle 5" while
  // "Aisle 5" isn't prefixed twice.
  const isNumber = sort === 'aisle' && /\d/.test(name) && !name.startsWith(label('').trim());
  return isNumber ? label(name) : name;
}
