import { useEffect, useEffectEvent } from 'react';
import type { Placement } from '../../../shared/records/placement';
import { useServices } from '../../../shell/services';

/** Logs an impression once the placements are available. */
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

/** Sends the impression of a single placement to the server on mount. */
export function useImpression(placement: Placement) {
  const { canvas } = useServices();
  const logImpression = useEffectEvent(() => canvas.logImpression(placement));
  useEffect(() => logImpression(), []);
}
