import type { Placement } from '../../shared/records/placement';
import type { StoreProduct } from '../../shared/records/product';

export type EventFields = Record<string, unknown>;

/** What the shopper does, for the retailer's analytics. No back end is connected: nothing leaves the page. */
export class Analytics {
  logEvent(_category: string, _action: string, _label?: string | number, _value?: unknown) {}
  logSegmentEvent(_name: string, _fields?: EventFields) {}
  logPageView(_address?: string, _title?: string) {}
  /** A change of address that the router made: event, new address, old address. */
  onLocationChangeSync(_event: unknown, _newAddress: string, _oldAddress: string) {}
  logSearch(_search: { term: string; results: string[] }) {}
  logPlacementImpression(_placements: Placement[], _location: string, _type?: string) {}
  logProductImpression(_product: StoreProduct, _location: string) {}
  logProductClick(_product: StoreProduct, _location: string, _extData?: unknown) {}
  logProductDetailsView(_product: StoreProduct) {}
  logProductAddToCart(_product: StoreProduct, _location: string, _intent?: string | null) {}
  logFBAddToCart(_product: StoreProduct, _quantity: number) {}
  logCriteoStoreProducts(_search: EventFields) {}
  logCriteoProductDetailsPage(_details: EventFields) {}
  getProductInfoAnalytics(_product: StoreProduct): EventFields {
    return {};
  }
  getProductListAnalytics(_products: StoreProduct[]): EventFields[] {
    return [];
  }
  getFeaturedProductImpression(_productId: number): EventFields | undefined {
    return undefined;
  }
  setFeaturedProductImpressionToStore(_productId: number) {}
  setActivePlacementImpressionToStore(_route?: string) {}
  getActivePlacementImpression(): EventFields | undefined {
    return undefined;
  }
}
