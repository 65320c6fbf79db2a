/*
 * Keeps the page number and total count of a transaction list, and loads the page that belongs to
 * the number.
 */
import { useState } from 'react';
import { useFetched } from '../../../shared/hooks/useFetched';
import { useServices } from '../../../shell/services';

/** Fetches one page of transactions. The total count is kept while the next page is loading. */
export function useTransactionPage(pageSize: number) {
  const { config, userService } = useServices();
  const [currentPage, setCurrentPage] = useState(1);
  const [totalCount, setTotalCount] = useState<number>();
  const { value: transactions, failure } = useFetched(currentPage, async () => {
    // Pages count from 1, offsets from 0: with 20 per page, page 3 starts at 20 * (3 - 1) = 40.
    const reply = await userService.getTransactions({ limit: pageSize, offset: pageSize * (currentPage - 1) });
    setTotalCount(reply.total_count);
    return reply.transactions;
  });
  // Rounding up gives a partly filled last page its own number: 47 transactions at 20 per page
  // make 3 pages.
  return {
    currentPage,
    setCurrentPage,
    totalCount,
    totalPages: Math.ceil((totalCount ?? 0) / pageSize),
    fields: config.loyaltyTransactionFields,
    transactions,
    failure,
  };
}
