import { makeAutoObservable, observable } from 'mobx';
import { toCents } from '../../../shared/records/money';
import type {
  ChosenOption,
  ConfigChoice,
  ConfigOption,
  ProductConfiguration,
  StoreProduct,
} from '../../../shared/records/product';
import type { Lang } from '../../../shell/config/lang';
import { validateAll, validateSingle } from './configurationText';
import { texts } from './texts';
import type { Upload } from './upload';

/** Number of items that are shown before a click on "See More". */
const INITIAL_ITEMS = {
  base_selection: 3,
  single_selection: 3,
  multiple_selection: 5,
  text: 0,
  text_field: 0,
  file: 0,
};
const MORE_ITEMS = 20;

const pickSentFields = ({ id, name, price }: ConfigChoice): ConfigChoice => ({ id, name, price });

/** State of a product's options: choices, uploads, validation and total price. */
export class OptionChoices {
  /** In display order: those of type `base_selection` first if the options have prices. */
  readonly options: ConfigOption[];
  private readonly chosen = observable.map<number, ChosenOption>({}, { deep: false });
  private readonly uploads = observable.map<number, Upload>({}, { deep: false });
  private readonly visibleCounts = observable.map<number, number>();

  constructor(
    private readonly product: StoreProduct,
    private readonly lang: Pick<Lang, 'templateAsString'>,
  ) {
    makeAutoObservable<this, 'product' | 'lang'>(this, { options: false, product: false, lang: false });
    const { has_pricing, options = [] } = product.product_config ?? {};
    const isBase = ({ type }: ConfigOption) => type === 'base_selection';
    const ordered = has_pricing ? [...options.filter(isBase), ...options.filter((one) => !isBase(one))] : options;
    this.options = ordered.map(withDefaultsFirst);
    for (const option of this.options) this.chooseDefaults(option);
  }

  private chooseDefaults(option: ConfigOption) {
    const defaults = (option.items ?? []).filter((item) => item.default);
    if (option.type === 'multiple_selection') for (const item of defaults) this.toggle(option, item);
    else if (defaults[0]) this.choose(option, defaults[0]);
  }

  /** Takes over previous choices for the same product, as far as they are available in the current context. */
  copyFrom(previous: OptionChoices) {
    for (const option of this.options) {
      const items = (option.items ?? []).filter((item) => previous.isChosen(option, item));
      const upload = previous.getUpload(option);
      if (option.items?.length && !items.length && previous.chosen.has(option.id)) continue;
      this.clear(option);
      if (upload.success) this.setUpload(option, upload);
      else if (option.type === 'multiple_selection') for (const item of items) this.toggle(option, item);
      else if (items[0]) this.choose(option, items[0]);
      else this.setText(option, previous.getText(option));
      const lastChosen = option.items?.findLastIndex((item) => this.isChosen(option, item)) ?? -1;
      if (lastChosen >= INITIAL_ITEMS[option.type]) this.visibleCounts.set(option.id, lastChosen + 1);
    }
    return this;
  }

  /** Selects the options of a cart line, as far as they are available in the current context. */
  select(configuration: ProductConfiguration) {
    const previous = new OptionChoices(this.product, this.lang);
    previous.chosen.replace(configuration.map((entry) => [entry.id, entry]));
    for (const { id, file } of configuration) {
      const type = file?.name.toLowerCase().endsWith('.pdf') ? 'application/pdf' : 'image/*';
      if (file) previous.uploads.set(id, { ...file, type, success: true, src: file.url });
    }
    return this.copyFrom(previous);
  }

  get basePrice() {
    return this.product.sale_price || this.product.base_price;
  }

  /** The chosen options, in the format of the cart API. */
  get configuration(): ProductConfiguration {
    return this.options.flatMap(({ id }) => this.chosen.get(id) ?? []);
  }

  get total() {
    const extra = this.configuration.map(({ item, base, items, price }) =>
      [item, base, ...(items ?? []), { price }].reduce((sum, part) => sum + toCents(part?.price), 0),
    );
    return extra.reduce((sum, cents) => sum + cents, toCents(this.basePrice)) / 100;
  }

  /** Returns the validation error. A pending upload is one, because the item would be added without its file. */
  getProblem(option: ConfigOption) {
    if ('isSending' in this.getUpload(option)) return texts.options.uploading;
    return validateSingle(option, this.chosen.get(option.id), this.lang);
  }

  /** `true`, or a text with all validation errors. */
  get validity() {
    return validateAll(this.options.map((option) => ({ name: option.name, reason: this.getProblem(option) })));
  }

  isChosen({ id }: ConfigOption, item: ConfigChoice) {
    const entry = this.chosen.get(id);
    return [entry?.item, entry?.base, ...(entry?.items ?? [])].some((one) => one?.id === item.id);
  }

  /** True if the maximum number of items is selected. */
  isFull({ id, maximum_selection }: ConfigOption) {
    return Boolean(maximum_selection) && (this.chosen.get(id)?.items?.length ?? 0) >= Number(maximum_selection);
  }

  choose({ id, name, type }: ConfigOption, item: ConfigChoice) {
    this.chosen.set(id, { id, option_name: name, [type === 'base_selection' ? 'base' : 'item']: pickSentFields(item) });
  }

  clear({ id }: ConfigOption) {
    this.chosen.delete(id);
  }

  /** Selects or deselects an item of an option with multiple selection. */
  toggle(option: ConfigOption, item: ConfigChoice) {
    const { id, name } = option;
    const others = (this.chosen.get(id)?.items ?? []).filter((one) => one.id !== item.id);
    const items = this.isChosen(option, item) ? others : [...others, pickSentFields(item)].sort((a, b) => a.id - b.id);
    if (items.length) this.chosen.set(id, { id, option_name: name, items });
    else this.chosen.delete(id);
  }

  getText({ id }: ConfigOption) {
    return this.chosen.get(id)?.text ?? '';
  }

  setText({ id, name, price }: ConfigOption, text: string) {
    if (text.trim()) this.chosen.set(id, { id, text, option_name: name, price });
    else this.chosen.delete(id);
  }

  getUpload({ id }: ConfigOption): Upload {
    return this.uploads.get(id) ?? {};
  }

  setUpload({ id, name, price }: ConfigOption, upload: Upload) {
    this.uploads.set(id, upload);
    if (upload.success)
      this.chosen.set(id, {
        id,
        option_name: name,
        price,
        file: { id: upload.id, name: upload.name, url: upload.url },
      });
    else this.chosen.delete(id);
  }

  /** Doesn't hide a single item: "See More" would take the same space. */
  getVisibleItems({ id, type, items = [] }: ConfigOption) {
    const visibleCount = this.visibleCounts.get(id) ?? INITIAL_ITEMS[type];
    return items.length <= visibleCount + 1 ? items : items.slice(0, visibleCount);
  }

  showMore({ id, type }: ConfigOption) {
    this.visibleCounts.set(id, (this.visibleCounts.get(id) ?? INITIAL_ITEMS[type]) + MORE_ITEMS);
  }
}

const withDefaultsFirst = (option: ConfigOption): ConfigOption =>
  option.items
    ? {
        ...option,
        items: [
          ...option.items.filter((item) => item.default).reverse(),
          ...option.items.filter((item) => !item.default),
        ],
      }
    : option;
