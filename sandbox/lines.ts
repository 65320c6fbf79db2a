import * as v from 'valibot';
import type { Id } from '../app/shared/records/common';
import { nextId } from './world';

const choiceSchema = v.nullish(v.looseObject({ id: v.number() }));

/** A selected product option. */
const optionSchema = v.looseObject({
  id: v.number(),
  item: choiceSchema,
  base: choiceSchema,
  items: v.nullish(v.array(v.looseObject({ id: v.number() }))),
  text: v.nullish(v.string()),
  file: v.nullish(v.looseObject({})),
});

export type ChosenOption = v.InferOutput<typeof optionSchema>;

/** Request body for an item of a cart or list. All other fields are set by the server. */
export const lineSchema = v.pipe(
  v.object({
    item_type: v.optional(v.picklist(['store_product', 'pseudo_product', 'rx_product']), 'store_product'),
    store_product: v.optional(v.object({ id: v.pipe(v.union([v.number(), v.string()]), v.transform(Number)) })),
    /** Free text item of the in-store list. */
    pseudo_product: v.optional(v.object({ name: v.pipe(v.string(), v.nonEmpty(), v.maxLength(200)) })),
    quantity: v.pipe(v.number(), v.minValue(0)),
    order_by_weight: v.optional(v.boolean()),
    product_config: v.nullish(v.looseObject({ options: v.optional(v.array(optionSchema), []) }), null),
    comment: v.nullish(v.string()),
    allow_substitutions: v.nullish(v.boolean()),
    checked: v.nullish(v.boolean()),
  }),
  v.check(({ store_product, pseudo_product }) => Boolean(store_product ?? pseudo_product), 'A line needs a product.'),
);

export type LineChange = v.InferOutput<typeof lineSchema>;
export interface Line extends LineChange {
  /** The product id, or a new id for a second line of the same product with other options. */
  id: Id;
}

/** Key of the selected options, independent of their order and of additional fields. */
const optionsKey = ({ product_config }: LineChange) =>
  (product_config?.options ?? [])
    .map(({ id, item, base, items, text, file }) => {
      const picked = (items ?? []).map((one) => one.id).sort();
      return [id, item?.id, base?.id, picked.join('+'), text, file?.id].join(':');
    })
    .sort()
    .join();

const isSameLine = (one: LineChange, other: LineChange) =>
  one.store_product?.id === other.store_product?.id &&
  one.pseudo_product?.name === other.pseudo_product?.name &&
  optionsKey(one) === optionsKey(other);

const definedFields = (change: LineChange) =>
  Object.fromEntries(Object.entries(change).filter(([, value]) => value !== undefined && value !== null));

/** Adds the quantities of equal lines in `lines` to those in `added`. */
export const addQuantities = (lines: Line[], added: Line[]) =>
  added.map((line) => {
    const { quantity = 0 } = lines.find((one) => isSameLine(one, line)) ?? {};
    return { ...line, quantity: line.quantity + quantity };
  });

/** Applies changes to lines. Quantity 0 removes a line; lines without a change stay. */
export function mergeLines(lines: Line[], changes: LineChange[]): Line[] {
  const merged = [...lines];
  for (const change of changes) {
    const index = merged.findIndex((line) => isSameLine(line, change));
    const id = change.store_product?.id;
    if (index >= 0) merged[index] = { ...(merged[index] as Line), ...definedFields(change) };
    else merged.push({ ...change, id: id && !merged.some((line) => line.id === id) ? id : nextId() });
  }
  return merged.filter(({ quantity }) => quantity > 0);
}
