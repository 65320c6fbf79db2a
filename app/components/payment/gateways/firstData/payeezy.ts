declare global {
  interface Window {
    /** Called by the JSONP responses. */
    Payeezy?: PayeezyClient;
  }
}

interface PayeezyError {
  messages?: { description?: string }[];
}

interface TokenResults {
  token?: { value: string; cardholder_name: string; exp_date: string; type: string };
  Error?: PayeezyError;
  /** Missing settings, detected before the request. */
  error?: PayeezyError;
}

type TokenCallback = (status: number, results: TokenResults) => void;

const BRANDS: [brand: string, pattern: RegExp][] = [
  ['visa', /^4/],
  ['mastercard', /^(5[1-5]|2[2-7])/],
  ['American Express', /^3[47]/],
  ['diners', /^(30[0-5]|3[68]\d)/],
  ['discover', /^(6011|65\d\d)/],
  ['jcb', /^(2131|1800|35\d{3})/],
];

/** Attribute that marks the card fields in the page. */
const FIELD = 'payeezy-data';

const ONCE = { once: true };

/** Client for Payeezy: sends the card data from the page directly to First Data and returns a token. */
export class PayeezyClient {
  private readonly settings = { apikey: '', js_security_key: '', ta_token: '', auth: '' };
  private pendingCallback: TokenCallback | undefined;
  /** Of the card in the pending request. */
  private lastFourDigits = '';

  constructor(private readonly host: string) {}

  setApiKey(key: string) {
    this.settings.apikey = key;
  }

  setJs_Security_Key(key: string) {
    this.settings.js_security_key = key;
  }

  setTa_token(token: string) {
    this.settings.ta_token = token;
  }

  setAuth(auth: string) {
    this.settings.auth = auth;
  }

  /** Returns the brand of a possibly incomplete card number. */
  identify(number: string) {
    return /^\d+$/.test(number) ? BRANDS.find(([, pattern]) => pattern.test(number))?.[0] : undefined;
  }

  createToken(callback: TokenCallback) {
    this.pendingCallback = callback;
    const { apikey, js_security_key, ta_token, auth } = this.settings;
    const messages = [
      !apikey && 'Please set the API Key',
      !js_security_key && 'Please set the js_security_key',
      !ta_token && 'Please set the ta_token',
      !auth && 'Please set auth value',
    ].flatMap((description) => (description ? { description } : []));
    if (messages.length) return this.callback({ status: 400, results: { error: { messages } } });

    const fields = [...document.querySelectorAll<HTMLInputElement | HTMLSelectElement>(`[${FIELD}]`)];
    const getValue = (name: string) => fields.find((field) => field.getAttribute(FIELD) === name)?.value ?? '';
    this.lastFourDigits = getValue('cc_number').slice(-4);
    this.send({
      apikey,
      js_security_key,
      callback: 'Payeezy.callback',
      auth,
      ta_token,
      type: 'FDToken',
      'credit_card.type': this.clean(getValue('card_type')),
      'credit_card.cardholder_name': getValue('cardholder_name'),
      'credit_card.card_number': getValue('cc_number'),
      'credit_card.exp_date': this.clean(getValue('exp_month')) + this.clean(getValue('exp_year')),
      'credit_card.cvv': getValue('cvv_code'),
      'billing_address.zip_postal_code': getValue('zip_postal_code'),
    });
  }

  callback({ status, results = {} }: { status: number; results?: TokenResults }) {
    // A late response for an earlier card.
    if (results.token && !results.token.value.endsWith(this.lastFourDigits)) return;
    const { pendingCallback } = this;
    this.pendingCallback = undefined;
    pendingCallback?.(status, results);
  }

  /** Values of some select fields have a type prefix, such as "string:03". */
  clean(value: string) {
    return value.includes(':') ? (value.split(':')[1] ?? '') : value;
  }

  private send(query: Record<string, string>) {
    const members = Object.entries(query).map(([name, value]) => `${name}=${encodeURIComponent(value)}`);
    const host = /^https?:/.test(this.host) ? this.host : `https://${this.host}`;
    // The URL contains the card number and CVV, and the browser lists loaded URLs in the page's performance entries. So
    // the request is made in an iframe, which is removed after the response.
    const frame = document.createElement('iframe');
    frame.hidden = true;
    frame.addEventListener(
      'load',
      () => this.loadTokenScript(frame, `${host}/v1/securitytokens?${members.join('&')}`),
      ONCE,
    );
    document.body.append(frame);
  }

  private loadTokenScript(frame: HTMLIFrameElement, url: string) {
    const { contentDocument: page, contentWindow } = frame;
    if (!page || !contentWindow) return this.callback({ status: 0 });
    contentWindow.Payeezy = this;
    const script = page.createElement('script');
    script.src = url;
    script.addEventListener('load', () => frame.remove());
    script.addEventListener('error', () => {
      frame.remove();
      this.callback({ status: 0 });
    });
    page.head.append(script);
    // The request has started. Remove the card number from the DOM.
    script.removeAttribute('src');
  }
}
