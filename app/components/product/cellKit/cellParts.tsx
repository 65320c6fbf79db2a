import { observer } from 'mobx-react-lite';
import { Image } from '../../../shared/kit/Image';
import { AddToCartButton } from '../../cart/controls/AddToCartButton';
import { TagStyle } from '../../filters/tags/TagStyle';
import type { ProductCellSections, TagBadge } from './productCellSections';
import { texts } from './texts';

// What both looks of the cell have in common.

interface ProductThumbnailProps {
  src: string;
  title: string;
  onClick?: () => void;
}

/** The name beside it is a button too: keys and screen readers need only one. */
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

/** How many are in the cart, between the buttons for fewer and more. */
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
