/*
 * Loads a product through `productsService` and shows it as an `ItemTile`, whose click is passed
 * back to the service.
 */
import { observer } from 'mobx-react-lite';
import { useFetched } from '../../../shared/hooks/useFetched';
import type { Id } from '../../../shared/records/common';
import { useServices } from '../../../shell/services';
import { ItemTile } from './ItemTile';

/** Fetches the product by its id. */
export const ItemTileById = observer(function ItemTileById({ item: { id } }: { item: { id: Id } }) {
  const { productsService } = useServices();
  const { value: product } = useFetched(id, () => productsService.getProduct(id));
  // Renders nothing while there is no product, so a list may have gaps until the fetch is done.
  return product ? <ItemTile product={product} open={() => productsService.cellOnClick({ product })} /> : null;
});
