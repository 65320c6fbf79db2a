/*
 * Renders one order's stage together with the notice and the actions that belong to it.
 * `useOrderStage` supplies the stage and the latest error, first from the initial status and then
 * from the responses. An error replaces the success notice, while the last known stage stays on
 * screen below it. The action panel sits inside the current step of the progress list, or stands
 * alone if the list is turned off or the order is cancelled.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Alert } from '../../../../shared/kit/Alert';
import type { Id } from '../../../../shared/records/common';
import type { Order } from '../../../../shared/records/order';
import { useServices } from '../../../../shell/services';
import { OrderStatusPanel, type OrderStatusPanelProps } from './OrderStatusPanel';
import { getStage, OrderTrackStage, PROGRESS_STAGES } from './orderStages';
import { texts } from './texts';
import { useOrderStage } from './useOrderStage';
import './OrderTrack.css';

interface OrderTrackProps extends Omit<OrderStatusPanelProps, 'stage'> {
  orderId: Id;
  initialOrderStatus: string | undefined;
  /** Called with each fetched order. */
  onOrderFetched?: (order: Order) => void;
}

/** Polls an order and shows its current stage with the available actions. */
export const OrderTrack = observer(function OrderTrack({
  orderId,
  initialOrderStatus,
  onOrderFetched,
  ...panel
}: OrderTrackProps) {
  const { config } = useServices();
  // Fixed, because the parent may update the status with the result of the polling.
  const [firstStatus] = useState(initialOrderStatus);
  const { stage, error } = useOrderStage(orderId, firstStatus, onOrderFetched);
  const { updatingError, updatingSuccess } = texts.orderTracker.app;
  // `getStage` throws for an unknown first status, but it can't do so here: such a status leaves
  // `stage` undefined, and the first operand ends the test. From 'new' to 'loaded' gives true,
  // from 'loaded' to 'inprogress' false, as both are in progress.
  const hasProgressed = stage && stage !== OrderTrackStage.CANCELLED_STAGE && stage !== getStage(firstStatus);
  const hasProgressLine = config.orderHistoryView.includeOrderTrackerProgressLine;
  // Cancelled isn't a progress stage, so it gives -1 just as a missing stage does, and no step is
  // marked.
  const current = stage ? PROGRESS_STAGES.indexOf(stage) : -1;

  return (
    <section className="order-track">
      {error ? (
        <Alert key="error" type="error" live>
          {updatingError}
        </Alert>
      ) : (
        hasProgressed && (
          <Alert key="success" type="success" live>
            {updatingSuccess}
          </Alert>
        )
      )}
      {stage && (current < 0 || !hasProgressLine) && <OrderStatusPanel {...panel} stage={stage} />}
      {stage && current >= 0 && hasProgressLine && (
        <ol>
          {PROGRESS_STAGES.map((step, index) => (
            <li
              key={step}
              aria-current={index === current ? 'step' : undefined}
              data-done={index < current || undefined}
            >
              <span className="order-track-step">{texts.orderTracker.orderProgress.label[step]}</span>
              {index === current && <OrderStatusPanel {...panel} stage={stage} />}
            </li>
          ))}
        </ol>
      )}
    </section>
  );
});
