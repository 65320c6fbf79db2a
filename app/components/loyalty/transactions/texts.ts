import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    goToPage: 'Go to page {{page}}',
    noTransactions: 'There are currently no transactions to show.',
    transactionHistoryError: 'Unable to get transaction data',
  },
  above,
);
