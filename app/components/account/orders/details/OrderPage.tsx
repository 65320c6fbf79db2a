/*
 * Puts the order page together and keeps it in step with the order as the server reports it. The
 * order, its groups and the selection live in one state, and the order view built from it feeds
 * the header, details and payment sections. When a fetched order differs, new groups are computed
 * first and then all three are replaced at once.
 */
import { dequal } from 'dequal';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { Order } from '../../../../shared/records/order';
import { useServices } from '../../../../shell/services';
import { AddToList } from '../../../lists/saved/AddToList';
import { useAccountHeading } from '../../frame/accountPage';
import { Notice } from '../../Notice';
import { texts } from '../texts';
import { EditButton, ProgressButton } from './buttons';
import { groupLines, type LineGroup } from './lineGroups';
import { OrderDetails } from './OrderDetails';
import { OrderHeader } from './OrderHeader';
import { OrderLines } from './OrderLines';
import { OrderPayment } from './OrderPayment';
import { createSelection } from './orderItems';
import { useOrderView } from './orderView';
import { ReorderButton, ReorderNotice } from './Reorder';
import { type ButtonPosition, useReorder } from './useReorder';
import './OrderPage.css';

interface OrderPageProps {
  order: Order;
  groups: readonly LineGroup[];
  /** Result of the previous order edit. */
  message?: string | null;
  /**
   * Shows even for a cancelled order, unlike `message`.
   */
  error?: string | null;
}

/** Page of a placed order: status, items, payment and totals. */
export const OrderPage = observer(function OrderPage({ message, error, ...placed }: OrderPageProps) {
  const services = useServices();
  const { config } = services;
  // The props only give the initial values, as the initializer runs once per mount. Later changes
  // come through the callback below.
  const [{ order, groups, selection }, setPage] = useState(() => ({
    ...placed,
    selection: createSelection(placed.order, config),
  }));
  const view = useOrderView(order, async (current) => {
    // An order with equal content changes nothing, so repeated fetches cause neither new groups
    // nor a new selection.
    if (dequal(current, order)) return;
    const lines = await groupLines(services, current);
    // The functional update reads the selection as it is after the wait, so ticks made while the
    // groups were loading are passed on too.
    setPage((previous) => ({
      order: current,
      groups: lines,
      selection: createSelection(current, config, previous.selection),
    }));
  });
  const { rules } = view;
  const { hasTracker, isInStore } = rules;
  // `added` names the button that was used, so the notice appears at the same end of the page.
  const { added, loadList } = useReorder(selection);
  // The title shows once: in the header of the order if `hasTitle` is set, otherwise as the
  // heading of the account page.
  useAccountHeading(rules.hasTitle ? undefined : `${texts.order} ${order.id}`);
  // Gives `false` if the rule forbids reordering, which React renders as nothing.
  const reorderButton = (place: ButtonPosition) =>
    rules.showReorderButton && (
      <ReorderButton selection={selection} isInStore={isInStore} onClick={() => loadList(place)} />
    );

  return (
    <div className="order-page">
      {added === 'top' && <ReorderNotice isInStore={isInStore} />}
      <OrderHeader {...view}>{!hasTracker && reorderButton('top')}</OrderHeader>
      <section>
        {error && <Notice type="error">{error}</Notice>}
        {message && order.status !== 'cancelled' && <Notice type="success">{message}</Notice>}
        <div className="order-section-head">
          <h2>{texts.itemsOrdered}</h2>
          {hasTracker && (
            <>
              {reorderButton('top')}
              {rules.showInlineProgressButton && <ProgressButton {...view} />}
              <EditButton {...view} />
            </>
          )}
        </div>
        {order.order_items.length > 0 && (
          <OrderLines order={order} groups={groups} selection={selection} rules={rules} />
        )}
        {added === 'bottom' && <ReorderNotice isInStore={isInStore} />}
        <div className="order-buttons">
          {hasTracker && <EditButton {...view} />}
          {reorderButton('bottom')}
          {!config.disableSaveForLaterLists && <AddToList products={selection.items} />}
        </div>
      </section>
      {order.fulfillment_type && <OrderDetails {...view} />}
      <OrderPayment {...view} />
    </div>
  );
});
