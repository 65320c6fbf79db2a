import type { Category, StoreProduct } from '../../app/shared/records/product';
import { allCategories, assortment, type Good, type GoodsCategory, type Price, plans } from './assortment';
import { brands } from './data/brands';
import { nutritionFacts } from './data/nutrition';
import { options } from './data/options';
import { dealIn, isEbtEligible, isSoldIn, priceIn, stockIn } from './prices';
import { API_DATE, adWeek } from './adWeek';

const WEIGHT_STEP = 0.25;
const WEIGHABLE = 10;
const UNITS = /^([\d./]+) (oz|lb|gal|qt|L|ct|pc|rolls)\b/;

/** Where and when a product is sold: `base` is where its pictures are, `ends` the last day of the week's deals. */
interface Place {
  storeId: number;
  base: string;
  ends: string;
}

export const dollars = (cents: number) => cents / 100;
export const money = (cents: number) => dollars(cents).toFixed(2);

const tile = (kind: string, id: number | string, base: string) => {
  const url = `${base}/pictures/${kind}/${id}.svg`;
  return { small: url, medium: url, large: url };
};

/** "$0.25/oz" of a package. */
function unitPrice({ size }: Good, { cents, quantity }: Price) {
  const [, amount = '', uom] = size.match(UNITS) ?? [];
  if (!uom) return undefined;
  const [over = 1, under = 1] = amount.split('/').map(Number);
  return { price: dollars(Math.round(cents / quantity / (over / under))), uom: uom === 'rolls' ? 'roll' : uom };
}

function prices(good: Good, { storeId, ends }: Place) {
  const price = priceIn(storeId, good);
  const deal = dealIn(storeId, good);
  const kind = deal?.forCardHolders ? 'loyalty' : 'sale';
  return {
    base_price: dollars(price.cents),
    base_quantity: price.quantity,
    uom_price: unitPrice(good, deal ?? price),
    ...(deal && {
      [`${kind}_price`]: dollars(deal.cents),
      [`${kind}_quantity`]: deal.quantity,
      [`${kind}_end_date`]: ends,
      promo_tag:
        deal.quantity > 1 ? `${deal.quantity} for $${money(deal.cents)}` : `Save $${money(price.cents - deal.cents)}`,
    }),
  };
}

function ordering({ byWeight, averageWeight = 0, marks }: Good) {
  if (!byWeight) return { min: 1, max: Number(marks.get('max') ?? 99), increment: 1, display_name: '' };
  // A turkey is sold whole, ham by the slice.
  const step = averageWeight > 1 ? averageWeight : WEIGHT_STEP;
  return { min: step, max: Math.max(WEIGHABLE, step * 4), increment: step, display_name: 'lb' };
}

function texts({ shelf, tags, marks, brand, variety, plainName, byWeight }: Good) {
  const { about, from, instructions, warnings } = shelf;
  const facts = marks.get('facts') ?? shelf.facts;
  const traits = tags.map((tag) => tag.replace('_', ' ')).join(', ');
  const contents = from
    ?.replace('{name}', plainName.toLowerCase())
    .replace('{it}', (variety || plainName).toLowerCase());
  return {
    description: [about, brands[brand ?? '']?.story, traits && `Good to know: ${traits}.`].filter(Boolean).join('\n'),
    ...(contents && { ingredients: contents.charAt(0).toUpperCase() + contents.slice(1) }),
    ...(instructions && { instructions }),
    ...(warnings && { warnings }),
    ...(facts && { nutrition: nutritionFacts(facts, byWeight ? 'varied' : '8') }),
  };
}

/** A product in a store, without what belongs to a shopper. */
function recordOf(good: Good, place: Place): StoreProduct {
  const { storeId, base } = place;
  const { id, name, brand, size, marks, byWeight, averageWeight } = good;
  const stock_level = stockIn(storeId, good);
  const isEbt = isEbtEligible(good);
  const deal = dealIn(storeId, good);
  const config = options[marks.get('config') ?? ''] ?? null;
  return {
    id,
    ext_id: String(4_000_000 + id),
    href: `/store_products/${id}`,
    name,
    brand_name: brand,
    size_string: size,
    aisle: good.department.aisle,
    status: true,
    images: { tile: tile('products', id, base) },
    ...(good.pack && { additional_images: [{ tile: tile('products', `${id}-inside`, base) }] }),
    categories: good.categories.map((category) => ({ id: category.id, name: category.name })),
    tags: [...good.tags, ...(isEbt ? ['usa_snap_eligible'] : []), ...(deal?.forCardHolders ? ['loyalty_deal'] : [])],
    usa_snap_eligible: isEbt,
    product_type: good.department.kind === 'subscription' ? 'subscription' : 'product',
    ...prices(good, place),
    display_uom: byWeight ? 'lb' : 'ea',
    average_weight: averageWeight ?? null,
    average_uom: averageWeight ? 'lb' : null,
    ordering_parameters: ordering(good),
    order_by_weight: byWeight,
    ext_data: {
      retailer_reference_code: `D${id}`,
      ...(marks.has('max') && { max_in_cart: Number(marks.get('max')) }),
      ...(marks.has('deposit') && { CRV: '$0.05' }),
    },
    product_config: config,
    ...(config?.lead_time && { lead_time: config.lead_time }),
    availability: { stock_level },
    availability_status: stock_level < 3,
    ...(stock_level === 3 && { availability_message: 'This product is temporarily unavailable.' }),
    ...(good.department.kind === 'alcohol' && { message_code: 'For ages 21 and over. Please have your ID ready.' }),
    ...texts(good),
  };
}

const categoryRecord = (category: GoodsCategory, base: string, brand_names: string[]): Category => ({
  id: category.id,
  name: category.name,
  parent_id: category.parent?.id ?? null,
  level: category.level,
  href: `/categories/${category.id}`,
  images: { tile: tile('categories', category.id, base), header: '' },
  tags: [],
  brand_names,
});

export interface StoreGoods {
  products: StoreProduct[];
  /** Subscriptions that are ordered with groceries. */
  plans: StoreProduct[];
  byId: Map<number, StoreProduct>;
  categories: Category[];
}

function build(place: Place): StoreGoods {
  const sold = assortment.filter((good) => isSoldIn(place.storeId, good));
  const products = sold.map((good) => recordOf(good, place));
  const ownPlans = plans.map((plan) => recordOf(plan, place));
  const brandsIn = new Map<GoodsCategory, Set<string>>();
  for (const { categories, brand } of sold)
    for (const category of categories) {
      if (!brandsIn.has(category)) brandsIn.set(category, new Set());
      if (brand) brandsIn.get(category)?.add(brand);
    }
  return {
    products,
    plans: ownPlans,
    byId: new Map([...products, ...ownPlans].map((product) => [product.id, product])),
    categories: allCategories.flatMap((category) => {
      const names = brandsIn.get(category);
      return names ? categoryRecord(category, place.base, [...names].sort()) : [];
    }),
  };
}

/** Journeys open hundreds of shops in one process, each at an address of its own. */
const MOST_BUILT = 30;
const built = new Map<string, StoreGoods>();

/** What a store sells this week. `base` is where its pictures are. */
export function storeGoods(storeId: number, base: string): StoreGoods {
  const ends = adWeek().end.format(API_DATE);
  const key = [storeId, base, ends].join();
  const known = built.get(key) ?? build({ storeId, base, ends });
  built.set(key, known);
  const [oldest = ''] = built.keys();
  if (built.size > MOST_BUILT) built.delete(oldest);
  return known;
}
