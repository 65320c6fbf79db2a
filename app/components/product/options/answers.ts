import type {
  ChosenOption,
  ConfigOption,
  ProductConfig,
  ProductConfiguration,
  StoreProduct,
} from '../../../shared/records/product';
import type { Lang } from '../../../shell/config/lang';
import { spokenName } from '../record/products';
import { texts as all } from './texts';

/** What is read here of a line of a cart, list or order. */
export interface ConfiguredItem {
  store_product?: { product_config?: ProductConfig | null };
  product_config?: { options?: ProductConfiguration | null } | null;
}

/** Why the answer to an option isn't valid; nothing when it is. */
export function validateSingle(
  { mandatory, maximum_selection, max_length }: ConfigOption,
  answer: ChosenOption | undefined,
  lang: Pick<Lang, 'templateAsString'>,
): string | undefined {
  const { options: texts } = all;
  if (!answer) return mandatory ? texts.required : undefined;
  if (maximum_selection && (answer.items?.length ?? 0) > maximum_selection)
    return lang.templateAsString(texts.exceededMaximum, { limit: maximum_selection });
  if (max_length && (answer.text?.length ?? 0) > max_length)
    return lang.templateAsString(texts.exceededLength, { limit: max_length });
  return undefined;
}

/** True when all options are valid, else a text that names the others with their reasons. */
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

/** What controls call a line: two lines of one product differ in what was chosen. */
export const spokenLine = (item: ConfiguredItem & { store_product?: StoreProduct }) =>
  [spokenName(item.store_product), ...configLines(item).map(({ value }) => value)].filter(Boolean).join(', ');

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
