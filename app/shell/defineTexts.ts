import { mergeConfigs } from './config/layers';

type Entries = Record<string, unknown>;
type TextOverrides = { lang: Entries; langAria: Entries };

/** Texts from the configuration (`lang`, `langAria`). Module state, because texts are imported without services. */
let overrides: TextOverrides = { lang: {}, langAria: {} };
export const setTextOverrides = (config: TextOverrides) => {
  overrides = config;
};

/**
 * Returns the texts of a feature, merged with those of its parent feature. Texts for screen readers are in `aria`.
 * Texts of the same name in the configuration take precedence and may change at run time.
 */
export function defineTexts<Own extends object, Parent extends object = object>(
  own: Own,
  parent?: Parent,
): Own & Parent {
  const { aria = {}, ...texts } = own as Entries;
  const inherited = parent as Entries | undefined;
  return createLookup(
    'lang',
    { ...texts, aria: createLookup('langAria', aria as Entries, inherited?.aria as Entries) },
    inherited,
  ) as Own & Parent;
}

const createLookup = (section: keyof TextOverrides, own: Entries, parent?: Entries) =>
  new Proxy(own, {
    get(_, name: string) {
      const text = Object.hasOwn(own, name) ? own[name] : parent?.[name];
      const override = Object.hasOwn(overrides[section], name) ? overrides[section][name] : undefined;
      if (override === undefined) return text;
      return typeof override === 'object' && override ? mergeConfigs({ ...(text as object) }, override) : override;
    },
  });
