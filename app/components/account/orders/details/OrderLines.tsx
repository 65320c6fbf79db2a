/*
 * Builds the table of ordered items: a header with the checkbox for all lines, an optional block
 * of added products, then one `tbody` per department. The lines share the `selection` that the
 * page owns, so the checkbox in the header and those in the lines work on the same state.
 */
import { observer } from 'mobx-react-lite';
import { useStackedRows } from '../../../../shared/hooks/shopState';
import { useIncrementalGroups } from '../../../../shared/hooks/useIncrementalGroups';
import { Checkbox } from '../../../../shared/kit/Checkbox';
import type { Order, OrderItem } from '../../../../shared/records/order';
import { useServices } from '../../../../shell/services';
import { texts } from '../texts';
import type { LineGroup } from './lineGroups';
import { OrderLine } from './OrderLine';
import { getLineKey, type LineSelection } from './orderItems';
import type { OrderRules } from './orderRules';
import { RequestAddOn } from './RequestAddOn';
import './OrderLines.css';

interface OrderLinesProps {
  order: Order;
  /**
   * The name of a group is its React key, so it must be unique among the groups.
   */
  groups: readonly LineGroup[];
  selection: LineSelection;
  rules: OrderRules;
}

/** The lines of an order by department. Products that were added to the placed order come first. */
export const OrderLines = observer(function OrderLines({ order, groups, selection, rules }: OrderLinesProps) {
  const { mobileService } = useServices();
  const { isAddOnVisible, canRequestAddOn, hasProductDetails } = rules;
  // An order without this list is treated like one with no added products.
  const { additional_order_items: addOnItems = [] } = order;
  const renderedGroups = useIncrementalGroups(groups);
  const isStacked = useStackedRows();
  // Spans the six columns of the header. A new column needs a change here, in `request` and in the
  // rows of `OrderLine`.
  const head = (name: string) => (
    <tr>
      <th scope="rowgroup" colSpan={6}>
        {name}
      </th>
    </tr>
  );
  const line = (item: OrderItem) => (
    <OrderLine key={getLineKey(item)} item={item} selection={selection} hasDetails={hasProductDetails} />
  );
  // The same row goes above the added products on wide screens and below them on phones.
  const request = (
    <tr>
      <td colSpan={6}>
        <RequestAddOn order={order} canRequest={canRequestAddOn} />
      </td>
    </tr>
  );
  // The block of added products needs something to show. With no products but the right to request
  // some, it holds the request row without a heading. With products but without that right,
  // `RequestAddOn` still renders and is told so by `canRequest`.
  return (
    <table className="order-lines" data-stacked={isStacked || undefined}>
      <thead>
        <tr>
          <th scope="col">
            <Checkbox
              labelText={texts.selectAll}
              hideLabel={!isStacked}
              checked={selection.isSelectAllChecked}
              onChange={({ target }) => selection.selectAll(target.checked)}
            />
          </th>
          <th scope="col">{texts.productName}</th>
          <th scope="col">{texts.notes}</th>
          <th scope="col">{texts.allowSubs}</th>
          <th scope="col">{texts.quantity}</th>
          <th scope="col">{texts.pricePaid}</th>
        </tr>
      </thead>
      {isAddOnVisible && (addOnItems.length > 0 || canRequestAddOn) && (
        <tbody>
          {addOnItems.length > 0 && head(texts.orderAddOn.tableHeader)}
          {!mobileService.isMobile && request}
          {addOnItems.map(line)}
          {mobileService.isMobile && request}
        </tbody>
      )}
      {renderedGroups.map(({ name, items }) => (
        <tbody key={name}>
          {head(name)}
          {items.map(line)}
        </tbody>
      ))}
    </table>
  );
});
