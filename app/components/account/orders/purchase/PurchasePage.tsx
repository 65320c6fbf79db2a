/*
 * Renders one purchase as a receipt whose lines can be selected and put into the cart again. The
 * page owns a single `LineSelection` and passes it down to the table and its rows, which change it
 * through their checkboxes. All three components are observers, so a change in a row also updates
 * the select-all box and the buttons below the table. Adding to the cart empties the selection
 * once the cart service has succeeded.
 */
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { apiDate } from '../../../../shared/filters/dates';
import { useStackedRows } from '../../../../shared/hooks/shopState';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../../shared/kit/Button';
import { Checkbox } from '../../../../shared/kit/Checkbox';
import { formatCurrency } from '../../../../shared/kit/currency';
import type { OrderItem, Purchase } from '../../../../shared/records/order';
import { useServices } from '../../../../shell/services';
import { groupByCategory } from '../../../cart/core/cartItems';
import { AddToList } from '../../../lists/saved/AddToList';
import { getProductLabel } from '../../../product/record/products';
import { useAccountHeading } from '../../frame/accountPage';
import { LineProduct } from '../details/LineProduct';
import { DetailItem } from '../details/OrderDetails';
import { formatQuantity, LineSelection } from '../details/orderItems';
import { createOrderLines, getTotalsLines } from '../details/orderTotals';
import { texts } from '../texts';
import '../details/OrderLines.css';
import '../details/OrderPage.css';

/** A receipt. Its products can be added to the cart again. */
export const PurchasePage = observer(function PurchasePage({ purchase }: { purchase: Purchase }) {
  // The whole `services` object is kept as well, because `createOrderLines` takes it along with
  // the purchase.
  const services = useServices();
  const { cartService, config, lang, rootScope } = services;
  const { click } = useAnalyticsProps();
  const { id, items, store, timestamp } = purchase;
  const totals = createOrderLines(services, purchase);
  // The initializer runs once per mount, so the choices survive rendering again. Unavailable items
  // are left out here, in line with their disabled checkboxes.
  const [selection] = useState(() => new LineSelection(items.filter(isAvailable)));
  // Points to the section, which stays mounted when the buttons go. The first input in it belongs
  // to the table header, so focus lands at the top of the list after adding.
  const lines = useRef<HTMLElement>(null);
  // Fixed at mount: if `modifyingOrder` changes later, the button label follows it but the click
  // tracking does not.
  const [isTracked] = useState(!rootScope.modifyingOrder);
  function addToCart() {
    // The empty rejection handler ends the promise chain without an unhandled rejection. The
    // selection is left as it was, so the buttons stay and the shopper can try again.
    cartService.loadListToCart(selection.items).then(
      () => {
        // With no items selected, the whole button block disappears, so the focus has to be moved
        // afterwards.
        selection.selectAll(false);
        // The clicked button is unmounted.
        lines.current?.querySelector('input')?.focus();
      },
      () => {},
    );
  }

  // Fills the `${id}` placeholder of the text: id 12 gives "Purchase # 12".
  useAccountHeading(lang.templateAsString(texts.purchaseNumber, { id }));

  // A purchase without items shows the heading but neither table nor buttons. If `isTracked` is
  // false, spreading it into the button adds no props. The labels of the totals serve as React
  // keys, so they must differ from each other.
  return (
    <div className="order-page">
      <section ref={lines}>
        <h2>{texts.itemsOrdered}</h2>
        {items.length > 0 && <PurchaseLines items={items} selection={selection} />}
        {selection.items.length > 0 && (
          <div className="order-buttons">
            {!config.disableSaveForLaterLists && <AddToList products={selection.items} />}
            <Button {...(isTracked && click('account purchase add to cart button', 'click'))} onClick={addToCart}>
              {rootScope.modifyingOrder ? texts.addToOrderButtonLabel : texts.addToCartButtonLabel}
            </Button>
          </div>
        )}
      </section>
      <section>
        <h2>{texts.purchaseDetails}</h2>
        <dl className="order-facts">
          <DetailItem label={`${texts.store}:`}>{store.name}</DetailItem>
          <DetailItem label={`${texts.dateAndTime}:`}>{apiDate(timestamp, 'MMM Do, YYYY [at] h:mma')}</DetailItem>
          <DetailItem label={`${texts.items}:`}>{String(items.length)}</DetailItem>
          {getTotalsLines(totals).map(({ label, value }) => (
            <DetailItem key={label} label={`${label}:`}>
              {formatCurrency(value)}
            </DetailItem>
          ))}
        </dl>
      </section>
    </div>
  );
});

/**
 * Just an explicit `false` makes a line unavailable. A missing status, or a line without
 * `store_product`, gives `undefined` and counts as available.
 */
const isAvailable = ({ store_product }: OrderItem) => store_product?.status !== false;

const PurchaseLines = observer(function PurchaseLines({
  items,
  selection,
}: {
  items: readonly OrderItem[];
  selection: LineSelection;
}) {
  const { analytics } = useServices();
  // When false, this becomes `undefined` in `data-stacked`, because React would write a `false`
  // data attribute as the string "false" and an attribute selector would still match.
  const isStacked = useStackedRows();
  return (
    <table className="order-lines" data-short data-stacked={isStacked || undefined}>
      <thead>
        <tr>
          <th scope="col">
            <Checkbox
              labelText={texts.selectAll}
              hideLabel={!isStacked}
              checked={selection.isSelectAllChecked}
              onChange={({ target }) => {
                analytics.logEvent('account purchase select all checkbox', 'click');
                // Takes the new state of the box instead of flipping the selection, so a partly
                // selected list ends up as the box shows.
                selection.selectAll(target.checked);
              }}
            />
          </th>
          <th scope="col">{texts.name}</th>
          <th scope="col">{texts.quantity}</th>
          <th scope="col">{texts.pricePaid}</th>
        </tr>
      </thead>
      {Object.entries(groupByCategory(items)).map(([name, lines]) => (
        <tbody key={name}>
          <tr>
            <th scope="rowgroup" colSpan={4}>
              {name}
            </th>
          </tr>
          {lines.map((item, index) => (
            <PurchaseLine key={index} item={item} selection={selection} />
          ))}
        </tbody>
      ))}
    </table>
  );
});

/**
 * The row keeps no state of its own: `has` reads the shared selection and `toggle` changes it. An
 * unavailable line stays visible on the receipt, but its checkbox is disabled. A missing
 * `sub_total` is shown as an amount of zero.
 */
const PurchaseLine = observer(function PurchaseLine({
  item,
  selection,
}: {
  item: OrderItem;
  selection: LineSelection;
}) {
  const { analytics } = useServices();
  return (
    <tr className="order-line" data-unavailable={!isAvailable(item) || undefined}>
      <td>
        <Checkbox
          labelText={getProductLabel(item.store_product)}
          hideLabel
          checked={selection.has(item)}
          disabled={!isAvailable(item)}
          onChange={() => {
            analytics.logEvent('account purchase product checkbox', 'click');
            selection.toggle(item);
          }}
        />
      </td>
      <td>
        <LineProduct item={item} hasDetails />
      </td>
      <td className="line-quantity">
        <span>{texts.qty}</span> {formatQuantity(item)}
      </td>
      <td className="line-paid">
        <span>{texts.paid}</span> {formatCurrency(item.sub_total ?? 0)}
      </td>
    </tr>
  );
});
