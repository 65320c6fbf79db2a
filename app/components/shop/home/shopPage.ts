import { useEffect } from 'react';
import type { ShopTree } from '../../../shared/records/shopTree';
import { useServices } from '../../../shell/services';
import type { Breadcrumb } from '../../nav/pageHeader/PageHeader';

/** The way from the top of the shop to the page. */
export const breadcrumbsOf = ({ parents, current }: ShopTree): Breadcrumb[] => [
  ...parents.map(({ name, state, params }) => ({ label: name, state, params })),
  { label: current.name, params: current.params, active: true },
];

/** Names the page in the browser's title. */
export function usePageTitle(name: string) {
  const { titleService } = useServices();
  useEffect(() => void titleService.setTitle(name), [name, titleService]);
}
