/*
 * Shows product cells in their variants, from a plain one to one with nearly everything switched
 * on, along with price alerts and ribbons. `Cell` supplies a default product and a working
 * counter, so the samples only state what is special about them.
 */
import { type ComponentProps, useState } from 'react';
import { PriceAlert } from '../../app/components/product/cellKit/PriceAlert';
import { ProductBadgeRibbon } from '../../app/components/product/cellKit/ProductBadge';
import { ProductCell } from '../../app/components/product/cellKit/ProductCell';

const picture = (id: number) => `/pictures/products/${id}.svg`;
/**
 * The sale takes off 1.00, which the ribbon text 'Save $1.00' below repeats by hand.
 */
const price = { base_price: 3.99, sale_price: 2.99, uom_price: { price: 0.19, uom: 'oz' } };

/**
 * The order of the props matters. `product` follows the spread and merges the defaults with the
 * given fields, so a sample that passes only a subtitle still has an id, title and picture.
 * `addToCart` comes last and can't be replaced from outside.
 */
function Cell(cell: ComponentProps<typeof ProductCell>) {
  const [productCount, setCount] = useState(0);
  // Returns a handler: `change(1)` runs while rendering, and the count moves only when the cell
  // calls the result.
  const change = (by: number) => () => setCount(productCount + by);
  return (
    <ProductCell
      {...cell}
      product={{ id: 101, title: 'Gala Apples', thumbnail: picture(101), ...cell.product }}
      addToCart={{ productCount, onAdd: change(1), onRemove: change(-1) }}
    />
  );
}

/**
 * The loading samples use `ProductCell` directly, since they have neither a product nor a count to
 * keep.
 */
export function ProductCells() {
  return (
    <>
      <div className="kit-columns">
        <Cell product={{ subtitle: 'Orchard Lane' }} price={{ enabled: true, product: price }} />
        <Cell
          product={{ thumbnailCaption: 'Sponsored' }}
          unitSize={{ enabled: true, value: '3 lb Bag' }}
          aisle={{ enabled: true, value: 'Aisle 4, beside the bakery', iconClass: 'icon-pin' }}
          price={{ enabled: true, product: price, showUom: true }}
          rating={{ enabled: true, value: 4.5 }}
          priceAlert={{ enabled: true }}
          offerBadge={{ enabled: true, offerPointsEnabled: true, content: '+50' }}
          salesTag={{ enabled: true, direction: 'left', ribbonContent: 'Save $1.00', tooltipContent: 'Ends Mar 4' }}
          tags={[{ icon: 'o', background: '#6b2a5b', name: 'Organic' }]}
        />
        <ProductCell loading />
      </div>
      <div className="kit-columns">
        <Cell variant="recommended" product={{ subtitle: 'Orchard Lane' }} price={{ enabled: true, product: price }} />
        <ProductCell variant="recommended" loading />
      </div>
      <div className="kit-row">
        <PriceAlert productId={101} />
        <PriceAlert productId={102} variant="button" initialSelectedState />
        <PriceAlert productId={103} variant="button-badge" initialSelectedState />
        <ProductBadgeRibbon>Plain</ProductBadgeRibbon>
        <ProductBadgeRibbon direction="left" backgroundColor="#1c7040">
          To the left
        </ProductBadgeRibbon>
        <ProductBadgeRibbon direction="right" backgroundColor="#98191f">
          To the right
        </ProductBadgeRibbon>
      </div>
    </>
  );
}
