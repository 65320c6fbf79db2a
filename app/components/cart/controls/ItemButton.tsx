import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { Image } from '../../../shared/kit/Image';
import { Markup } from '../../../shared/markup/Markup';
import type { CartItem } from '../../../shared/records/cart';
import { useServices } from '../../../shell/services';
import './ItemButton.css';

interface ItemButtonProps extends Omit<ComponentProps<'button'>, 'type' | 'children'> {
  item: CartItem;
  /** Image URL to use if the product image fails to load. */
  fallback?: string;
}

/** Button with image and name of a line's product. */
export const ItemButton = observer(function ItemButton({ item, fallback, className = '', ...button }: ItemButtonProps) {
  const { cartService, imageURLService } = useServices();
  return (
    <button type="button" {...button} className={`item-button ${className}`}>
      <Image src={imageURLService.getProductImageURL(item, 'small')} fallback={fallback} alt="" />
      <span>
        <Markup html={cartService.getItemDescription(item)} />
      </span>
    </button>
  );
});
