import type {
  ChosenOption,
  ConfigChoice,
  ConfigOption,
  ProductConfig,
  ProductConfiguration,
} from '../../../shared/records/product';
import { deepEqual, isObject } from '../../../shared/util/functions';
import type { Lang } from '../../../shell/config/lang';

/** A line of a cart, list or order, as far as its options go. */
export interface ConfiguredItem {
  store_product?: { product_config?: ProductConfig | null };
  product_config?: { options?: ProductConfiguration | null } | null;
}

/** What callers have at hand: the options chosen, the record of an item that holds them, or a preparation style alone. */
export type Chosen = ProductConfiguration | { options?: ProductConfiguration | null } | ConfigChoice;

export const findDefault = (items: ConfigChoice[] = []) => items.find((item) => item.default === true);

/** The configuration that an item of the product is sent with. */
export function formatConfigForCart(
  { product_config: config }: { product_config?: ProductConfig | null },
  given?: Chosen | null,
): ProductConfiguration | null {
  const chosen = given && 'options' in given ? given.options : given;
  if (config?.config_type !== 'prep_style') return Array.isArray(chosen) ? chosen : null;
  const option = config.options?.[0];
  return option ? [styleEntry(option, styleOf(chosen) ?? findDefault(option.items))] : null;
}

function styleOf(chosen: Chosen | null | undefined): ConfigChoice | null | undefined {
  const entry = Array.isArray(chosen) ? chosen[0] : chosen;
  if (!entry) return undefined;
  return 'base' in entry || 'item' in entry ? entry.base || entry.item : (entry as ConfigChoice);
}

function styleEntry(option: ConfigOption, style: ConfigChoice | undefined): ChosenOption {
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

/** A choice without what says nothing, and without what only the list of choices is marked with. */
const getSanitizedOptionItem = (choice: object) =>
  Object.fromEntries(
    Object.entries(choice).filter(
      ([name, value]) => value && name !== 'status' && name !== 'default' && !name.startsWith('$$'),
    ),
  );

/** Configurations as they are compared: the server's form of one and the form that was sent are the same. */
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

/** Compares two configurations in their form for comparison. What is no list equals nothing. */
const areProductConfigsAndOptionsEqual = (one: unknown, other: unknown) =>
  Array.isArray(one) &&
  Array.isArray(other) &&
  one.length === other.length &&
  one.every((entry) => other.some((match) => isSameOption(entry, match)));

function isSameOption(one: ChosenOption, other: ChosenOption) {
  if (deepEqual(one, other)) return true;
  if (one.id !== other.id) return false;
  if (one.items && other.items) return deepEqual(idsOf(one.items), idsOf(other.items));
  return isObject(one.item) && isObject(other.item) && one.item.id === other.item.id;
}

const idsOf = (items: ConfigChoice[]) => new Set(items.map(({ id }) => id));

export const isConfigEqual = (one: unknown, other: unknown) =>
  areProductConfigsAndOptionsEqual(formatConfigForComparison(one), formatConfigForComparison(other));

/** Why an answer doesn't do, or nothing. */
export function validateSingle(
  { mandatory, maximum_selection, max_length }: ConfigOption,
  answer: ChosenOption | undefined,
  lang: Pick<Lang, 'values' | 'templateAsString'>,
): string | undefined {
  const texts = lang.values.options;
  if (!answer) return mandatory ? texts.required : undefined;
  if (maximum_selection && (answer.items?.length ?? 0) > maximum_selection)
    return lang.templateAsString(texts.exceededMaximum, { limit: maximum_selection });
  if (max_length && (answer.text?.length ?? 0) > max_length)
    return lang.templateAsString(texts.exceededLength, { limit: max_length });
  return undefined;
}

/** True when every option is answered well, else a text that names the others with their reasons. */
export function validateAll(options: { name: string; reason?: string }[]): true | string {
  const problems = options.filter(({ reason }) => reason).map(({ name, reason }) => `${name} (${reason})`);
  return problems.length === 0 || problems.join(', ');
}

interface ConfigLine {
  id: number;
  name: string;
  /** What was chosen: plain text, as shoppers typed some of it. */
  value: string;
  image?: { url: string; name: string };
}

/** The chosen options of an item, one a line, in the order of its product. `ChosenOptions` draws them. */
export function configLines(item: ConfiguredItem): ConfigLine[] {
  const chosen = item.product_config?.options ?? [];
  return (item.store_product?.product_config?.options ?? []).flatMap((option) =>
    chosen
      .filter(({ id }) => id === option.id)
      .map((entry) => ({
        id: option.id,
        name: option.name,
        value: answerOf(option, entry),
        ...(option.type === 'file' && entry.file && { image: entry.file }),
      })),
  );
}

function answerOf({ type }: ConfigOption, entry: ChosenOption) {
  switch (type) {
    case 'single_selection':
      return entry.item?.name ?? '';
    case 'base_selection':
      return entry.base?.name ?? '';
    case 'multiple_selection':
      return (entry.items ?? []).map(({ name }) => name).join(', ');
    case 'file':
      return entry.file?.name ?? '';
    default:
      return `"${entry.text ?? ''}"`;
  }
}

/** The chosen options of an item as plain text, one a line. */
export const configsString = (item: ConfiguredItem) =>
  configLines(item)
    .map(({ name, value }) => `${name}: ${value}`)
    .join('\n');

/** Tells lines of one product apart by what was chosen: "12;7;3,5;Hi". */
export function generateConfigIdString(item: ConfiguredItem) {
  const options = item.store_product?.product_config?.options ?? [];
  return (item.product_config?.options ?? [])
    .flatMap((entry) => {
      const option = options.find(({ id }) => id === entry.id);
      return !option || option.status === false || entry.status === false ? [] : identityOf(option, entry);
    })
    .join(';');
}

function identityOf({ type }: ConfigOption, entry: ChosenOption) {
  switch (type) {
    case 'single_selection':
      return entry.item?.id;
    case 'base_selection':
      return entry.base?.id;
    case 'multiple_selection':
      return (entry.items ?? []).map(({ id }) => id).join(',');
    case 'file':
      return entry.file?.id;
    default:
      return entry.text;
  }
}
