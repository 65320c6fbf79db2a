import { useEffect } from 'react';
import { useServices } from '../../../shell/services';
import type { Breadcrumb } from '../../nav/pageHeader/PageHeader';
import type { ShopTree } from '../states/shopTree';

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
