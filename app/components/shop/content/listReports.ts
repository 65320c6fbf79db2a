import type { RawParams } from '@uirouter/react';
import type { Placement } from '../../../shared/records/placement';
import type { ProductListPage, StoreProduct } from '../../../shared/records/product';
import { filterParams } from '../../../shared/util/values';
import type { Services } from '../../../shell/services';
import { placementProducts, toPlacementTile } from '../../content/placements/placementLists';

declare global {
  interface Window {
    /** Read by the script of the sponsored products provider. */
    elevaatePromotions?: object[];
  }
}

type ShownPage = Pick<ProductListPage<unknown>, 'placements' | 'adProviderMetadata'>;

interface ListLocation {
  /** Analytics name of the list. */
  location: string;
  /** Analytics route of its image placements. */
  route: string;
}

/** Logs the image placements of a list page, and passes sponsored products to their provider. */
export function reportPlacements({ analytics, config }: Services, shown: ShownPage, { location, route }: ListLocation) {
  const pictures = (shown.placements ?? []).filter(({ item_type }) => item_type === 'none');
  analytics.logPlacementImpression(
    pictures.map((picture: Placement) => toPlacementTile(picture, route)),
    location,
    route,
  );

  const { elevaate, elevaateCurrencyCode } = config;
  if (!elevaate.enabled || !elevaate.tag) return;
  const sponsored = placementProducts(shown).filter(({ sponsoredBy }) => sponsoredBy === 'elevaate');
  window.elevaatePromotions ??= [];
  window.elevaatePromotions.push(
    ...sponsored.map(({ id, metadata }) => ({
      agreementId: metadata?.agreementId,
      dssId: metadata?.dssId,
      productId: metadata?.productId,
      productIdInFeed: metadata?.productIdInFeed,
      pageImpressionId: shown.adProviderMetadata?.elevaate.pageImpressionId,
      productPrice: metadata?.price,
      currencyCode: elevaateCurrencyCode,
      pageProductId: id,
    })),
  );
}

/** Returns the filters of a request for analytics, with names instead of category ids. */
export const reportedFilters = (
  { tags, category_id, category_ids = category_id, brand_name, brand_names = brand_name }: RawParams,
  getCategoryName: (id: unknown) => unknown,
) => filterParams(getCategoryName, { tags, category_ids, brand_names });

/** Skips image placements and recipes, which have no `ext_id`. */
export const externalIds = (products: readonly StoreProduct[]) =>
  products.flatMap(({ ext_id }) => (ext_id ? String(ext_id) : []));
