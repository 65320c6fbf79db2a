/*
 * Shows the shopper's loyalty transactions as a table on wide screens and as an accordion on
 * narrow ones. Both lists call `useTransactionPage` with their own page size and hand the
 * resulting history to `TransactionPage`, which chooses between a loading indicator, a message and
 * the list. Which fields appear, and in what order, comes from configuration, and `cellValue`
 * turns them into text. The pager writes the chosen page back through `setCurrentPage`, and the
 * hook then fetches that page.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Accordion } from '../../../shared/kit/Accordion';
import { Alert } from '../../../shared/kit/Alert';
import { LoadingDots } from '../../../shared/kit/Loading';
import { Pager } from '../../../shared/kit/Pager';
import { SectionTitle } from '../../../shared/kit/SectionTitle';
import { Table } from '../../../shared/kit/Table';
import { BREAKPOINTS, useMediaQuery } from '../../../shared/kit/useMediaQuery';
import type { LoyaltyTransaction } from '../../../shared/records/loyalty';
import { useServices } from '../../../shell/services';
import { cellValue, type TransactionField } from './cellValue';
import './LoyaltyTransactions.css';
import { texts } from './texts';
import { useTransactionPage } from './useTransactionPage';

/** Purchases with the loyalty card: date, location and amount. */
export const LoyaltyTransactions = observer(function LoyaltyTransactions() {
  const isWide = useMediaQuery(BREAKPOINTS.medium);
  // The two lists are separate components, so crossing the breakpoint unmounts one and mounts the
  // other, and the page number starts again at 1.
  if (!isWide) return <TransactionAccordions />;
  return (
    <section>
      <SectionTitle text={texts.transactionHistory} />
      <TransactionTable />
    </section>
  );
});

const TransactionTable = observer(function TransactionTable() {
  const history = useTransactionPage(20);
  const { fields, transactions } = history;
  return (
    <TransactionPage history={history}>
      <Table caption={texts.transactionHistory} hideCaption>
        <thead>
          <tr>
            {fields.map(({ label, name }) => (
              <th key={name} scope="col">
                {label}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {!transactions && (
            <tr>
              <td colSpan={fields.length} className="transactions-loading">
                <LoadingDots />
              </td>
            </tr>
          )}
          {transactions?.map((transaction, index) => (
            <tr key={index}>
              {fields.map((field) => (
                <td key={field.name}>{cellValue(transaction, field, 'MMM DD, YYYY - hh:mm A')}</td>
              ))}
            </tr>
          ))}
        </tbody>
      </Table>
    </TransactionPage>
  );
});

const TransactionAccordions = observer(function TransactionAccordions() {
  const history = useTransactionPage(10);
  // `currentPage` is also the accordion's key: the sections are keyed by index, so without the
  // remount a section opened on one page could stay open for another transaction on the next.
  const { currentPage, fields, transactions } = history;
  return (
    <TransactionPage history={history} isCompact>
      {transactions ? (
        <Accordion
          key={currentPage}
          sections={transactions.map((transaction, index) => ({
            key: String(index),
            title: <TransactionTitle transaction={transaction} fields={fields} />,
            content: (
              <dl className="transaction">
                {fields.map((field) => (
                  <div key={field.name}>
                    <dt>{field.label}</dt>
                    <dd>{cellValue(transaction, field, SHORT_DATE)}</dd>
                  </div>
                ))}
              </dl>
            ),
          }))}
        />
      ) : (
        <LoadingDots className="transactions-loading" />
      )}
    </TransactionPage>
  );
});

/**
 * Read only while a component renders, after the module has loaded, so it can stand below
 * `TransactionAccordions`.
 */
const SHORT_DATE = 'MMM D, YYYY';

interface TransactionTitleProps {
  transaction: LoyaltyTransaction;
  fields: readonly TransactionField[];
}

function TransactionTitle({ transaction, fields }: TransactionTitleProps) {
  // If the configuration lacks the field, a substitute without a type is passed, so `cellValue`
  // shows the raw value, or '-' if that is empty, and the title keeps its shape.
  const shown = (name: string) =>
    cellValue(transaction, fields.find((field) => field.name === name) ?? { label: '', name }, SHORT_DATE);
  return (
    <span className="transaction-title">
      <span>
        <strong>{shown('transaction_time')}</strong>
        <br />
        {shown('location')}
      </span>
      <span>{shown('amount')}</span>
    </span>
  );
}

interface TransactionPageProps {
  /**
   * The list passes in its own history, so that rows and pager share one page state; calling the
   * hook again in the wrapper would create a second one.
   */
  history: ReturnType<typeof useTransactionPage>;
  isCompact?: boolean;
  children: ReactNode;
}

/** Wraps the list: adds pagination, and shows a message if there is no list. */
const TransactionPage = observer(function TransactionPage({ history, isCompact, children }: TransactionPageProps) {
  const { currentPage, failure, setCurrentPage, totalCount, totalPages } = history;
  const { lang } = useServices();
  // Only the first load ends here. The count survives page changes, so later the pager stays in
  // place while the list shows its own loading dots. A failed first request also has no count, but
  // must go on to the error message.
  if (totalCount === undefined && !failure) return <LoadingDots className="transactions-loading" />;
  if (totalCount === 0) return <Alert>{texts.noTransactions}</Alert>;
  // A failure replaces the list but not the pager, so the shopper can still open another page.
  return (
    <>
      {failure ? <Alert type="error">{texts.transactionHistoryError}</Alert> : children}
      <Pager
        compact={isCompact}
        page={currentPage}
        totalPages={totalPages}
        pageLabel={(page) => lang.templateAsString(texts.goToPage, { page })}
        onChange={setCurrentPage}
      />
    </>
  );
});
