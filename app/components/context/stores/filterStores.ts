import { type Id, sameId } from '../../../shared/records/common';
import type { Store } from '../../../shared/records/store';
import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { distanceBetween, formatDistance, type Position } from './distance';

export interface StoreFilter {
  location?: Position;
  allStores: readonly Store[];
  searchTerm?: string;
  intent?: ShoppingMode;
  /** Id of the shopper's store, which is listed first. */
  storeID?: Id | null;
  /** Selects `matchedStore`: the first of the list, the nearest, or the best match of the search text. */
  returnMatchedFor?: 'DEFAULT' | 'LOCATION_BASED' | 'SEARCH_BASED';
}

/** Keeps the order of the other stores. */
export function moveStoreToFront(id: Id | null | undefined, stores: readonly Store[]): readonly Store[] {
  const first = stores.find((store) => sameId(store.id, id));
  return first ? [first, ...stores.filter((store) => store !== first)] : stores;
}

const containsText = (value: unknown, text: string): boolean =>
  value && typeof value === 'object'
    ? Object.values(value).some((member) => containsText(member, text))
    : String(value ?? '')
        .toLowerCase()
        .includes(text);

/** Keeps the order within both groups. */
const moveMatchesToFront = (stores: readonly Store[], test: (store: Store) => boolean) => [
  ...stores.filter(test),
  ...stores.filter((store) => !test(store)),
];

/** `near` contains the stores within range, nearest first. */
function orderStores(
  { allStores, searchTerm = '', intent, storeID, returnMatchedFor = 'DEFAULT' }: StoreFilter,
  near?: readonly Store[],
): { stores: readonly Store[]; matchedStore?: Store } {
  const text = searchTerm.trim().toLowerCase();
  // Excludes `associated_stores`, whose addresses would match, too.
  const matchesText = ({ associated_stores, ...store }: Store) => containsText(store, text);
  const matches = near ? moveMatchesToFront(near, matchesText) : allStores.filter(matchesText);
  const sortedByPickup = intent === 'pickup' ? moveMatchesToFront(matches, (store) => store.show_pickup) : matches;
  const stores = moveMatchesToFront(sortedByPickup, (store) => store.last_purchased != null);
  const matchedStores = { DEFAULT: stores[0], LOCATION_BASED: near?.[0], SEARCH_BASED: matches[0] };
  return { stores: moveStoreToFront(storeID, stores), matchedStore: matchedStores[returnMatchedFor] };
}

/** Returns the stores within `range`, each with its formatted distance. */
function getStoresWithinRange(
  { storesService }: Services,
  { stores, location, range }: { stores: readonly Store[]; location: Position; range: number },
) {
  const distances = new Map(
    stores.map((store) => [store.id, distanceBetween(location, store.location, storesService.distanceUnits)]),
  );
  const previous = storesService.storeDistanceReferenceMap;
  storesService.storeDistanceReferenceMap = { ...previous, ...Object.fromEntries(distances) };
  return stores.flatMap((store): Store[] => {
    const distance = distances.get(store.id) ?? Number.NaN;
    return distance <= range ? [{ ...store, distance: formatDistance(distance) }] : [];
  });
}

/**
 * Returns the stores in display order. With a location, only stores in range; otherwise only those that match the
 * search text.
 */
export function filterStores(services: Services, filter: StoreFilter) {
  const { allStores, location } = filter;
  if (!location) return orderStores(filter);
  const near = getStoresWithinRange(services, {
    stores: allStores,
    location,
    range: services.config.storeSearchRange,
  });
  const getDistance = ({ id }: Store) => services.storesService.storeDistanceReferenceMap[id] ?? 0;
  return orderStores(
    filter,
    near.sort((one, other) => getDistance(one) - getDistance(other)),
  );
}
