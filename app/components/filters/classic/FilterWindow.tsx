/*
 * Renders a window header with null content and passes its close event on as a call of `dismiss`
 * without arguments.
 */
import { WindowHeader } from '../../../shared/kit/Window';
import type { WindowProps } from '../../../shared/modals/modals';
import type { FilterModalOptions } from '../filterOptions';
import type { ChosenFilters } from './filterModalService';

interface FilterWindowProps extends WindowProps<ChosenFilters> {
  filterModalOptions: FilterModalOptions;
}

export function FilterWindow({ dismiss }: FilterWindowProps) {
  return <WindowHeader onClose={() => dismiss()}>{null}</WindowHeader>;
}
