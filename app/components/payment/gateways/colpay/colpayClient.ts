/** Callback data of the provider's script. `response` is `COLPAY_SUCCESS_CODE` if the card was accepted. */
export interface ColpayResponse {
  response?: string;
  message?: string;
  paypageRegistrationId?: string;
  expMonth?: string;
  expYear?: string;
  lastFour?: string;
  firstSix?: string;
  bin?: string;
  type?: string;
  invokeMerchantCallback?: unknown;
  reportGroup?: string;
  responseTime?: string;
  targetServer?: string;
  vantivTxnId?: string;
}

export interface ColpayRequest {
  id: string;
  orderId: string;
}

/** The used part of the provider's API. */
interface ColpayClient {
  getPaypageRegistrationId(request: ColpayRequest & { pciNonSensitive: false }): void;
}

export type ColpayClientClass = new (
  options: Record<string, unknown> & { div: string; callback: (response: ColpayResponse) => void },
) => ColpayClient;

export const COLPAY_SUCCESS_CODE = '870';

type ErrorClass = 'VALIDATION' | 'SYSTEM' | 'SOFT_DECLINE' | 'HARD_DECLINE';

const RESPONSES: Record<ErrorClass, number[]> = {
  VALIDATION: [871, 872, 873, 874, 876, 881, 882, 883],
  SYSTEM: [875, 884, 885, 889],
  SOFT_DECLINE: [826, 827, 828],
  HARD_DECLINE: [877, 878, 879],
};

/** Category of an error code. */
export const getErrorClass = (response?: string) =>
  (Object.keys(RESPONSES) as ErrorClass[]).find((kind) => RESPONSES[kind].includes(Number(response)));

const BRANDS: Record<string, string> = { AX: 'AmericanExpress', DI: 'Discover', MC: 'MasterCard', VI: 'Visa' };

export const getBrand = (provider = '') => BRANDS[provider] ?? provider;

const [LETTER, OTHER_LETTER] = ['[ABCEGHJKLMNPRSTVXY]', '[ABCEGHJKLMNPRSTVWXYZ]'];

export const COLPAY_PATTERNS = {
  /** Only the first character is checked. */
  cardHolder: /^[A-Za-z\-.' ]/,
  zipCode: new RegExp(`^(\\d{5}(-?\\d{4})?|${LETTER}\\d${OTHER_LETTER} ?\\d${OTHER_LETTER}\\d)$`),
};

const ALPHABET = '123456789abcdefghijkmnopqrstuvwxyzABCDEFGHJKLMNPQRSTUVWXYZ';

/** Encodes a UUID in base 58, because the provider limits the length of ids. */
export function shortenUuid(uuid: string) {
  let rest = BigInt(`0x${uuid.replaceAll('-', '')}`);
  let id = '';
  for (const base = BigInt(ALPHABET.length); rest > 0n; rest /= base) id = ALPHABET[Number(rest % base)] + id;
  return id;
}
