import type { Texts } from '../../../shell/config/texts';
import type { Services } from '../../../shell/services';

declare module '../../../shell/services' {
  interface Services {
    sideCartSortModalService: SideCartSortModalService;
  }
}

export type ListSort = 'category' | 'aisle';

interface ListSortOption {
  name: string;
  value: ListSort;
}

export interface SortOptions {
  sortOptions?: readonly ListSortOption[];
  /** The one chosen now. */
  sort?: ListSort;
}

/** What the lines of a list can be grouped by. */
export const getListSortOptions = ({ aisle, department }: Texts): ListSortOption[] => [
  { name: department, value: 'category' },
  { name: aisle, value: 'aisle' },
];

export class SideCartSortModalService {
  constructor(private readonly services: Services) {}

  /** Rejects when the shopper closes the window without a choice. */
  open(options: SortOptions): Promise<{ sort: ListSort }> {
    const { lang, modals } = this.services;
    return modals.open(() => import('./SideCartSortModal').then((code) => code.SideCartSortModal), options, {
      label: lang.values.sortBy,
    }).result;
  }
}
