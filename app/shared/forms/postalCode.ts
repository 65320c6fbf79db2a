import type { ClientConfig } from '../../shell/config/config';

/** Props of a field for a postal code here: phones show the keys that it is made of. Cards may be from elsewhere. */
export const postalCodeInput = ({ postalCodePattern }: ClientConfig) =>
  ({
    autoComplete: 'postal-code',
    inputMode: /[a-z]/i.test(postalCodePattern) ? 'text' : 'numeric',
  }) as const;
