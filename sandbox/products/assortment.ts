import { departments } from './data';
import type { Department, Shelf } from './data/department';

/** Price in cents for this quantity ("3 for $10"). */
export interface Price {
  cents: number;
  quantity: number;
}

export interface CatalogCategory {
  id: string;
  name: string;
  parent?: CatalogCategory;
  level: number;
  icon: string;
}

/** Product data that all stores share. */
export interface CatalogProduct {
  id: number;
  name: string;
  brand?: string;
  /** The name without the brand. */
  plainName: string;
  /** The part of the name that differs from similar products. */
  variety: string;
  /** "16 oz", "each" or "per lb" */
  size: string;
  price: Price;
  deal?: Price & { forCardHolders: boolean };
  byWeight: boolean;
  averageWeight?: number;
  /** Key of `packages`; `undefined` for unpacked products. */
  packageType?: string;
  icon: string;
  tags: string[];
  flags: Map<string, string>;
  department: Department;
  shelf: Shelf;
  /** Starts with the department. */
  categories: CatalogCategory[];
}

const TAGS = new Set('organic gluten_free sugar_free low_fat vegan vegetarian kosher fat_free'.split(' '));
const EMOJI = /\s*(\p{Extended_Pictographic}.*)$/u;

const parseCents = (price: string) => Math.round(Number(price) * 100);

/** Splits "Peach 🍑" into text and icon. */
function splitEmoji(text: string): [text: string, icon?: string] {
  const [all = '', icon] = text.match(EMOJI) ?? [];
  return [text.slice(0, text.length - all.length).trim(), icon];
}

/** Parses "3 lb bag 4.99 ~0.5 (card 2 for 5)". `Shelf` describes the format. */
function parseSize(text: string) {
  const [, size, price, weight, deal] = text.match(/^(.*?) ([\d.]+)(?: ~([\d.]+))?(?: \((.+)\))?$/) ?? [];
  if (!size || !price) throw new Error(`Invalid size or price: "${text}"`);
  const [, card, quantity = '1', dealPrice = ''] = deal?.match(/^(card )?(?:(\d+) for )?([\d.]+)$/) ?? [];
  return {
    size,
    byWeight: size === 'per lb',
    price: { cents: parseCents(price), quantity: 1 },
    averageWeight: weight ? Number(weight) : undefined,
    deal: deal
      ? { cents: parseCents(dealPrice), quantity: Number(quantity), forCardHolders: Boolean(card) }
      : undefined,
  };
}

function parseFlags(text: string) {
  const flags = new Map<string, string>();
  for (const flag of text.split(/\s+/).filter(Boolean)) {
    const [name = '', value = 'yes'] = flag.split('=');
    if (name.startsWith('-')) flags.delete(name.slice(1));
    else flags.set(name, value);
  }
  return flags;
}

type ProductLocation = Pick<CatalogProduct, 'department' | 'shelf' | 'categories'>;

/** Returns one product per variety and size. */
function parseProducts(line: string, location: ProductLocation): Omit<CatalogProduct, 'id'>[] {
  const [title = '', sizes = '', picture = '', ownFlags = ''] = line.split(' | ').map((column) => column.trim());
  const [, brand, pattern = title] = title.match(/^([^:{]+): (.*)$/) ?? [];
  const [braces = '', varieties = ''] = pattern.match(/\{(.*)\}/) ?? [];
  const [packageType, icon = ''] = splitEmoji(picture);
  const flags = parseFlags(`${location.shelf.flags ?? ''} ${ownFlags}`);
  const tags = [...flags.keys()].filter((flag) => TAGS.has(flag));
  return varieties.split(', ').flatMap((text) => {
    const [variety, ownIcon] = splitEmoji(text);
    const plainName = pattern.replace(braces, variety);
    return sizes.split(', ').map((size) => ({
      ...location,
      ...parseSize(size),
      name: brand ? `${brand} ${plainName}` : plainName,
      brand,
      plainName,
      variety,
      packageType: packageType || undefined,
      icon: ownIcon ?? icon,
      tags,
      flags,
    }));
  });
}

const products: CatalogProduct[] = [];
const categories: CatalogCategory[] = [];

/** The id of a new category consists of the parent's id and a running number. */
function getOrCreateCategory(parent: CatalogCategory | undefined, name: string, icon: string): CatalogCategory {
  const siblings = categories.filter((category) => category.parent === parent);
  const existing = siblings.find((category) => category.name === name);
  if (existing) return existing;
  const id = String(Number(parent?.id ?? 0) * 100 + siblings.length + 1);
  const category = { id, name, parent, level: parent ? parent.level + 1 : 0, icon };
  categories.push(category);
  return category;
}

departments.forEach((department, index) => {
  const root = getOrCreateCategory(undefined, department.name, department.icon);
  let id = (index + 1) * 100;
  for (const [path, shelf] of Object.entries(department.shelves)) {
    const productLines = shelf.products.trim().split('\n');
    const [, icon = department.icon] = splitEmoji(productLines[0]?.split(' | ')[2] ?? '');
    const categoryPath = [root];
    for (const name of path.split('/')) categoryPath.push(getOrCreateCategory(categoryPath.at(-1), name, icon));
    for (const text of productLines)
      for (const product of parseProducts(text, { department, shelf, categories: categoryPath }))
        products.push({ id: ++id, ...product });
  }
});

const isSubscription = ({ department }: CatalogProduct) => department.kind === 'subscription';

/** All products and categories of the retailer, without subscriptions. */
export const assortment: readonly CatalogProduct[] = products.filter((product) => !isSubscription(product));
export const allCategories: readonly CatalogCategory[] = categories.filter((category) =>
  assortment.some((product) => product.categories.includes(category)),
);
/** Subscriptions that are ordered like products. Lists only contain them if they are requested by type. */
export const subscriptionPlans: readonly CatalogProduct[] = products.filter(isSubscription);

const byId = new Map(products.map((product) => [product.id, product]));
export const findCatalogProduct = (id: number) => byId.get(id);
