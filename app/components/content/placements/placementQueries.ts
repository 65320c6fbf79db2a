import type { UseQueryOptions } from '@tanstack/react-query';
import { useCachedQuery } from '../../../platform/api/useCachedQuery';
import type { Id, ListReply } from '../../../shared/records/common';
import type { Placement } from '../../../shared/records/placement';
import { type Services, useServices } from '../../../shell/services';

export const placementsApi = ({ httpRequest }: Services) => ({
  getAll: () => httpRequest<ListReply<Placement>>('GET', ['placements']),
  getOne: (key: string) => httpRequest<ListReply<Placement>>('GET', ['placements', key]),
  getFeaturedByDepartmentId: (id: Id) =>
    httpRequest<{ item: Placement }>('GET', ['placements', 'featured_department', id]),
});

export const ALL_PLACEMENTS_QUERY_KEY = 'ALL_PLACEMENTS';
export const SINGLE_PLACEMENT_QUERY_KEY = 'SINGLE_PLACEMENT';
export const FEATURED_DEPARTMENT_PLACEMENTS_QUERY_KEY = 'FEATURED_DEPARTMENT_PLACEMENTS';

type Options<Data> = Partial<Omit<UseQueryOptions<Data>, 'queryKey' | 'queryFn'>>;

export function useAllPlacementsQuery(options?: Options<ListReply<Placement>>) {
  const { getAll } = placementsApi(useServices());
  return useCachedQuery({ ...options, queryKey: [ALL_PLACEMENTS_QUERY_KEY], queryFn: getAll });
}

/** What stands in one place of the shop's pages. */
export function useSinglePlacementQuery(placementKey = '', options?: Options<ListReply<Placement>>) {
  const { getOne } = placementsApi(useServices());
  return useCachedQuery({
    ...options,
    queryKey: [SINGLE_PLACEMENT_QUERY_KEY, { placementKey }],
    queryFn: () => getOne(placementKey),
  });
}

export function useFeaturedDepartmentPlacementQuery(departmentId: Id = -1, options?: Options<{ item: Placement }>) {
  const { getFeaturedByDepartmentId } = placementsApi(useServices());
  return useCachedQuery({
    ...options,
    queryKey: [FEATURED_DEPARTMENT_PLACEMENTS_QUERY_KEY, { departmentId }],
    queryFn: () => getFeaturedByDepartmentId(departmentId),
  });
}
