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
