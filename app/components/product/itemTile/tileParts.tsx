/*
 * Provides the building blocks of a tile and checks during rendering how they are nested. The
 * containers pass their children to `composition`, which searches the JSX at any depth, and a
 * broken rule throws a `CompositionError` in place of a wrong layout. The simple parts only add
 * markup and a class. The search follows `children` props, so a part that a wrapper component
 * creates in its own render isn't found.
 */
import { Children, type ComponentProps, type CSSProperties, type ReactNode } from 'react';
import { ariaDisabled } from '../../../shared/kit/ariaDisabled';
import { Image } from '../../../shared/kit/Image';
import { colorProperty } from '../../../shared/kit/themeTokens';
import { CompositionError, composition } from './composition';
import './tileParts.css';

// The parts of a tile. They throw an error if they are combined in a way that the design doesn't allow.

interface PartProps {
  children?: ReactNode;
  /** Overrides the default style. */
  styles?: CSSProperties;
}

/**
 * Checks the rules that span the whole tile; `Top`, `Bottom` and `ItemPriceSet` check their own
 * content when they render.
 */
export function Item({ children, styles }: PartProps) {
  const parts = composition(children);
  parts.exactlyOne(Top);
  parts.expect(parts.count(Bottom) === 1, 'one Bottom');
  parts.inOrder(Top, Bottom);
  parts.onlyInside(ItemPriceSet, ItemRegularPrice);
  // `inOrder` passes if either part is absent, so name and weight are both optional here.
  parts.inOrder(ItemName, ItemWeight);
  // The last price, name or weight has to come before the first attribute.
  for (const part of [ItemPrice, ItemName, ItemWeight]) parts.inOrder(part, ItemAttribute);
  parts.expect(parts.count(ItemAttribute) <= 3, 'three ItemAttribute at most');
  return (
    <div className="item" style={styles}>
      {children}
    </div>
  );
}

/**
 * `className` and `style` follow the spread and override what the caller passes under these names,
 * so styling goes through `styles`.
 */
export const ItemLink = ({ styles, ...link }: ComponentProps<'a'> & PartProps) => (
  <a {...link} className="item-link" style={styles} />
);

export function Top({ children }: PartProps) {
  // The first count covers all levels and the second only direct children. An image wrapped in a
  // link passes, while an image with a text beside it fails.
  const isImage = composition(children).count(ItemImage) === 1 && Children.count(children) === 1;
  composition(children).expect(isImage, 'one ItemImage and nothing else');
  return <div className="item-top">{children}</div>;
}

export function Bottom({ children }: PartProps) {
  const parts = composition(children);
  parts.expect(!parts.count(ItemImage), 'no ItemImage');
  // Two labels pass, a third throws.
  parts.atMost(2, ItemDynamicLabel);
  return <div className="item-bottom">{children}</div>;
}

export const ItemImage = ({ styles, ...image }: ComponentProps<typeof Image> & PartProps) => (
  <span className="item-image" style={styles}>
    <Image {...image} fillStyle="contain" />
  </span>
);

/** The current price, followed by the regular price for a sale. */
export function ItemPriceSet({ children, styles }: PartProps) {
  const parts = composition(children);
  parts.exactlyOne(ItemPrice, 'one and only one (required)');
  parts.inOrder(ItemPrice, ItemRegularPrice);
  parts.atMost(1, ItemRegularPrice, 'one and only one (optional)');
  // `undefined` omits the attribute. React would write false as `data-sale="false"`, which a
  // `[data-sale]` selector still matches.
  return (
    <div className="item-price-set" data-sale={parts.count(ItemRegularPrice) > 0 || undefined} style={styles}>
      {children}
    </div>
  );
}

export const ItemPrice = ({ children, styles }: PartProps) => (
  <span className="item-price" style={styles}>
    {children}
  </span>
);

export const ItemRegularPrice = ({ children }: PartProps) => <span className="item-regular-price">{children}</span>;

/** A string, because it is also the tooltip for truncated text. */
interface TextProps extends Omit<PartProps, 'children'> {
  children: string;
}

export const ItemName = ({ children, styles }: TextProps) => (
  <div className="item-name" title={children} style={styles}>
    {children}
  </div>
);

export const ItemWeight = ({ children }: TextProps) => (
  <div className="item-weight" title={children}>
    {children}
  </div>
);

export const ItemAttribute = ({ children }: TextProps) => (
  <div className="item-attribute" title={children}>
    {children}
  </div>
);

/** Text of an `ItemDynamicLabel` with an icon. */
export const TextContent = ({ children }: PartProps) => <span>{children}</span>;

interface ItemDynamicLabelProps extends PartProps {
  /** Name of a theme colour. */
  color?: string;
}

/** Contains a text, or an icon followed by a `TextContent`. */
export function ItemDynamicLabel({ color = 'systemGrayscale70', children }: ItemDynamicLabelProps) {
  // Only a single string or number counts as text. JSX such as `{5} off` arrives as an array of
  // two children and fails the check for lack of a `TextContent`, so join such texts into one
  // string.
  const isText = typeof children === 'string' || typeof children === 'number';
  if (!isText) checkIconAndText(children);
  return (
    <div
      className="item-dynamic-label"
      data-icon={!isText || undefined}
      style={{ color: `var(${colorProperty(color)})` }}
    >
      {children}
    </div>
  );
}

function checkIconAndText(children: ReactNode) {
  // `Children.count` includes null and false, so an icon that is switched off by a condition still
  // counts as a child.
  const found = Children.count(children);
  if (found !== 2) throw new CompositionError('wrong number', `${found} children in place of 2`);
  const parts = composition(children);
  parts.exactlyOne(TextContent);
  const [first] = Children.toArray(children);
  // The search includes the first child itself, so it fails if that is the `TextContent` or
  // contains it.
  if (composition(first).count(TextContent))
    throw new CompositionError('wrong order', 'TextContent must follow the icon');
}

interface ItemCouponButtonProps extends ComponentProps<'button'> {
  /** The coupon is clipped. */
  applied?: boolean;
}

/**
 * A caller can override `type`, which precedes the spread, but not the class. The props from
 * `ariaDisabled` come last and win over the caller's.
 */
export const ItemCouponButton = ({ applied, ...button }: ItemCouponButtonProps) => (
  <button type="button" {...button} className="item-coupon-button" {...ariaDisabled(applied)} />
);
