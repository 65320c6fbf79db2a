import type { Placement } from '../../shared/records/placement';
import { createUuid } from '../../shared/util/createUuid';
import type { Services } from '../../shell/services';

const FEATURED = { key: 'fp_impression', maxAge: 300_000 };
const PLACEMENT = { key: 'active_placement_impression', maxAge: 600_000 };

interface FeaturedImpression {
  impression_id: string;
  page_type?: string;
}

interface PlacementImpression extends FeaturedImpression {
  placement_type?: string;
}

type FeaturedImpressions = Record<string, FeaturedImpression | undefined>;

/** Impressions of sponsored products and placements. They are stored for a few minutes and added to cart events. */
export class Impressions {
  private readonly featured: FeaturedImpressions = {};
  private readonly placements: Record<string, PlacementImpression | undefined> = {};
  private active: PlacementImpression | undefined;

  constructor(private readonly services: Services) {}

  addFeatured(productId: number, page_type?: string): FeaturedImpression {
    const impression = { impression_id: createUuid(), page_type };
    this.featured[productId] = impression;
    return impression;
  }

  /** Stores the impression, because a click on the product may load a new page. */
  storeFeatured(productId: number) {
    const { key, maxAge } = FEATURED;
    const impressions = { ...this.readStoredFeatured(), [productId]: this.featured[productId] };
    this.services.utilService.setExpiringValueToStore(key, impressions, maxAge);
  }

  getFeatured(productId: number) {
    return this.featured[productId] ?? this.readStoredFeatured()?.[productId];
  }

  /** A list may contain placements of several routes. A click only knows the route of its own placement. */
  addPlacements(page_type: string, placement_type = '', routes: string[] = []): PlacementImpression {
    const impression = { impression_id: createUuid(), placement_type, page_type };
    for (const place of [placement_type, ...routes]) this.placements[place] = impression;
    return impression;
  }

  /** Must be called when a placement is clicked. */
  activatePlacement(placementType = '') {
    const { key, maxAge } = PLACEMENT;
    this.active = this.placements[placementType];
    this.services.utilService.setExpiringValueToStore(key, this.active ?? null, maxAge);
  }

  get activePlacement() {
    return this.active ?? this.services.utilService.getExpiringValueFromStore<PlacementImpression>(PLACEMENT.key);
  }

  private readStoredFeatured() {
    return this.services.utilService.getExpiringValueFromStore<FeaturedImpressions>(FEATURED.key);
  }
}

export const placementRecord = ({ id, name, media, target }: Placement, position?: number) => ({
  id,
  placement_name: name,
  content_type: media?.type,
  target_action: target?.type,
  position,
});
