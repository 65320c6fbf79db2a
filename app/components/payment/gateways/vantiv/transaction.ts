import type { RESULT_PARAMS } from './vantivPages';

export type TransactionResult = Partial<Record<(typeof RESULT_PARAMS)[number], string>>;

/** What the company has found out about the security code and the address of a card, as far as it will do. */
const [CVV_CODES, AVS_CODES] = ['MS', 'GSUWXYZIEMDP'].map((codes) => [...codes]);

/** The shopper has turned back. */
export class TransactionCancelled extends Error {}

/** The card exists, but its security code or its address is wrong. */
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

/** Waits for the company's page to be done with a card. */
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
