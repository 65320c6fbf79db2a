/*
 * Messages and the pager's label for the transaction list; `lang.templateAsString` fills in
 * `{{page}}`.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    goToPage: 'Go to page {{page}}',
    noTransactions: 'There are currently no transactions to show.',
    transactionHistoryError: 'Unable to get transaction data',
  },
  parentTexts,
);
