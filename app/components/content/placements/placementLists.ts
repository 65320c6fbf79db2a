import type { Placement } from '../../../shared/records/placement';
import type { ProductListPage, StoreProduct } from '../../../shared/records/product';

const isProduct = (placement: Placement): placement is Placement & { product: StoreProduct } =>
  placement.item_type === 'product' && placement.product !== undefined;

const markAsPromoted = ({ product }: { product: StoreProduct }): StoreProduct => ({ ...product, placement: true });

/** Returns the promoted products of a list. */
export const placementProducts = ({ placements = [] }: Pick<ProductListPage, 'placements'>) =>
  placements.filter(isProduct).map(markAsPromoted);

/** Converts an image placement to the form that clicks and impressions are logged with. */
export const toPlacementTile = ({ target, name, id }: Placement, route: string): Placement => ({
  route,
  media: { type: 'image' },
  target,
  name,
  id,
});

/**
 * Inserts promoted products at their positions, or at the start if they have none. Returns other placements separately.
 */
export function mergePlacements<Item>(placements: readonly Placement[] = [], list: readonly Item[] = []) {
  const products = placements.filter(isProduct).map(markAsPromoted);
  const hasPosition = ({ position }: StoreProduct) => typeof position === 'number';
  const items: (Item | StoreProduct)[] = [...products.filter((product) => !hasPosition(product)), ...list];
  for (const product of products.filter(hasPosition).sort((one, other) => getPosition(one) - getPosition(other)))
    items.splice(Math.max(0, getPosition(product) - 1), 0, product);
  return { items, placements: placements.filter((placement) => placement.item_type !== 'product') };
}

const getPosition = ({ position = 0 }: StoreProduct) => position;
