import type { Services } from '../../../shell/services';
import type { FilterModalOptions } from '../filterOptions';
import { texts } from './texts';

/** The filters selected in the dialog. */
export interface ChosenFilters {
  sort?: string | null;
  tags: string[];
  brand_name?: string | null;
}

/** Opens the dialog with tags, brands and sorting on phones. Rejects if it is dismissed. */
export const openFilterDialog = (
  { modals }: Services,
  filterModalOptions: FilterModalOptions,
): Promise<ChosenFilters> =>
  modals.open(
    () => import('./FilterDialog').then((code) => code.FilterDialog),
    { filterModalOptions },
    { windowClass: 'filter-modal', size: 'full', label: texts.filters },
  ).result;
