import type { RESULT_PARAMS } from './vantivPages';

export type TransactionResult = Partial<Record<(typeof RESULT_PARAMS)[number], string>>;

/** Accepted response codes for the CVV and the address (AVS). */
const [CVV_CODES, AVS_CODES] = ['MS', 'GSUWXYZIEMDP'].map((codes) => [...codes]);

/** The shopper has cancelled on the provider's page. */
export class TransactionCancelled extends Error {}

/** The card exists, but its CVV or address is wrong. */
export class CardRejected extends Error {
  constructor(
    readonly transaction: string | undefined,
    readonly textKey: 'cvvError' | 'avsError',
  ) {
    super(textKey);
  }
}

export function getTransactionUrl(host: string, id = '') {
  if (!/^[\da-f-]+$/i.test(id)) throw new Error(`Illegal transaction_setup_id passed: ${id}`);
  return `${host}/?TransactionSetupID=${id}`;
}

/** Resolves when the provider's page reports an accepted card. */
export const waitForTransactionResult = (signal: AbortSignal) =>
  new Promise<TransactionResult>((resolve, reject) => {
    const listen = ({ data, origin }: MessageEvent<TransactionResult | null>) => {
      if (origin !== window.location.origin || !data) return;
      const { AVSResponseCode = '', CVVResponseCode = '', HostedPaymentStatus, TransactionID } = data;
      if (HostedPaymentStatus === 'Cancelled') reject(new TransactionCancelled());
      if (HostedPaymentStatus === 'Error') reject(new Error(data.ExpressResponseMessage));
      if (HostedPaymentStatus !== 'Complete') return;
      if (!CVV_CODES?.includes(CVVResponseCode)) reject(new CardRejected(TransactionID, 'cvvError'));
      if (!AVS_CODES?.includes(AVSResponseCode)) reject(new CardRejected(TransactionID, 'avsError'));
      resolve(data);
    };
    window.addEventListener('message', listen, { signal });
  });
