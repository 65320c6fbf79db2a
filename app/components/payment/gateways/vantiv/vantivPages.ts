import type { PageGroup } from '../../../../shell/lazyLoading';

/** What the company's page adds to the address that it leads back to. */
export const RESULT_PARAMS = [
  'HostedPaymentStatus',
  'TransactionID',
  'TransactionSetupID',
  'ServicesID',
  'ExpressResponseCode',
  'ExpressResponseMessage',
  'PaymentAccountID',
  'LastFour',
  'ValidationCode',
  'CardLogo',
  'args',
  'CVVResponseCode',
  'AVSResponseCode',
] as const;

/** Where the company's page leads back to, in its frame. */
export const vantivPages: PageGroup = [
  [{ name: 'vantiv', url: `/vantiv?${RESULT_PARAMS.join('&')}` }],
  () => import('./ReturnPage'),
];
