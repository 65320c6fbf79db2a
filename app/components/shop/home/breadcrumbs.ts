import type { ShopTree } from '../../../shared/records/shopTree';
import type { Breadcrumb } from '../../nav/pageHeader/PageHeader';

/** The way from the top of the shop to the page. */
export const getBreadcrumbs = ({ parents, current }: ShopTree): Breadcrumb[] => [
  ...parents.map(({ name, state, params }) => ({ label: name, state, params })),
  { label: current.name, params: current.params, active: true },
];
