import { plainText } from '../../../shared/markup/plainText';
import type { Id } from '../../../shared/records/common';
import type { ProductRating, StoreProduct } from '../../../shared/records/product';
import type { Recipe } from '../../../shared/records/recipe';

// What search engines read of a page: data in the words of schema.org, in the head of the document.

const SCHEMA_URL = 'https://schema.org';
const SCRIPT_TYPE = 'application/ld+json';

export const getJsonLdScripts = () => document.head.querySelectorAll<HTMLScriptElement>(`script[type="${SCRIPT_TYPE}"]`);

/** The retailer's own header may have put data there first, which stay as they are: they don't say what the page is. */
function describesPage(script: HTMLScriptElement) {
  try {
    return Boolean(JSON.parse(script.text)['@type']);
  } catch {
    return false;
  }
}

export function removeJsonLdScript() {
  const [first] = getJsonLdScripts();
  if (first && describesPage(first)) first.remove();
}

export function setJsonLdScript([first]: Iterable<HTMLScriptElement>, data: object) {
  if (first && !describesPage(first)) return;
  const script = first ?? Object.assign(document.createElement('script'), { type: SCRIPT_TYPE });
  // No text of a record ends the script in a page that is saved.
  script.text = JSON.stringify(data).replaceAll('<', '\\u003c');
  if (!first) document.head.append(script);
}

export function setProductJsonLd(product: StoreProduct, retailer = '') {
  const name = plainText(product.name);
  setJsonLdScript(getJsonLdScripts(), {
    '@context': `${SCHEMA_URL}/`,
    '@type': 'Product',
    name,
    image: Object.values(product.images?.tile ?? {}),
    description: plainText(product.description) || `${name} on ${retailer}`,
    sku: product.ext_id,
    brand: product.brand_name ? { '@type': 'Brand', name: product.brand_name } : undefined,
    aggregateRating: getRating(product.product_rating, 'reviewCount'),
  });
}

export function setRecipeJsonLd(recipe: Recipe, retailer = '') {
  const { preparation_time, cook_time, total_time, serving_size } = recipe.preparation_information;
  const calories = recipe.nutrients?.find(({ name }) => name === 'Calories')?.quantity;
  setJsonLdScript(getJsonLdScripts(), {
    '@context': `${SCHEMA_URL}/`,
    '@type': 'Recipe',
    name: recipe.name,
    image: [recipe.media?.[0]?.image.header ?? null],
    author: { '@type': 'Organization', name: retailer },
    description: recipe.description || `${recipe.name} Recipe from ${retailer}`,
    prepTime: formatDuration(preparation_time),
    recipeYield: serving_size,
    recipeCategory: recipe.categories?.at(-1)?.name ?? '',
    recipeIngredient: recipe.ingredients,
    recipeInstructions: recipe.directions,
    aggregateRating: getRating(recipe.recipe_rating, 'ratingCount'),
    nutrition: calories ? { '@type': 'NutritionInformation', calories: `${calories} calories` } : undefined,
    cookTime: formatDuration(cook_time),
    totalTime: formatDuration(total_time),
  });
}

/** Pages of the shop, in their order. */
export function setItemListJsonLd(entries: readonly { id?: Id; href?: string | null }[]) {
  const items = entries
    .filter(({ id }) => id != null)
    .map(({ href }, index) => href && { '@type': 'ListItem', position: index + 1, url: window.location.origin + href });
  setJsonLdScript(getJsonLdScripts(), {
    '@context': SCHEMA_URL,
    '@type': 'ItemList',
    itemListElement: items.filter(Boolean),
  });
}

const formatDuration = (seconds?: number) => (seconds ? `PT${seconds}S` : undefined);

/** Nothing until somebody has rated it: it would read as the worst rating. */
const getRating = (rating: ProductRating | undefined, count: 'reviewCount' | 'ratingCount') =>
  rating?.user_count
    ? { '@type': 'AggregateRating', ratingValue: rating.average_rating, [count]: rating.user_count }
    : undefined;
