/*
 * Renders one order item as a table row and, if it was substituted, a second row for the
 * substitute. Each full row has six cells that match the header of the OrderLines table. On phones
 * an unavailable item with a substitute gives up its last three cells, and the row of the
 * substitute shows them. The checkbox and the amounts are observers of their own, which take the
 * item and read what they need from it.
 */
import { observer } from 'mobx-react-lite';
import { humanBool } from '../../../../shared/filters/text';
import { Badge } from '../../../../shared/kit/Badge';
import { Checkbox } from '../../../../shared/kit/Checkbox';
import { formatCurrency } from '../../../../shared/kit/currency';
import { FontIcon } from '../../../../shared/kit/Icon';
import { Tooltip } from '../../../../shared/kit/Tooltip';
import type { OrderItem } from '../../../../shared/records/order';
import { useServices } from '../../../../shell/services';
import { getItemLabel } from '../../../product/options/configurationText';
import { texts } from '../texts';
import { LineProduct } from './LineProduct';
import { formatQuantity, isOutOfStock, isUnavailable, type LineSelection } from './orderItems';

interface OrderLineProps {
  item: OrderItem;
  /**
   * Shared by the lines of the page. `OrderLine` only passes it on and must not read it, or a
   * click on one checkbox would render whole lines.
   */
  selection: LineSelection;
  /**
   * A switch for the whole page. An unavailable line has no details even if this is true.
   */
  hasDetails: boolean;
}

/**
 * A missing subtotal shows as an amount of zero.
 */
const formatPaidAmount = ({ sub_total }: OrderItem) => formatCurrency(sub_total ?? 0);

/** A line of an order, followed by its substitute. */
export const OrderLine = observer(function OrderLine({ item, selection, hasDetails }: OrderLineProps) {
  const { config, mobileService } = useServices();
  const { child_order_item: substitute, status } = item;
  const isOff = isUnavailable(item, config);
  const isAddOn = status === 'add_on';
  // The substitute outranks the status: an `add_on` item that was substituted gets the tag
  // `substituted`. A tag without an entry in `lineStatuses` shows no badge.
  const tag = substitute ? 'substituted' : status;
  // Built once because it goes into either row. In the compact layout it moves to the substitute
  // but still tells the preference set on the original item.
  const subs = (
    <td className="line-subs">
      <span>{texts.allowSubsShort}</span> {humanBool(item.allow_substitutions)}
    </td>
  );
  // On phones only the substitute shows quantity and price.
  const isCompact = mobileService.isMobile && isOff && substitute;
  // `|| undefined` removes the attribute for available items. With `false` React would write
  // `data-unavailable="false"`, which a CSS selector for the bare attribute still matches.
  return (
    <>
      <tr className="order-line" data-unavailable={isOff || undefined}>
        <td>
          <LineCheckbox item={item} selection={selection} isDisabled={isOff} />
        </td>
        <td>
          <LineProduct
            item={item}
            hasDetails={hasDetails && !isOff}
            category={isAddOn ? 'account order add-on product link' : 'account order product link'}
          />
          {tag && tag in texts.lineStatuses && (
            <Badge color="grey">{texts.lineStatuses[tag as keyof typeof texts.lineStatuses]}</Badge>
          )}
        </td>
        <td className="line-note">{item.customer_comment}</td>
        {!isCompact && (
          <>
            {isAddOn ? <td className="line-subs" /> : subs}
            <Amounts item={item} />
          </>
        )}
      </tr>
      {substitute && (
        <tr className="order-line" data-substitute>
          <td>
            <FontIcon className="icon-refill" label={texts.substitute} />
          </td>
          <td>
            <LineProduct
              item={substitute}
              hasDetails={hasDetails && !isOff && substitute.store_product?.status !== false}
              category="account order substituted product link"
            />
          </td>
          <td className="line-note" />
          {isCompact ? subs : <td className="line-subs" />}
          <Amounts item={substitute} />
        </tr>
      )}
    </>
  );
});

/**
 * Returns two cells without a row, so it has to stand inside a `tr`.
 */
const Amounts = observer(({ item }: { item: OrderItem }) => (
  <>
    <td className="line-quantity">
      <span>{texts.qty}</span> {formatQuantity(item)}
    </td>
    <td className="line-paid">
      <span>{texts.paid}</span> {formatPaidAmount(item)}
    </td>
  </>
));

/** A separate observer, so that a selection renders only the checkbox. */
const LineCheckbox = observer(function LineCheckbox({
  item,
  selection,
  isDisabled,
}: Pick<OrderLineProps, 'item' | 'selection'> & { isDisabled: boolean }) {
  const { config } = useServices();
  const box = (
    <Checkbox
      labelText={getItemLabel(item)}
      hideLabel
      checked={selection.has(item)}
      disabled={isDisabled}
      onChange={() => selection.toggle(item)}
    />
  );
  // Every unavailable item has a disabled checkbox, but only one that is out of stock gets a
  // tooltip with the reason.
  if (!isOutOfStock(item, config)) return box;
  const reason = (
    <>
      <FontIcon className="icon-warning" /> {texts.outOfStockDescription}
    </>
  );
  return <Tooltip content={reason}>{box}</Tooltip>;
});
