import { observer } from 'mobx-react-lite';
import type { CSSProperties } from 'react';
import { Button } from '../../../shared/kit/Button';
import type { CartItem } from '../../../shared/records/cart';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import type { Chosen } from '../../product/options/configuration';

export interface AddToCartProps {
  product: StoreProduct;
  small?: boolean;
  /** The compact form of the popover of a product with preparation styles. */
  isDropdown?: boolean;
  /** Where it stands, for analytics and the ids of its elements. */
  location?: string;
  /** {id, display_name} of the category, collection or offer whose list it stands in. */
  locationValue?: unknown;
  index?: number;
  /** What is chosen of the product's options. */
  configuration?: Chosen | null;
  isProductCell?: boolean;
  isRelatedProduct?: boolean;
  /** The only line of the cart with this product. */
  existingConfigSingular?: CartItem;
  /** How many of all its configurations are in the cart. */
  aggregateQuantity?: number;
  isModal?: boolean;
  /** False while an option that must be chosen isn't. */
  productOptionsValidated?: boolean;
  color?: string;
  styles?: CSSProperties;
  buttonType?: 'trigger' | 'modify';
  triggerCallback?: () => void;
  removeCallback?: () => void;
}

/** Puts a product into the cart, and shows how many are in it. */
export const AddToCart = observer(function AddToCart(props: AddToCartProps) {
  const { product, configuration, productOptionsValidated } = props;
  const { cartService, lang } = useServices();
  const count = cartService.getItem(product, configuration)?.quantity ?? 0;
  return (
    <Button
      size={props.small ? 'small' : 'regular'}
      variant={count ? 'outline' : 'filled'}
      disabled={productOptionsValidated === false}
      onClick={() => cartService.addItem(product, count + 1, configuration)}
    >
      {count ? lang.templateAsString(lang.values.addedCount, { count }) : lang.values.addToCartButtonLabel}
    </Button>
  );
});
