import { mergeConfigs } from './config/layers';

type Entries = Record<string, unknown>;
type TextOverrides = { lang: Entries; langAria: Entries };

/** The configuration that the page's one shop has started with. */
let overrides: TextOverrides = { lang: {}, langAria: {} };
export const setTextOverrides = (config: TextOverrides) => {
  overrides = config;
};

/**
 * The texts of a room, beside those of the rooms above it; what screen readers are told stands in `aria`. Where the
 * configuration has a text of the same name, that one shows.
 */
export function defineTexts<Own extends object, Above extends object = object>(own: Own, above?: Above): Own & Above {
  const { aria = {}, ...texts } = own as Entries;
  const over = above as Entries | undefined;
  return read('lang', { ...texts, aria: read('langAria', aria as Entries, over?.aria as Entries) }, over) as Own &
    Above;
}

const read = (section: keyof TextOverrides, own: Entries, above?: Entries) =>
  new Proxy(own, {
    get(_, name: string) {
      const text = Object.hasOwn(own, name) ? own[name] : above?.[name];
      const given = Object.hasOwn(overrides[section], name) ? overrides[section][name] : undefined;
      if (given === undefined) return text;
      return typeof given === 'object' && given ? mergeConfigs({ ...(text as object) }, given) : given;
    },
  });
