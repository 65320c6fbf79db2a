/*
 * Shows the sort dialog for a list and hands back its result promise; `options` travel through
 * `modals.open` to `SideCartSortModal`.
 */
import type { Services } from '../../../shell/services';
import type { ListSort, ListSortOption } from '../core/listSorts';
import { SideCartSortModal } from './SideCartSortModal';
import { texts } from './texts';

/**
 * Both fields may be absent, so the dialog can't rely on a list or a choice.
 */
export interface SortOptions {
  sortOptions?: readonly ListSortOption[];
  /** The current choice. */
  sort?: ListSort;
}

export class SideCartSortModalService {
  constructor(private readonly services: Services) {}

  /** Rejects if the dialog is closed without a choice. */
  open(options: SortOptions): Promise<{ sort: ListSort }> {
    const { modals } = this.services;
    return modals.open(() => SideCartSortModal, options, { label: texts.sortBy }).result;
  }
}
