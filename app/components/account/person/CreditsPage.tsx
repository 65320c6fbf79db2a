/*
 * Lists the shopper's credits with balance, award date and note, or explains why there is no list.
 * The credits come in as a prop, which `personPages` resolves for the route.
 */
import { observer } from 'mobx-react-lite';
import { apiDate } from '../../../shared/filters/dates';
import { Alert } from '../../../shared/kit/Alert';
import { formatCurrency } from '../../../shared/kit/currency';
import { Table } from '../../../shared/kit/Table';
import type { Credit } from '../../../shared/records/credit';
import { texts } from './texts';

/** The shopper's credits. `undefined` if the retailer doesn't store them in the shop. */
export const CreditsPage = observer(function CreditsPage({ credits }: { credits: readonly Credit[] | undefined }) {
  // Covers two cases: an empty array says that the account has no credits, while `undefined` says
  // that credits aren't listed here and are applied at checkout.
  if (!credits?.length)
    return <Alert>{credits ? texts.noAvailableCreditsInYourAccount : texts.noAvailableCredits}</Alert>;
  // The rows have the index as key, which is enough as long as they hold no state of their own.
  return (
    <Table caption={texts.availableCredits} hideCaption>
      <thead>
        <tr>
          <th scope="col">{texts.balance}</th>
          <th scope="col">{texts.dateAwarded}</th>
          <th scope="col">{texts.notes}</th>
        </tr>
      </thead>
      <tbody>
        {credits.map(({ remaining, timestamp, customer_note }, index) => (
          <tr key={index}>
            <td>{formatCurrency(remaining)}</td>
            <td>{apiDate(timestamp, 'MM/DD/YYYY')}</td>
            <td>{customer_note}</td>
          </tr>
        ))}
      </tbody>
    </Table>
  );
});
