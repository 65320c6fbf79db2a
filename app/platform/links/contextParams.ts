/*
 * Turns a URL parameter such as `mode:pickup,dismissInitialModals:0` into typed overrides, here
 * "pickup" and `false`. The text is split into pairs, filtered by the keys of `conversions` and
 * converted; one malformed pair discards the whole parameter.
 */
import { SHOPPING_MODES, type ShoppingMode } from '../../shared/records/user';

export const isShoppingMode = (text?: string): text is ShoppingMode =>
  Object.values<string | undefined>(SHOPPING_MODES).includes(text);

/** Parsers for the supported keys. */
const conversions = {
  mode: (value: string) => value,
  // Anything but these two exact texts counts as true, even "False".
  dismissInitialModals: (value: string) => !['false', '0'].includes(value),
};

export type ContextOverrides = { [Key in keyof typeof conversions]?: ReturnType<(typeof conversions)[Key]> };

/**
 * Only the first colon separates: "a:b:c" gives the key "a" and the value "b:c".
 */
const PAIR = /^([^:,"\\]+):([^,"\\]+)$/;

/** Parses "key:value,key:value". Ignores unknown keys; the last value of a key wins. */
export function parseKeyValueParam(params: Record<string, unknown>, name: string): ContextOverrides | undefined {
  const text = params[name];
  if (typeof text !== 'string' || !text) return undefined;
  try {
    const pairs = text
      .replace(/,$/, '')
      .split(',')
      .map((part) => {
        const [, key, value] = PAIR.exec(part) ?? [];
        if (!key || !value) throw new Error(`"${part}" is not of the form "key:value"`);
        return [key, value] as const;
      });
    // Inherited names such as "toString" must not pass as keys, which `in` would allow.
    const supported = pairs.filter(([key]) => Object.hasOwn(conversions, key));
    return Object.fromEntries(
      supported.map(([key, value]) => [key, conversions[key as keyof ContextOverrides](value)]),
    );
  } catch (error) {
    console.warn(`Could not process url "${name}" param - wrong format`, text, error);
    return undefined;
  }
}
