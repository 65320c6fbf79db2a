/*
 * Shows the merged records as a list of buttons for narrow layouts. The page passes them filtered
 * and sorted, `formatRecord` supplies the texts, and a click hands the record itself to
 * `viewOrder`, for receipts as well as orders.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { FontIcon } from '../../../../shared/kit/Icon';
import { useServices } from '../../../../shell/services';
import { viewOrder } from '../viewOrder';
import { formatRecord, type HistoryRecord, hasStatusColumn } from './historyRecords';

/** Order history on phones. */
export const HistoryList = observer(function HistoryList({ records }: { records: readonly HistoryRecord[] }) {
  const services = useServices();
  const { click } = useAnalyticsProps();
  return (
    <ul className="order-history-list">
      {records.map((record) => {
        // The raw record stays in use beside these texts: `data-status` needs the untranslated
        // status, and the key combines type and id, because orders and receipts come from separate
        // lists whose ids could coincide.
        const { date, kind, total, status } = formatRecord(record);
        return (
          <li key={`${record.type} ${record.id}`}>
            <button
              type="button"
              {...click('account orderHistory order details button', 'click')}
              onClick={() => void viewOrder(services, record)}
            >
              <b>{total}</b>
              <span>
                {date} {kind}
              </span>
              {hasStatusColumn(services.config) && <span data-status={record.status}>{status}</span>}
              <span>{record.location}</span>
              <FontIcon className="icon-chevron-right" />
            </button>
          </li>
        );
      })}
    </ul>
  );
});
