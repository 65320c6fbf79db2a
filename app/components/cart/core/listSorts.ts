import type { Lang } from '../../../shell/config/lang';
import { texts } from './texts';

export type ListSort = 'category' | 'aisle';

export interface ListSortOption {
  name: string;
  value: ListSort;
}

/** What the lines of a list can be grouped by. */
export const getListSortOptions = (): ListSortOption[] => [
  { name: texts.department, value: 'category' },
  { name: texts.aisle, value: 'aisle' },
];

/** What heads a group of lines. Some stores number their aisles, others name them: "5", "Aisle 5", "Dairy Wall". */
export function titleOfGroup(name: string, sort: ListSort, lang: Pick<Lang, 'templateAsString'>) {
  const label = (aisleText: string) => lang.templateAsString(texts.aisleLabel, { aisleText });
  const isNumber = sort === 'aisle' && /\d/.test(name) && !name.startsWith(label('').trim());
  return isNumber ? label(name) : name;
}
