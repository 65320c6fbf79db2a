/*
 * Lists what differs between the order as placed and as last shown, item by item with the total at
 * the end, and links to the order's details. Without recorded changes for this order it renders
 * nothing.
 */
import { observer } from 'mobx-react-lite';
import { Alert } from '../../../shared/kit/Alert';
import { formatCurrency } from '../../../shared/kit/currency';
import { plainText } from '../../../shared/markup/plainText';
import type { Id } from '../../../shared/records/common';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { OrderSubmission } from '../placing/orderSubmission';
import { texts } from './texts';

/** Shown if the placed order differs from what the shopper saw when placing it. */
export const UnseenChangesNotice = observer(function UnseenChangesNotice({ orderId }: { orderId: Id }) {
  const { get, lang } = useServices();
  const changes = get(OrderSubmission).getUnseenChanges(orderId);
  if (!changes) return null;
  const { items, total } = changes;
  // Quantities and amounts become text, so that items and total fit the same sentence template. An
  // item ordered once but shown twice gives ordered "1" and shown "2".
  const rows = [
    ...items.map(({ name, ordered, shown }) => ({ name: plainText(name), ordered: `${ordered}`, shown: `${shown}` })),
    { name: texts.total, ordered: formatCurrency(total.ordered), shown: formatCurrency(total.shown) },
  ];
  return (
    <Alert type="warning" live>
      <p>{texts.orderDiffers}</p>
      <ul>
        {rows.map((row) => (
          <li key={row.name}>{lang.templateAsString(texts.orderDifference, row)}</li>
        ))}
      </ul>
      <StateLink to="main.account.orderHistory.order" params={{ id: orderId }}>
        {texts.viewDetails}
      </StateLink>
    </Alert>
  );
});
