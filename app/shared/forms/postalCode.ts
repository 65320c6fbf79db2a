import type { ClientConfig } from '../../shell/config/config';

/**
 * Props of a postal code input. Phones show a numeric keyboard if the configured pattern has no letters. Not for
 * billing addresses, which may be in another country.
 */
export const postalCodeInput = ({ postalCodePattern }: ClientConfig) =>
  ({
    autoComplete: 'postal-code',
    inputMode: /[a-z]/i.test(postalCodePattern) ? 'text' : 'numeric',
  }) as const;
