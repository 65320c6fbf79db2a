import { WindowHeader } from '../../../shared/kit/Window';
import type { WindowProps } from '../../../shared/modals/modals';
import type { FilterModalOptions } from '../filterOptions';

interface FacetedFilterWindowProps extends WindowProps {
  filterModalOptions: FilterModalOptions;
}

export function FacetedFilterWindow({ dismiss }: FacetedFilterWindowProps) {
  return <WindowHeader onClose={() => dismiss()}>{null}</WindowHeader>;
}
