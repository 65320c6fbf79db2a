import { plainText } from '../../../shared/markup/plainText';
import type { Id } from '../../../shared/records/common';
import type { ProductRating, StoreProduct } from '../../../shared/records/product';
import type { Recipe } from '../../../shared/records/recipe';

// Structured data for search engines: JSON-LD with the vocabulary of schema.org.

const SCHEMA_URL = 'https://schema.org';
const SCRIPT_TYPE = 'application/ld+json';

export const getJsonLdScripts = () =>
  document.head.querySelectorAll<HTMLScriptElement>(`script[type="${SCRIPT_TYPE}"]`);

/**
 * False for data without `@type`, which the header of the retailer's web site may have added. It must not be changed.
 */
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

function setJsonLdScript(data: object) {
  const [first] = getJsonLdScripts();
  if (first && !describesPage(first)) return;
  const script = first ?? Object.assign(document.createElement('script'), { type: SCRIPT_TYPE });
  // Escaped, because a text could contain `</script>`, which would end the script in a saved page.
  script.text = JSON.stringify(data).replaceAll('<', '\\u003c');
  if (!first) document.head.append(script);
}

export function setProductJsonLd(product: StoreProduct, retailer = '') {
  const name = plainText(product.name);
  setJsonLdScript({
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
  setJsonLdScript({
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

/** `entries` are pages of the shop, in display order. */
export function setItemListJsonLd(entries: readonly { id?: Id; href?: string | null }[]) {
  const items = entries
    .filter(({ id }) => id != null)
    .map(({ href }, index) => href && { '@type': 'ListItem', position: index + 1, url: window.location.origin + href });
  setJsonLdScript({
    '@context': SCHEMA_URL,
    '@type': 'ItemList',
    itemListElement: items.filter(Boolean),
  });
}

const formatDuration = (seconds?: number) => (seconds ? `PT${seconds}S` : undefined);

/** Returns `undefined` without ratings, because an average of 0 would look like the worst rating. */
const getRating = (rating: ProductRating | undefined, count: 'reviewCount' | 'ratingCount') =>
  rating?.user_count
    ? { '@type': 'AggregateRating', ratingValue: rating.average_rating, [count]: rating.user_count }
    : undefined;
