import type { PageGroup } from '../../../../shell/lazyLoading';

/** Parameters that the provider adds to the return URL. */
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

/** Return page, opened within the iframe. */
export const vantivPages: PageGroup = [
  [{ name: 'vantiv', url: `/vantiv?${RESULT_PARAMS.join('&')}` }],
  () => import('./ReturnPage'),
];
