import { useEffect, useEffectEvent } from 'react';
import type { Placement } from '../../../shared/records/placement';
import { useServices } from '../../../shell/services';

/** Tells analytics once that a list of placements shows. */
export function usePlacementImpression(
  placements: Placement[] | undefined,
  page: 'homepage' | 'catalog' | 'search' | 'ways_to_shop',
  type = placements?.[0]?.route,
) {
  const { analytics } = useServices();
  const logImpression = useEffectEvent(() => analytics.logPlacementImpression(placements, page, type));
  const isShown = Boolean(placements?.length);
  useEffect(() => {
    if (isShown) logImpression();
  }, [isShown]);
}

/** Tells the server once that a placement shows. */
export function useImpression(placement: Placement) {
  const { canvas } = useServices();
  const tell = useEffectEvent(() => canvas.logImpression(placement));
  useEffect(() => tell(), []);
}
