import { useEffect } from 'react';
import type { Placement } from '../../../shared/records/placement';
import { useServices } from '../../../shell/services';

/** Tells analytics that a list of placements shows, once it is there. */
export function usePlacementImpression(
  placements: Placement[] | undefined,
  page: 'homepage' | 'catalog' | 'search' | 'ways_to_shop',
  type = placements?.[0]?.route,
) {
  const { analytics } = useServices();
  useEffect(() => {
    if (placements) analytics.logPlacementImpression(placements, page, type);
  }, [analytics, placements, page, type]);
}
