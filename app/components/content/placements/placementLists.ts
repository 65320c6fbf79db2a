import type { Placement } from '../../../shared/records/placement';
import type { ProductListPage, StoreProduct } from '../../../shared/records/product';

const isProduct = (placement: Placement): placement is Placement & { product: StoreProduct } =>
  placement.item_type === 'product' && placement.product !== undefined;

const asPromoted = ({ product }: { product: StoreProduct }): StoreProduct => ({ ...product, placement: true });

/** The products that placements put into a list. */
export const placementProducts = ({ placements = [] }: Pick<ProductListPage, 'placements'>) =>
  placements.filter(isProduct).map(asPromoted);

/** A picture in a list, as clicks and impressions report it. */
export const toPlacementTile = ({ target, name, id }: Placement, route: string): Placement => ({
  route,
  media: { type: 'image' },
  target,
  name,
  id,
});

/** Puts promoted products in their places, the others in front. The pictures stay beside the list. */
export function mergePlacements<Item>(placements: readonly Placement[] = [], list: readonly Item[] = []) {
  const products = placements.filter(isProduct).map(asPromoted);
  const hasPlace = ({ position }: StoreProduct) => typeof position === 'number';
  const items: (Item | StoreProduct)[] = [...products.filter((product) => !hasPlace(product)), ...list];
  for (const product of products.filter(hasPlace).sort((one, other) => placeOf(one) - placeOf(other)))
    items.splice(Math.max(0, placeOf(product) - 1), 0, product);
  return { items, placements: placements.filter((placement) => placement.item_type !== 'product') };
}

const placeOf = ({ position = 0 }: StoreProduct) => position;
