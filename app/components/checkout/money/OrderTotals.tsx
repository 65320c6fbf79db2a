/*
 * Turns a flat list of lines into definition lists, starting a new one at each divider. Values are
 * formatted here, so callers pass plain amounts.
 */
import { observer } from 'mobx-react-lite';
import { formatCurrency } from '../../../shared/kit/currency';
import { HelpTip } from '../../../shared/kit/HelpTip';
import { type SlotStyles, useSlotStyles } from '../../../shared/kit/useSlotStyles';
import type { OrderTotalsLine } from './orderTotalsLine';
import { texts } from './texts';
import './OrderTotals.css';

interface OrderTotalsProps {
  /**
   * Labels serve as React keys: they have to be unique within a group, and so do the first labels
   * of the groups.
   */
  lineItems: readonly OrderTotalsLine[];
  boldLabels?: boolean;
  styles?: SlotStyles<'root'>;
}

type ValueLine = Extract<OrderTotalsLine, { type: 'value' }>;

export function OrderTotals({ lineItems, boldLabels, styles }: OrderTotalsProps) {
  // Starts with one empty group so that there is a last one to push to. Lines A, B, divider, C
  // give [[A, B], [C]]. Leading, trailing or doubled dividers leave empty groups, which are
  // filtered out below.
  const groups: ValueLine[][] = [[]];
  for (const line of lineItems) {
    if (line.type === 'divider') groups.push([]);
    else groups.at(-1)?.push(line);
  }
  return (
    <div className="order-totals" data-bold={boldLabels || undefined} style={useSlotStyles('OrderTotals', styles).root}>
      {groups
        .filter((lines) => lines.length)
        .map((lines) => (
          <dl key={lines[0]?.label}>
            {lines.map((line) => (
              <Line key={line.label} {...line} />
            ))}
          </dl>
        ))}
    </div>
  );
}

/**
 * A previous value of 0 is still struck through, as only `undefined` hides it. "0.00" counts as
 * free because the value is compared as a number.
 */
const Line = observer(function Line({
  label,
  value,
  description,
  tooltip,
  previousValue,
  showFreeIfZero,
  subItems = [],
}: ValueLine) {
  return (
    <>
      <div>
        <dt>
          {label}
          {tooltip && <HelpTip label={label}>{tooltip}</HelpTip>}
          {description && <small>{description}</small>}
        </dt>
        <dd>
          {previousValue !== undefined && <s>{formatCurrency(previousValue)}</s>}{' '}
          {showFreeIfZero && Number(value) === 0 ? texts.free : formatCurrency(value)}
        </dd>
      </div>
      {subItems.map((part) => (
        <div key={part.label} className="order-totals-part">
          <dt>
            {part.label}
            {part.description && <small>{part.description}</small>}
          </dt>
          <dd>{formatCurrency(part.value)}</dd>
        </div>
      ))}
    </>
  );
});
