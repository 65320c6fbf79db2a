/*
 * Renders one price as a span with optional parts around the amount. A quantity above 1 puts the
 * quantity and unit before the amount, otherwise the unit follows it. `ProductPrice` combines
 * several of these into the regular and promoted prices of a product.
 */
import { observer } from 'mobx-react-lite';
import type { ComponentProps, ReactNode } from 'react';
import { formatCurrency } from '../../../shared/kit/currency';
import type { SlotStyles } from '../../../shared/kit/useSlotStyles';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import { texts } from './texts';

export type PriceSlot = 'root' | 'amount' | 'unit' | 'perUnit';

/**
 * The native `prefix` attribute of a span takes a string, so it is omitted to let `prefix` be any
 * React node.
 */
interface PriceProps extends Omit<ComponentProps<'span'>, 'prefix'> {
  amount: number;
  /** Number of items for this amount. */
  quantity?: number;
  /** "ea" by default, `null` to show no unit. */
  unit?: string | null;
  /** Price per unit of measure, for comparison. */
  perUnit?: { amount: number; type: string };
  prefix?: ReactNode;
  suffix?: ReactNode;
  i18n?: { quantitySeparator?: string };
  styles?: SlotStyles<PriceSlot>;
  screenReaderLabel?: string;
  showEbtLabel?: boolean;
}

/** Formats a price: "$3.99 / ea", "2 lb for $5.00 ($0.16/oz)". */
export const Price = observer(function Price({
  amount,
  quantity = 1,
  unit = 'ea',
  perUnit,
  prefix,
  suffix,
  i18n,
  styles = {},
  screenReaderLabel,
  showEbtLabel,
  className = '',
  ...root
}: PriceProps) {
  // `i18n` is spread last, so it can replace the separator, while the EBT text stays the shared
  // one.
  const { quantitySeparator, ebt } = { ...texts.productPrice, ...i18n };
  const isMultiBuy = quantity > 1;
  // "ea" is left out before the separator: 2 with "lb" gives "2 lb for $5.00", but 2 with "ea" or
  // `null` gives "2 for $5.00".
  const quantityText = unit && unit !== 'ea' ? `${quantity} ${unit}` : quantity;
  // A `style` in `root` replaces `styles.root` entirely, whereas `className` comes after the
  // spread and is added to `price`.
  return (
    <span style={styles.root} {...root} className={`price ${className}`}>
      {prefix}
      {screenReaderLabel && <VisuallyHidden>{screenReaderLabel} </VisuallyHidden>}
      <span className="price-amount" style={styles.amount}>
        {isMultiBuy && `${quantityText} ${quantitySeparator} `}
        {formatCurrency(amount)}
      </span>
      {!isMultiBuy && unit && (
        <span className="price-unit" style={styles.unit}>
          {' / '}
          {unit}
        </span>
      )}
      {perUnit && (
        <span className="price-per-unit" style={styles.perUnit}>
          {` (${formatCurrency(perUnit.amount)}/${perUnit.type})`}
        </span>
      )}
      {suffix}
      {showEbtLabel && <strong className="price-ebt">{ebt}</strong>}
    </span>
  );
});
