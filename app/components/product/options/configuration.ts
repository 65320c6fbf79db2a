import { dequal } from 'dequal';
import type {
  ChosenOption,
  ConfigChoice,
  ConfigOption,
  ProductConfig,
  ProductConfiguration,
} from '../../../shared/records/product';

/** Chosen options, an object that contains them, or a single preparation style. */
export type ConfigurationInput = ProductConfiguration | { options?: ProductConfiguration | null } | ConfigChoice;

export const findDefault = (items: ConfigChoice[] = []) => items.find((item) => item.default === true);

/** Returns the configuration in the format of the cart API. Uses the default preparation style if none is given. */
export function formatConfigForCart(
  { product_config: config }: { product_config?: ProductConfig | null },
  given?: ConfigurationInput | null,
): ProductConfiguration | null {
  const chosen = given && 'options' in given ? given.options : given;
  if (config?.config_type !== 'prep_style') return Array.isArray(chosen) ? chosen : null;
  const option = config.options?.[0];
  return option ? [createStyleEntry(option, getStyle(chosen) ?? findDefault(option.items))] : null;
}

function getStyle(chosen: ConfigurationInput | null | undefined): ConfigChoice | null | undefined {
  const entry = Array.isArray(chosen) ? chosen[0] : chosen;
  if (!entry) return undefined;
  return 'base' in entry || 'item' in entry ? entry.base || entry.item : (entry as ConfigChoice);
}

function createStyleEntry(option: ConfigOption, style: ConfigChoice | undefined): ChosenOption {
  const choice = style && {
    id: style.id,
    name: style.name,
    status: style.status,
    ...(style.default === true && { default: true }),
  };
  return {
    id: option.id,
    option_name: option.name,
    name: style?.name,
    status: option.status,
    item: null,
    items: null,
    base: null,
    file: null,
    text: null,
    price: null,
    [option.type === 'base_selection' ? 'base' : 'item']: choice ?? null,
  };
}

/** Removes empty fields and those that only the choices of a product have. */
const getSanitizedOptionItem = (choice: object) =>
  Object.fromEntries(
    Object.entries(choice).filter(
      ([name, value]) => value && name !== 'status' && name !== 'default' && !name.startsWith('$$'),
    ),
  );

/** Normalizes a configuration, because the server returns it in another form than it was sent. */
const formatConfigForComparison = (configuration: unknown) =>
  Array.isArray(configuration)
    ? configuration.map((entry: ChosenOption) =>
        getSanitizedOptionItem({
          ...entry,
          item: entry.item && getSanitizedOptionItem(entry.item),
          base: entry.base && getSanitizedOptionItem(entry.base),
        }),
      )
    : configuration;

/** Compares two normalized configurations. False unless both are arrays. */
const areProductConfigsAndOptionsEqual = (one: unknown, other: unknown) =>
  Array.isArray(one) &&
  Array.isArray(other) &&
  one.length === other.length &&
  one.every((entry) => other.some((match) => isSameOption(entry, match)));

function isSameOption(one: ChosenOption, other: ChosenOption) {
  if (dequal(one, other)) return true;
  if (one.id !== other.id) return false;
  if (one.items && other.items) return dequal(getIds(one.items), getIds(other.items));
  return Boolean(one.item && other.item) && one.item?.id === other.item?.id;
}

const getIds = (items: ConfigChoice[]) => new Set(items.map(({ id }) => id));

export const isConfigEqual = (one: unknown, other: unknown) =>
  areProductConfigsAndOptionsEqual(formatConfigForComparison(one), formatConfigForComparison(other));
