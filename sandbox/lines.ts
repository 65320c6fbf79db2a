import * as v from 'valibot';
import type { Id } from '../app/shared/records/common';
import { nextId } from './world';

const choice = v.nullish(v.looseObject({ id: v.number() }));

/** One chosen option of a product. */
const chosenOption = v.looseObject({
  id: v.number(),
  item: choice,
  base: choice,
  items: v.nullish(v.array(v.looseObject({ id: v.number() }))),
  text: v.nullish(v.string()),
  file: v.nullish(v.looseObject({})),
});

export type ChosenOption = v.InferOutput<typeof chosenOption>;

/** What shoppers may say of a line of a cart or a list; everything else on it is the server's. */
export const lineSchema = v.pipe(
  v.object({
    item_type: v.optional(v.picklist(['store_product', 'pseudo_product', 'rx_product']), 'store_product'),
    store_product: v.optional(v.object({ id: v.pipe(v.union([v.number(), v.string()]), v.transform(Number)) })),
    /** A free text on the list for the store. */
    pseudo_product: v.optional(v.object({ name: v.pipe(v.string(), v.nonEmpty(), v.maxLength(200)) })),
    quantity: v.pipe(v.number(), v.minValue(0)),
    order_by_weight: v.optional(v.boolean()),
    product_config: v.nullish(v.looseObject({ options: v.optional(v.array(chosenOption), []) }), null),
    comment: v.nullish(v.string()),
    allow_substitutions: v.nullish(v.boolean()),
    checked: v.nullish(v.boolean()),
  }),
  v.check(({ store_product, pseudo_product }) => Boolean(store_product ?? pseudo_product), 'A line needs a product.'),
);

export type LineChange = v.InferOutput<typeof lineSchema>;
export interface Line extends LineChange {
  /** The product's id, or one of its own for a second line of that product with other options. */
  id: Id;
}

/** What was chosen, whatever else came with it and in whichever order. */
const choiceOf = ({ product_config }: LineChange) =>
  (product_config?.options ?? [])
    .map(({ id, item, base, items, text, file }) => {
      const picked = (items ?? []).map((one) => one.id).sort();
      return [id, item?.id, base?.id, picked.join('+'), text, file?.id].join(':');
    })
    .sort()
    .join();

const isSame = (one: LineChange, other: LineChange) =>
  one.store_product?.id === other.store_product?.id &&
  one.pseudo_product?.name === other.pseudo_product?.name &&
  choiceOf(one) === choiceOf(other);

const given = (change: LineChange) =>
  Object.fromEntries(Object.entries(change).filter(([, value]) => value !== undefined && value !== null));

/** Of what both have there is as much as both have together. */
export const addQuantities = (lines: Line[], brought: Line[]) =>
  brought.map((line) => {
    const { quantity = 0 } = lines.find((one) => isSame(one, line)) ?? {};
    return { ...line, quantity: line.quantity + quantity };
  });

/** Lays changed lines over those that are there. A quantity of 0 takes a line out; lines that aren't named stay. */
export function mergeLines(lines: Line[], changes: LineChange[]): Line[] {
  const merged = [...lines];
  for (const change of changes) {
    const at = merged.findIndex((line) => isSame(line, change));
    const id = change.store_product?.id;
    if (at >= 0) merged[at] = { ...(merged[at] as Line), ...given(change) };
    else merged.push({ ...change, id: id && !merged.some((line) => line.id === id) ? id : nextId() });
  }
  return merged.filter(({ quantity }) => quantity > 0);
}
