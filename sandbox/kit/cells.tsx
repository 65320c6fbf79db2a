import { type ComponentProps, useState } from 'react';
import { AddToList } from '../../app/components/product/cellKit/AddToList';
import { PriceAlert } from '../../app/components/product/cellKit/PriceAlert';
import { ProductBadgeRibbon } from '../../app/components/product/cellKit/ProductBadge';
import { ProductCell } from '../../app/components/product/cellKit/ProductCell';
import { CollectionCell } from '../../app/components/product/collectionCell/CollectionCell';
import { AddItem } from '../../app/components/product/itemTile/AddItem';
import {
  Bottom,
  Item,
  ItemAttribute,
  ItemCouponButton,
  ItemDynamicLabel,
  ItemImage,
  ItemLink,
  ItemName,
  ItemPrice,
  ItemPriceSet,
  ItemRegularPrice,
  ItemWeight,
  TextContent,
  Top,
} from '../../app/components/product/itemTile/tileParts';
import { FontIcon } from '../../app/shared/kit/Icon';
import { Text } from '../../app/shared/kit/Text';

const picture = (id: number) => `/pictures/products/${id}.svg`;
const price = { base_price: 3.99, sale_price: 2.99, uom_price: { price: 0.19, uom: 'oz' } };

function Cell(cell: ComponentProps<typeof ProductCell>) {
  const [productCount, setCount] = useState(0);
  const change = (by: number) => () => setCount(productCount + by);
  return (
    <ProductCell
      {...cell}
      product={{ id: 101, title: 'Gala Apples', thumbnail: picture(101), ...cell.product }}
      addToCart={{ productCount, onAdd: change(1), onRemove: change(-1) }}
    />
  );
}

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
          saveForLaterList={{ enabled: true }}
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
      <Lists />
    </>
  );
}

function Lists() {
  const [lists, setLists] = useState([
    { id: '1', name: 'Breakfast', selected: true },
    { id: '2', name: 'Camping', selected: false },
    { id: '3', name: 'Sunday roast', selected: false, loading: true },
  ]);
  return (
    <AddToList
      lists={lists}
      onSelect={(id) => setLists(lists.map((one) => (one.id === id ? { ...one, selected: !one.selected } : one)))}
      onEdit={() => {}}
      onAdd={(name) => setLists([...lists, { id: name, name, selected: true }])}
    />
  );
}

const createThumbnails = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ id: index, url: picture(101 + index), title: `Fruit ${index + 1}` }));

export const CollectionCells = () => (
  <div className="kit-columns">
    <CollectionCell variant="list" collectionTitle="Breakfast" productThumbnails={createThumbnails(1)} />
    <CollectionCell variant="list" collectionTitle="Party" productThumbnails={createThumbnails(24)} />
    <CollectionCell variant="list" create productThumbnails={createThumbnails(2)} />
    <CollectionCell
      variant="order"
      collectionTitle="Order 10021"
      collectionDate="2026-05-04T18:05:00"
      productThumbnails={createThumbnails(8)}
    />
    <CollectionCell variant="order" collectionTitle="Order 10007" productThumbnails={[]} />
    <CollectionCell variant="order" loading productThumbnails={[]} />
  </div>
);

/** Quantity controls: plain, with a choice of units, and with a note at the limit. */
const TILE_VARIANTS: Partial<ComponentProps<typeof AddItem>>[] = [
  {},
  {
    modes: {
      accessibleLabel: 'Quantity types',
      name: 'quantity-type',
      options: [
        { id: 'each', label: 'Each' },
        { id: 'weight', label: 'Weight' },
      ],
      value: 'weight',
      onChange() {},
    },
  },
  { disclaimer: 'Limit of 3 per order', allowIncrement: false },
];

export const ItemTiles = () => (
  <div className="kit-row" style={{ alignItems: 'start' }}>
    {TILE_VARIANTS.map((controls, index) => (
      <Tile key={picture(index)} {...controls} />
    ))}
  </div>
);

function Tile({ modes, ...controls }: Partial<ComponentProps<typeof AddItem>>) {
  const [isInteracting, setInteracting] = useState(false);
  const [value, setValue] = useState(3);
  const [mode, setMode] = useState(modes?.value ?? '');
  return (
    <div style={{ width: 198 }}>
      <Item>
        <ItemLink href="#top">
          <Top>
            <ItemImage src={picture(101)} alt="Gala Apples" />
          </Top>
          <Bottom>
            <ItemPriceSet>
              <ItemPrice>2.5</ItemPrice>
              <ItemRegularPrice>3</ItemRegularPrice>
            </ItemPriceSet>
            <ItemName>Gala Apples</ItemName>
            <ItemWeight>3 lb bag</ItemWeight>
            <ItemAttribute>organic</ItemAttribute>
            <ItemDynamicLabel color="success">
              <FontIcon className="icon-offer" />
              <TextContent>Two for one</TextContent>
            </ItemDynamicLabel>
          </Bottom>
        </ItemLink>
        <ItemCouponButton applied={!modes}>{modes ? 'Clip' : 'Coupon applied'}</ItemCouponButton>
        <AddItem
          accessibleLabel={`${value} in the cart`}
          buttonValueText={value}
          value={value}
          ariaValue="Quantity"
          ariaIncrement="One more"
          ariaDecrement="One less"
          allowIncrement
          allowDecrement={value > 0}
          onIncrement={() => setValue(value + 1)}
          onDecrement={() => setValue(value - 1)}
          modes={modes && { ...modes, value: mode, onChange: setMode }}
          {...{ isInteracting, setInteracting }}
          {...controls}
        />
      </Item>
      <Text variant="caption" color="textSecondary">
        {modes ? 'With a choice' : controls.disclaimer ? 'With a note' : 'Plain'}
      </Text>
    </div>
  );
}
