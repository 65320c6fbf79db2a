import { departments } from './data';
import type { Department, Shelf } from './data/department';

/** A price in cents, for so many together. */
export interface Price {
  cents: number;
  quantity: number;
}

export interface GoodsCategory {
  id: string;
  name: string;
  parent?: GoodsCategory;
  level: number;
  icon: string;
}

/** A product as all stores know it. */
export interface Good {
  id: number;
  name: string;
  brand?: string;
  /** The name without its brand… */
  plainName: string;
  /** …and what of it tells the product apart from its neighbours. */
  variety: string;
  /** "16 oz", "each" or "per lb" */
  size: string;
  price: Price;
  deal?: Price & { forCardHolders: boolean };
  byWeight: boolean;
  averageWeight?: number;
  /** The package; none when it lies there as it is. */
  pack?: string;
  icon: string;
  tags: string[];
  marks: Map<string, string>;
  department: Department;
  shelf: Shelf;
  /** From the department down. */
  categories: GoodsCategory[];
}

const TAGS = new Set('organic gluten_free sugar_free low_fat vegan vegetarian kosher fat_free'.split(' '));
const PICTOGRAM = /\s*(\p{Extended_Pictographic}.*)$/u;

const cents = (price: string) => Math.round(Number(price) * 100);

/** "Peach 🍑" → the text and its picture. */
function splitPictogram(text: string): [text: string, icon?: string] {
  const [all = '', icon] = text.match(PICTOGRAM) ?? [];
  return [text.slice(0, text.length - all.length).trim(), icon];
}

/** "3 lb bag 4.99 ~0.5 (card 2 for 5)" */
function readSize(text: string) {
  const [, size, price, weight, deal] = text.match(/^(.*?) ([\d.]+)(?: ~([\d.]+))?(?: \((.+)\))?$/) ?? [];
  if (!size || !price) throw new Error(`This is no size with its price: "${text}"`);
  const [, card, quantity = '1', dealPrice = ''] = deal?.match(/^(card )?(?:(\d+) for )?([\d.]+)$/) ?? [];
  return {
    size,
    byWeight: size === 'per lb',
    price: { cents: cents(price), quantity: 1 },
    averageWeight: weight ? Number(weight) : undefined,
    deal: deal ? { cents: cents(dealPrice), quantity: Number(quantity), forCardHolders: Boolean(card) } : undefined,
  };
}

function readMarks(text: string) {
  const marks = new Map<string, string>();
  for (const mark of text.split(/\s+/).filter(Boolean)) {
    const [name = '', value = 'yes'] = mark.split('=');
    if (name.startsWith('-')) marks.delete(name.slice(1));
    else marks.set(name, value);
  }
  return marks;
}

type Place = Pick<Good, 'department' | 'shelf' | 'categories'>;

/** All products that a line stands for. */
function readLine(line: string, place: Place): Omit<Good, 'id'>[] {
  const [title = '', sizes = '', picture = '', ownMarks = ''] = line.split(' | ').map((column) => column.trim());
  const [, brand, pattern = title] = title.match(/^([^:{]+): (.*)$/) ?? [];
  const [braces = '', varieties = ''] = pattern.match(/\{(.*)\}/) ?? [];
  const [pack, icon = ''] = splitPictogram(picture);
  const marks = readMarks(`${place.shelf.marks ?? ''} ${ownMarks}`);
  const tags = [...marks.keys()].filter((mark) => TAGS.has(mark));
  return varieties.split(', ').flatMap((one) => {
    const [variety, ownIcon] = splitPictogram(one);
    const plainName = pattern.replace(braces, variety);
    return sizes.split(', ').map((size) => ({
      ...place,
      ...readSize(size),
      name: brand ? `${brand} ${plainName}` : plainName,
      brand,
      plainName,
      variety,
      pack: pack || undefined,
      icon: ownIcon ?? icon,
      tags,
      marks,
    }));
  });
}

const goods: Good[] = [];
const categories: GoodsCategory[] = [];

/** The category of that name below another one: made when it is new, numbered after its parent. */
function categoryBelow(parent: GoodsCategory | undefined, name: string, icon: string): GoodsCategory {
  const siblings = categories.filter((one) => one.parent === parent);
  const known = siblings.find((one) => one.name === name);
  if (known) return known;
  const id = String(Number(parent?.id ?? 0) * 100 + siblings.length + 1);
  const category = { id, name, parent, level: parent ? parent.level + 1 : 0, icon };
  categories.push(category);
  return category;
}

departments.forEach((department, at) => {
  const root = categoryBelow(undefined, department.name, department.icon);
  let id = (at + 1) * 100;
  for (const [path, shelf] of Object.entries(department.shelves)) {
    const lines = shelf.goods.trim().split('\n');
    const [, icon = department.icon] = splitPictogram(lines[0]?.split(' | ')[2] ?? '');
    const line = [root];
    for (const name of path.split('/')) line.push(categoryBelow(line.at(-1), name, icon));
    for (const text of lines)
      for (const good of readLine(text, { department, shelf, categories: line })) goods.push({ id: ++id, ...good });
  }
});

const isPlan = ({ department }: Good) => department.kind === 'subscription';

/** All goods of the retailer and their categories, in the order of the data. */
export const assortment: readonly Good[] = goods.filter((good) => !isPlan(good));
export const allCategories: readonly GoodsCategory[] = categories.filter((category) =>
  assortment.some((good) => good.categories.includes(category)),
);
/** Subscriptions are found by their type alone. */
export const plans: readonly Good[] = goods.filter(isPlan);

const byId = new Map(goods.map((good) => [good.id, good]));
export const goodById = (id: number) => byId.get(id);
