import type { FormEvent } from 'react';
import type { ClientConfig } from '../../shell/config/config';

const shortenZipCode = (code: string) => code.replace(/^\s*(\d{5})-\d{4}\s*$/, '$1');

/**
 * Props of a postal code input. Phones show a numeric keyboard if the configured pattern has no letters. ZIP+4 codes,
 * which browsers may autofill, are shortened. Not for card forms, because the card may be from another country.
 */
export const postalCodeInput = ({ postalCodePattern }: ClientConfig) =>
  ({
    autoComplete: 'postal-code',
    inputMode: /[a-z]/i.test(postalCodePattern) ? 'text' : 'numeric',
    // Runs before `onChange`, so that forms get the short code.
    onInput: ({ currentTarget: input }: FormEvent<HTMLInputElement>) => {
      const code = shortenZipCode(input.value);
      if (code !== input.value) input.value = code;
    },
  }) as const;

/** Removes spaces and the last four digits of a ZIP+4 code, which stored addresses may have. */
export const normalizePostalCode = (code: string) => shortenZipCode(code.toUpperCase().replace(/\s/g, ''));
