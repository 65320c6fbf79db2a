/*
 * Chooses which prices of a product to show and renders each with `Price`. The shared props are
 * first prepared as `regular`, `current` and `promoted`, and `lines` then takes the first case
 * that applies: priced options, loyalty, sale, regular. The session and the shop configuration are
 * not read here; `ProductPrices` passes in what depends on them.
 */
import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { FontIcon } from '../../../shared/kit/Icon';
import { Tooltip } from '../../../shared/kit/Tooltip';
import { type SlotStyles, useSlotStyles } from '../../../shared/kit/useSlotStyles';
import type { StoreProduct } from '../../../shared/records/product';
import { Price, type PriceSlot } from './Price';
import './prices.css';
import { texts as allTexts } from './texts';

/** A product, or a collection that is sold as a whole. */
export type Priced = Pick<
  StoreProduct,
  | 'base_price'
  | 'base_quantity'
  | 'sale_price'
  | 'sale_quantity'
  | 'loyalty_price'
  | 'loyalty_quantity'
  | 'display_uom'
  | 'uom_price'
  | 'product_config'
>;

export interface ProductPriceProps extends ComponentProps<'span'> {
  product: Priced;
  /** Price of an item in a cart, list or order, including its options. */
  unitPrice?: number | string | null;
  /** Also shows the price per unit of measure. */
  showUom?: boolean;
  showEbtLabel?: boolean;
  /** Shows the prices in one line. */
  inline?: boolean;
  /** Shown before a regular price. */
  label?: string;
  loyaltyPricingEnabled?: boolean;
  hasLoyaltyCard?: boolean;
  /** `false` for no icon. */
  loyaltyIcon?: string | false;
  i18n?: Partial<
    Record<'loyaltyTooltip' | 'loyaltyBaseSuffix' | 'screenReaderLabelBase' | 'screenReaderLabelSale', string>
  >;
  styles?: SlotStyles<PriceSlot | 'label'>;
}

/** The current price of a product, with the regular price during a promotion. */
export const ProductPrice = observer(function ProductPrice({
  product,
  unitPrice,
  showUom,
  showEbtLabel,
  inline,
  label,
  loyaltyPricingEnabled,
  hasLoyaltyCard,
  loyaltyIcon = 'icon-loyalty-badge',
  i18n,
  styles,
  ...root
}: ProductPriceProps) {
  const texts = { ...allTexts.productPrice, ...i18n };
  // The root and label styles belong to elements of this component. The remaining slots go to each
  // `Price`, so the root style isn't repeated on the inner spans.
  const { root: rootStyle, label: labelStyle, ...lineStyles } = useSlotStyles('ProductPrice', styles);
  const { uom_price: uom } = product;
  // An undefined `display_uom` falls back to "ea" in `Price`, while `null` hides the unit.
  const line = { unit: product.display_uom, styles: lineStyles };
  const regular = { ...line, amount: product.base_price, quantity: product.base_quantity };
  // The price per unit of measure belongs to the product's own price, so it is dropped as soon as
  // a `unitPrice` is given, even if that price isn't shown. The EBT label is set here and not in
  // `regular`, which keeps it off the original price in a promotion.
  const current = {
    ...line,
    perUnit: showUom && uom?.price && unitPrice == null ? { amount: uom.price, type: uom.uom } : undefined,
    showEbtLabel,
  };
  const promoted = { ...current, className: 'price-promoted', screenReaderLabel: texts.screenReaderLabelSale };

  function lines() {
    // Must come first, since the price with the chosen options replaces any promotion. A
    // `unitPrice` of 0 still counts, and "7.5" becomes "$7.50 / ea" because no quantity is passed.
    if (product.product_config?.has_pricing && unitPrice != null)
      return <Price {...current} amount={Number(unitPrice)} />;
    // A loyalty price of 0 or `null` falls through to the sale price. With a card the regular
    // price is marked as the original one; without a card it remains an alternative, followed by
    // the suffix. The sale price isn't shown in either case.
    if (loyaltyPricingEnabled && product.loyalty_price)
      return (
        <>
          <Price
            {...regular}
            className={hasLoyaltyCard ? 'price-original' : 'price-alternative'}
            screenReaderLabel={texts.screenReaderLabelBase}
            suffix={!hasLoyaltyCard && ` ${texts.loyaltyBaseSuffix}`}
          />
          <Tooltip content={texts.loyaltyTooltip}>
            <Price
              {...promoted}
              amount={product.loyalty_price}
              quantity={product.loyalty_quantity}
              prefix={loyaltyIcon && <FontIcon className={loyaltyIcon} />}
              tabIndex={0}
            />
          </Tooltip>
        </>
      );
    if (product.sale_price)
      return (
        <>
          <Price {...regular} className="price-original" screenReaderLabel={texts.screenReaderLabelBase} />
          <Price {...promoted} amount={product.sale_price} quantity={product.sale_quantity} />
        </>
      );
    // `current` adds the price per unit and the EBT label to the regular amount and quantity.
    return (
      <>
        {label && (
          <span className="price-label" style={labelStyle}>
            {label}{' '}
          </span>
        )}
        <Price {...regular} {...current} />
      </>
    );
  }

  // `data-inline` is left out when false, because React would otherwise write the attribute with
  // the value "false".
  return (
    <span
      {...root}
      className={`product-price ${root.className ?? ''}`}
      data-inline={inline || undefined}
      style={{ ...rootStyle, ...root.style }}
    >
      {lines()}
    </span>
  );
});
