import type { Texts } from '../../../shell/config/firstTexts';

export type ListSort = 'category' | 'aisle';

export interface ListSortOption {
  name: string;
  value: ListSort;
}

/** What the lines of a list can be grouped by. */
export const getListSortOptions = ({ aisle, department }: Texts): ListSortOption[] => [
  { name: department, value: 'category' },
  { name: aisle, value: 'aisle' },
];
