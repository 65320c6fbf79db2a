import type { UseQueryOptions } from '@tanstack/react-query';
import { useCachedQuery } from '../../../platform/http/useCachedQuery';
import type { Id, ListReply } from '../../../shared/records/common';
import type { Placement } from '../../../shared/records/placement';
import { useServices } from '../../../shell/services';
import * as api from './placementsApi';

export const ALL_PLACEMENTS_QUERY_KEY = 'ALL_PLACEMENTS';
export const SINGLE_PLACEMENT_QUERY_KEY = 'SINGLE_PLACEMENT';
export const FEATURED_DEPARTMENT_PLACEMENTS_QUERY_KEY = 'FEATURED_DEPARTMENT_PLACEMENTS';

type Options<Data> = Partial<Omit<UseQueryOptions<Data>, 'queryKey' | 'queryFn'>>;

export function useAllPlacementsQuery(options?: Options<ListReply<Placement>>) {
  const services = useServices();
  return useCachedQuery({ ...options, queryKey: [ALL_PLACEMENTS_QUERY_KEY], queryFn: () => api.fetchAll(services) });
}

/** Fetches the placements of a slot. */
export function useSinglePlacementQuery(placementKey = '', options?: Options<ListReply<Placement>>) {
  const services = useServices();
  return useCachedQuery({
    ...options,
    queryKey: [SINGLE_PLACEMENT_QUERY_KEY, { placementKey }],
    queryFn: () => api.fetchSlot(services, placementKey),
  });
}

export function useFeaturedDepartmentPlacementQuery(departmentId: Id = -1, options?: Options<{ item: Placement }>) {
  const services = useServices();
  return useCachedQuery({
    ...options,
    queryKey: [FEATURED_DEPARTMENT_PLACEMENTS_QUERY_KEY, { departmentId }],
    queryFn: () => api.fetchFeaturedDepartment(services, departmentId),
  });
}
