/*
 * Renders a product as a row with picture, title, price and cart button. It accepts the same
 * sections as the tile but reads only `product`, `price` and `addToCart`; tags, aisle, rating and
 * the others have no effect.
 */
import { ProductPrice, type ProductPriceProps } from '../prices/ProductPrice';
import { CellCartButton, ProductThumbnail } from './cellParts';
import { getEnabledProps, type ProductCellSections } from './productCellSections';

export function RecommendedProductCell(sections: ProductCellSections) {
  // Without a product the title is empty, and the title and cart buttons still render.
  const { onClick, subtitle, thumbnail, title = '' } = sections.product ?? {};
  const price = getEnabledProps(sections.price);
  return (
    <div className="kit-cell-row">
      {thumbnail && <ProductThumbnail src={thumbnail} title={title} onClick={onClick} />}
      <div>
        <button type="button" className="kit-cell-title" onClick={onClick}>
          <span className="kit-cell-name">{title}</span>
          {subtitle && <span className="kit-cell-subtitle">{subtitle}</span>}
        </button>
        {price?.product && <ProductPrice {...(price as ProductPriceProps)} />}
        <CellCartButton {...sections.addToCart} name={title} />
      </div>
    </div>
  );
}
