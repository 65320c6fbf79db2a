import type { Services } from '../../../shell/services';
import type { ListSort, ListSortOption } from '../core/listSorts';
import { SideCartSortModal } from './SideCartSortModal';
import { texts } from './texts';

export interface SortOptions {
  sortOptions?: readonly ListSortOption[];
  /** The one chosen now. */
  sort?: ListSort;
}

export class SideCartSortModalService {
  constructor(private readonly services: Services) {}

  /** Rejects when the shopper closes the window without a choice. */
  open(options: SortOptions): Promise<{ sort: ListSort }> {
    const { modals } = this.services;
    return modals.open(() => SideCartSortModal, options, { label: texts.sortBy }).result;
  }
}
