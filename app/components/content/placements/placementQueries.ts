import { useCachedQuery } from '../../../platform/http/useCachedQuery';
import { useServices } from '../../../shell/services';
import { fetchSlot } from './placementsApi';

/** Fetches the placements of a slot, unless `enabled` is false. */
export function useSinglePlacementQuery(slot: string, { enabled = true } = {}) {
  const services = useServices();
  return useCachedQuery({ queryKey: ['placements', slot], queryFn: () => fetchSlot(services, slot), enabled });
}
