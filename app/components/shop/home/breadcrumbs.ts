import type { ShopTree } from '../../../shared/records/shopTree';
import type { Breadcrumb } from '../../nav/pageHeader/PageHeader';

/** Returns the breadcrumbs of a page, including itself. */
export const getBreadcrumbs = ({ parents, current }: ShopTree): Breadcrumb[] => [
  ...parents.map(({ name, state, params }) => ({ label: name, state, params })),
  { label: current.name, params: current.params },
];
