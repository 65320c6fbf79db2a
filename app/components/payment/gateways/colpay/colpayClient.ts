/** What the company's script says of a card. `response` tells whether it has taken it. */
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

/** The company's fields for a card, as far as they are used here. */
interface ColpayClient {
  getPaypageRegistrationId(request: ColpayRequest & { pciNonSensitive: false }): void;
}

export type ColpayClientClass = new (
  options: Record<string, unknown> & { div: string; callback: (answer: ColpayResponse) => void },
) => ColpayClient;

export const COLPAY_SUCCESS_CODE = '870';

type ErrorClass = 'VALIDATION' | 'SYSTEM' | 'SOFT_DECLINE' | 'HARD_DECLINE';

const RESPONSES: Record<ErrorClass, number[]> = {
  VALIDATION: [871, 872, 873, 874, 876, 881, 882, 883],
  SYSTEM: [875, 884, 885, 889],
  SOFT_DECLINE: [826, 827, 828],
  HARD_DECLINE: [877, 878, 879],
};

/** What kind of refusal it is. */
export const getErrorClass = (response?: string) =>
  (Object.keys(RESPONSES) as ErrorClass[]).find((kind) => RESPONSES[kind].includes(Number(response)));

const BRANDS: Record<string, string> = { AX: 'AmericanExpress', DI: 'Discover', MC: 'MasterCard', VI: 'Visa' };

export const getBrand = (provider = '') => BRANDS[provider] ?? provider;

const [LETTER, OTHER_LETTER] = ['[ABCEGHJKLMNPRSTVXY]', '[ABCEGHJKLMNPRSTVWXYZ]'];

export const COLPAY_PATTERNS = {
  /** Only how the name begins is looked at. */
  cardHolder: /^[A-Za-z\-.' ]/,
  zipCode: new RegExp(`^(\\d{5}(-?\\d{4})?|${LETTER}\\d${OTHER_LETTER} ?\\d${OTHER_LETTER}\\d)$`),
};

const ALPHABET = '123456789abcdefghijkmnopqrstuvwxyzABCDEFGHJKLMNPQRSTUVWXYZ';

/** A UUID in the shorter way of writing that the company takes. */
export function shortenUuid(uuid: string) {
  let rest = BigInt(`0x${uuid.replaceAll('-', '')}`);
  let id = '';
  for (const base = BigInt(ALPHABET.length); rest > 0n; rest /= base) id = ALPHABET[Number(rest % base)] + id;
  return id;
}
