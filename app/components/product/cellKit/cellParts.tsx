import { observer } from 'mobx-react-lite';
import { Image } from '../../../shared/kit/Image';
import { AddToCartButton } from '../../cart/controls/AddToCartButton';
import { TagStyle } from '../../filters/tags/TagStyle';
import type { ProductCellSections, TagBadge } from './productCellSections';
import { texts } from './texts';

// Components that both cell variants use.

interface ProductThumbnailProps {
  src: string;
  title: string;
  onClick?: () => void;
}

/** Hidden from keyboard and screen readers, because the product name is a button with the same action. */
export const ProductThumbnail = ({ src, title, onClick }: ProductThumbnailProps) => (
  <button type="button" className="kit-cell-thumbnail" title={title} tabIndex={-1} aria-hidden onClick={onClick}>
    <Image src={src} alt="" fillStyle="contain" />
  </button>
);

export const ProductTags = ({ tags }: { tags: readonly TagBadge[] }) => (
  <span className="kit-cell-tags">
    {tags.map(
      ({ background = '', icon, name = '' }) =>
        icon && <TagStyle key={icon} tag={{ id: icon, name, longName: name, icon, color: background }} />,
    )}
  </span>
);

/** The quantity in the cart, between the buttons to change it. */
export const CellCartButton = observer(function CellCartButton({
  productCount = 0,
  ...button
}: NonNullable<ProductCellSections['addToCart']> & { name: string }) {
  return (
    <AddToCartButton {...button} color="primary" size="small" fullWidth showRemove={productCount > 0}>
      {productCount > 0 ? `${productCount} ${texts.addedToCart}` : productCount}
    </AddToCartButton>
  );
});
