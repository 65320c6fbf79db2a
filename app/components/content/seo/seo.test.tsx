// @ts-expect-error: the package has no types
import Validator from '@adobe/structured-data-validator';
import { expect, test, vi } from 'vitest';
import type { StoreProduct } from '../../../shared/records/product';
import type { Recipe } from '../../../shared/records/recipe';
import { openShop } from '../../../testing';
import {
  getJsonLdScripts,
  removeJsonLdScript,
  setItemListJsonLd,
  setProductJsonLd,
  setRecipeJsonLd,
} from './structuredData';

const shopper = { intent: 'pickup' } as const;
/**
 * Without a script this parses 'null' and returns null, so that polling sees a failed match and
 * tries again.
 */
const read = () => JSON.parse(getJsonLdScripts()[0]?.text ?? 'null');

interface Issue {
  severity: string;
  issueMessage: string;
}

/** Returns the validation errors of structured data. */
async function getErrors(data: Record<string, unknown>) {
  // The validator expects items grouped by format and then by type, hence the two wrappers around
  // the data.
  const issues: Issue[] = await new Validator().validate({ jsonld: { [String(data['@type'])]: [data] } });
  return issues.filter(({ severity }) => severity === 'ERROR').map(({ issueMessage }) => issueMessage);
}

test.each([
  // The price is not included.
  [
    '/product/701',
    'Product',
    ['name', 'image', 'description', 'sku', 'brand', 'aggregateRating'],
    ['Required attribute "offers" is missing'],
  ],
  [
    '/recipes/9001',
    'Recipe',
    [
      ...['name', 'image', 'author', 'description', 'prepTime', 'recipeYield', 'recipeCategory', 'recipeIngredient'],
      ...['recipeInstructions', 'aggregateRating', 'nutrition', 'cookTime', 'totalTime'],
    ],
    [],
  ],
  // The validator treats every `ItemList` as breadcrumbs, which require names.
  ['/shop/recipes/categories/21', 'ItemList', ['itemListElement'], [expect.stringContaining('"name" is missing')]],
])('adds structured data for %s, and removes it on navigation', async (path, type, fields, expectedErrors) => {
  const { services } = openShop(path, { shopper });
  await vi.waitFor(() => expect(read()).toMatchObject({ '@type': type }), 20_000);
  // Compares the order too, so the fields are listed as the setter writes them. `JSON.stringify`
  // drops undefined values, so a field without data would be missing here.
  expect(Object.keys(read())).toEqual(['@context', '@type', ...fields]);
  // The set merges equal messages, which several list entries can cause.
  expect([...new Set(await getErrors(read()))]).toEqual(expectedErrors);
  if (type === 'ItemList') {
    const [{ url, position }] = read().itemListElement;
    expect([position, url]).toEqual([1, `${window.location.origin}/recipes/9001/spaghetti-with-roasted-tomatoes`]);
    // Leaving the list doesn't remove the data of the next page.
    await services.router.stateService.go('main.product', { id: '175' });
    // There is one shared script element, so a late removal by the list would delete the data of
    // the product.
    expect(read()).toMatchObject({ '@type': 'Product' });
  }
  await services.router.stateService.go('main.404');
  expect(getJsonLdScripts()).toHaveLength(0);
});

/**
 * A time of 0 counts as missing: `formatDuration(0)` returns undefined, and `prepTime` is left
 * out.
 */
const minimalRecipe: Recipe = { id: 1, name: 'Toast </script>', preparation_information: { preparation_time: 0 } };

test('omits missing fields, and escapes text that would close the script element', () => {
  setRecipeJsonLd(minimalRecipe, 'Dunmore');
  const description = 'Toast </script> Recipe from Dunmore';
  // These fields have fallbacks instead of being omitted: null for the image and an empty
  // category.
  const fields = { image: [null], author: { '@type': 'Organization', name: 'Dunmore' }, recipeCategory: '' };
  const start = { '@context': 'https://schema.org/', '@type': 'Recipe' };
  expect(read()).toEqual({ ...start, name: minimalRecipe.name, description, ...fields });
  expect(getJsonLdScripts()[0]?.text).not.toContain('<');
  // Reuses the script element of the recipe. Its text is replaced as a whole, so no recipe field
  // may remain.
  setProductJsonLd({ name: '<b>Milk</b>' } as StoreProduct, 'Dunmore');
  expect(read()).toEqual({ ...start, '@type': 'Product', name: 'Milk', description: 'Milk on Dunmore', image: [] });
  // Entries without `id` are dropped before numbering, those without `href` after it. The ids 1, 2
  // and 3 get the positions 1, 2 and 3, and then position 2 is removed.
  setItemListJsonLd([{ id: 1, href: '/a' }, {}, { id: 2 }, { id: 3, href: '/c' }]);
  expect(read().itemListElement.map(({ position }: { position: number }) => position)).toEqual([1, 3]);
});

test.each(['{"name":"of the header"}', 'broken'])('does not change structured data of the site header: %s', (text) => {
  document.head.append(Object.assign(document.createElement('script'), { type: 'application/ld+json', text }));
  setRecipeJsonLd(minimalRecipe);
  removeJsonLdScript();
  expect([...getJsonLdScripts()].map((script) => script.text)).toEqual([text]);
});
