import { observer } from 'mobx-react-lite';
import { useRowsDrawn } from '../../../../shared/hooks/useRowsDrawn';
import { Checkbox } from '../../../../shared/kit/Checkbox';
import type { Order, OrderItem } from '../../../../shared/records/order';
import { useServices } from '../../../../shell/services';
import { texts } from '../texts';
import { OrderLine } from './OrderLine';
import { type ChosenLines, keyOf } from './orderLines';
import type { OrderRules } from './orderRules';
import { RequestAddOn } from './RequestAddOn';
import './OrderLines.css';

export interface LineGroup {
  name: string;
  items: readonly OrderItem[];
}

interface OrderLinesProps {
  order: Order;
  groups: readonly LineGroup[];
  chosen: ChosenLines;
  rules: OrderRules;
}

/** The lines of an order by department; what was asked for afterwards comes first. */
export const OrderLines = observer(function OrderLines({ order, groups, chosen, rules }: OrderLinesProps) {
  const { mobileService } = useServices();
  const { isAddOnVisible, canRequestAddOn, hasProductDetails } = rules;
  const { additional_order_items: added = [] } = order;
  const addOns: LineGroup = { name: texts.orderAddOn.tableHeader, items: added };
  const all = isAddOnVisible && (added.length || canRequestAddOn) ? [addOns, ...groups] : groups;
  let left = useRowsDrawn(all.reduce((sum, { items }) => sum + items.length, 0));
  const request = (
    <tr>
      <td colSpan={6}>
        <RequestAddOn order={order} isPossible={canRequestAddOn} />
      </td>
    </tr>
  );
  return (
    <table className="order-lines">
      <thead>
        <tr>
          <th scope="col">
            <Checkbox
              labelText={texts.selectAll}
              hideLabel={!mobileService.isMobile}
              checked={chosen.hasAll}
              onChange={({ target }) => chosen.selectAll(target.checked)}
            />
          </th>
          <th scope="col">{texts.productName}</th>
          <th scope="col">{texts.notes}</th>
          <th scope="col">{texts.allowSubs}</th>
          <th scope="col">{texts.quantity}</th>
          <th scope="col">{texts.pricePaid}</th>
        </tr>
      </thead>
      {all.map((group) => {
        const { name, items } = group;
        const drawn = items.slice(0, Math.max(left, 0));
        left -= items.length;
        if (!drawn.length && group !== addOns) return null;
        return (
          <tbody key={name}>
            {drawn.length > 0 && (
              <tr>
                <th scope="rowgroup" colSpan={6}>
                  {name}
                </th>
              </tr>
            )}
            {group === addOns && !mobileService.isMobile && request}
            {drawn.map((item) => (
              <OrderLine key={keyOf(item)} item={item} chosen={chosen} hasDetails={hasProductDetails} />
            ))}
            {group === addOns && mobileService.isMobile && request}
          </tbody>
        );
      })}
    </table>
  );
});
