import type {
  ChosenOption,
  ConfigOption,
  ProductConfig,
  ProductConfiguration,
  StoreProduct,
} from '../../../shared/records/product';
import type { Lang } from '../../../shell/config/lang';
import { getProductLabel } from '../record/products';
import { texts as allTexts } from './texts';

/** The relevant fields of an item in a cart, list or order. */
export interface ConfiguredItem {
  store_product?: { product_config?: ProductConfig | null };
  product_config?: { options?: ProductConfiguration | null } | null;
}

/** Returns the validation error of an option, or `undefined`. */
export function validateSingle(
  { mandatory, maximum_selection, max_length }: ConfigOption,
  chosen: ChosenOption | undefined,
  lang: Pick<Lang, 'templateAsString'>,
): string | undefined {
  const { options: texts } = allTexts;
  if (!chosen) return mandatory ? texts.required : undefined;
  if (maximum_selection && (chosen.items?.length ?? 0) > maximum_selection)
    return lang.templateAsString(texts.exceededMaximum, { limit: maximum_selection });
  if (max_length && (chosen.text?.length ?? 0) > max_length)
    return lang.templateAsString(texts.exceededLength, { limit: max_length });
  return undefined;
}

/** Returns `true`, or a text that lists the invalid options with their errors. */
export function validateAll(options: { name: string; reason?: string }[]): true | string {
  const problems = options.filter(({ reason }) => reason).map(({ name, reason }) => `${name} (${reason})`);
  return problems.length === 0 || problems.join(', ');
}

interface ConfigLine {
  id: number;
  name: string;
  /** Plain text, not markup: it may contain input by shoppers. */
  value: string;
  image?: { url: string; name: string };
}

/** Returns the chosen options of an item, in the order of the product's options. */
export function configLines(item: ConfiguredItem): ConfigLine[] {
  const chosen = item.product_config?.options ?? [];
  return (item.store_product?.product_config?.options ?? []).flatMap((option) =>
    chosen
      .filter(({ id }) => id === option.id)
      .map((entry) => ({
        id: option.id,
        name: option.name,
        value: getValueText(option, entry),
        ...(option.type === 'file' && entry.file && { image: entry.file }),
      })),
  );
}

function getValueText({ type }: ConfigOption, entry: ChosenOption) {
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

/** Returns the chosen options as plain text, one per line. */
export const configsString = (item: ConfiguredItem) =>
  configLines(item)
    .map(({ name, value }) => `${name}: ${value}`)
    .join('\n');

/** Returns the accessible name of an item. Includes the options, because a cart may contain a product several times. */
export const getItemLabel = (item: ConfiguredItem & { store_product?: StoreProduct }) =>
  [getProductLabel(item.store_product), ...configLines(item).map(({ value }) => value)].filter(Boolean).join(', ');

/** Returns a key for the chosen options, as in "12;7;3,5;Hi". */
export function generateConfigIdString(item: ConfiguredItem) {
  const options = item.store_product?.product_config?.options ?? [];
  return (item.product_config?.options ?? [])
    .flatMap((entry) => {
      const option = options.find(({ id }) => id === entry.id);
      return !option || option.status === false || entry.status === false ? [] : getValueId(option, entry);
    })
    .join(';');
}

function getValueId({ type }: ConfigOption, entry: ChosenOption) {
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
