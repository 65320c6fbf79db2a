import { texts as above } from '../../../shell/texts';
import { wording } from '../../../shell/wording';

export const texts = wording(
  {
    goToPage: 'Go to page {{page}}',
    noTransactions: 'There are currently no transactions to show.',
    transactionHistory: 'Transaction History',
    transactionHistoryError: 'Unable to get transaction data',
  },
  above,
);
