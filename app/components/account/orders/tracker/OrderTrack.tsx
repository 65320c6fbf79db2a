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
  /** Whole milliseconds between questions to the server. */
  pollingFrequencyMs?: number;
  /** Given the order each time that the server was asked. */
  onOrderFetched?: (order: Order) => void;
}

/** Where an order stands, kept up to date, with what the shopper can do about it now. */
export const OrderTrack = observer(function OrderTrack({
  orderId,
  initialOrderStatus,
  pollingFrequencyMs,
  onOrderFetched,
  ...panel
}: OrderTrackProps) {
  const { config } = useServices();
  // The page around it may follow what is found here.
  const [firstStatus] = useState(initialOrderStatus);
  const { stage, error } = useOrderStage(orderId, firstStatus, pollingFrequencyMs, onOrderFetched);
  const { updatingError, updatingSuccess } = texts.orderTracker.app;
  const hasProgressed = stage && stage !== OrderTrackStage.CANCELLED_STAGE && stage !== getStage(firstStatus);
  const hasProgressLine = config.orderHistoryView.includeOrderTrackerProgressLine;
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
          {PROGRESS_STAGES.map((step, at) => (
            <li key={step} aria-current={at === current ? 'step' : undefined} data-done={at < current || undefined}>
              <span className="order-track-step">{texts.orderTracker.orderProgress.label[step]}</span>
              {at === current && <OrderStatusPanel {...panel} stage={stage} />}
            </li>
          ))}
        </ol>
      )}
    </section>
  );
});
