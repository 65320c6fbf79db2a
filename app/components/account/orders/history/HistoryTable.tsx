/*
 * Shows the merged records as a table for wide layouts, in the order in which the page passes
 * them. An order opens through `viewOrder`, which may lead to other pages, while a receipt is a
 * plain link to its own state. Both controls share their look, label and analytics category.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { Button, ButtonLink } from '../../../../shared/kit/Button';
import { HelpTip } from '../../../../shared/kit/HelpTip';
import { Table } from '../../../../shared/kit/Table';
import { VisuallyHidden } from '../../../../shared/kit/VisuallyHidden';
import { Markup } from '../../../../shared/markup/Markup';
import { useServices } from '../../../../shell/services';
import { texts } from '../texts';
import { viewOrder } from '../viewOrder';
import { formatRecord, type HistoryRecord, hasStatusColumn } from './historyRecords';

/**
 * Must match the name of the receipt state that the order pages register below the history state.
 */
const PURCHASE = 'main.account.orderHistory.purchase';

/** Order history on desktops. */
export const HistoryTable = observer(function HistoryTable({ records }: { records: readonly HistoryRecord[] }) {
  const services = useServices();
  const { click } = useAnalyticsProps();
  // Decided once for header and rows, so that both have the same number of cells.
  const hasStatus = hasStatusColumn(services.config);
  return (
    <Table className="order-history-table" caption={texts.orderHistory} hideCaption>
      <thead>
        <tr>
          <th scope="col">{texts.dateScheduled}</th>
          <th scope="col">{texts.location}</th>
          <th scope="col">{texts.total}</th>
          {hasStatus && (
            <th scope="col">
              {texts.status}
              <HelpTip label={texts.aria.statusHelp}>
                <Markup html={texts.orderStatusHelp} />
              </HelpTip>
            </th>
          )}
          <th scope="col">
            <VisuallyHidden>{texts.view}</VisuallyHidden>
          </th>
        </tr>
      </thead>
      <tbody>
        {records.map((record) => {
          const { date, kind, total, status } = formatRecord(record);
          // Also selects the control below. The receipt link sets range and type to null, because
          // UI-Router would otherwise pass them on from the history state to its child.
          const isOrder = record.type === 'order';
          // The visible text is the same in every row, so the accessible name adds date, kind and
          // total to tell the rows apart.
          const label = `${texts.view} ${date} ${kind} ${total}`;
          const category = `account orderHistory ${isOrder ? 'order' : 'purchase'} details button`;
          // `as const` keeps the literal types of `variant` and `size`; as plain strings they
          // would not fit props that accept only certain values.
          const buttonProps = { variant: 'outline', size: 'small', 'aria-label': label } as const;
          return (
            <tr key={`${record.type} ${record.id}`}>
              <td>
                {date} <span>{kind}</span>
              </td>
              <td>{record.location}</td>
              <td>{total}</td>
              {hasStatus && <td data-status={record.status}>{status}</td>}
              <td>
                {isOrder ? (
                  <Button
                    {...buttonProps}
                    {...click(category, 'click')}
                    onClick={() => void viewOrder(services, record)}
                  >
                    {texts.view}
                  </Button>
                ) : (
                  <ButtonLink
                    {...buttonProps}
                    to={PURCHASE}
                    params={{ id: record.id, selectedRange: null, selectedType: null }}
                    {...click(category, 'click')}
                  >
                    {texts.view}
                  </ButtonLink>
                )}
              </td>
            </tr>
          );
        })}
      </tbody>
    </Table>
  );
});
