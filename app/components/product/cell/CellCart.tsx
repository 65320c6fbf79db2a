/*
 * Chooses the cart control of a product cell from its configured items: a dropdown when there are
 * options or several configurations to show, a plain add button otherwise.
 */
import { observer } from 'mobx-react-lite';
import { AddToCart } from '../../cart/controls/AddToCart';
import { ConfigurableProductDropdown } from '../options/ConfigurableProductDropdown';
import type { ProductCellProps } from './ProductCell';
import { useConfiguredItems } from './useConfiguredItems';

/** The cart button of a cell. A separate component, so that a cart change doesn't re-render the whole cell. */
export const CellCart = observer(function CellCart({ product, location, locationValue, index }: ProductCellProps) {
  const configured = useConfiguredItems(product);
  const { existingConfigurationCartItems: items = [], existingConfigSingular, showAllOptions } = configured ?? {};
  // One existing configuration keeps the plain button, which gets existingConfigSingular; a second
  // one switches to the dropdown with their combined quantity.
  if (configured && (showAllOptions || items.length > 1))
    return (
      <ConfigurableProductDropdown
        product={product}
        existingConfig={items}
        aggregateQuantity={configured.aggregateQuantityCount}
        location={location}
      />
    );
  return <AddToCart {...{ product, location, locationValue, index, existingConfigSingular }} small isProductCell />;
});
