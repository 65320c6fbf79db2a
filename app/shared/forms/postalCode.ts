import type { ClientConfig } from '../../shell/config/config';

/**
 * Props of a postal code input. Phones show a numeric keyboard if the configured pattern has no letters. Not for card
 * forms, because the card may be from another country.
 */
export const postalCodeInput = ({ postalCodePattern }: ClientConfig) =>
  ({
    autoComplete: 'postal-code',
    inputMode: /[a-z]/i.test(postalCodePattern) ? 'text' : 'numeric',
  }) as const;

/** Removes spaces and the last four digits of a ZIP+4 code, which browsers may autofill. */
export const normalizePostalCode = (code: string) =>
  code
    .toUpperCase()
    .replace(/\s/g, '')
    .replace(/^(\d{5})-\d{4}$/, '$1');
