// @ts-expect-error: it comes without types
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
const read = () => JSON.parse(getJsonLdScripts()[0]?.text ?? 'null');

interface Issue {
  severity: string;
  issueMessage: string;
}

/** What search engines would refuse. */
async function faultsOf(data: Record<string, unknown>) {
  const issues: Issue[] = await new Validator().validate({ jsonld: { [String(data['@type'])]: [data] } });
  return issues.filter(({ severity }) => severity === 'ERROR').map(({ issueMessage }) => issueMessage);
}

test.each([
  // It could be told the price as well.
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
  // The validator knows lists of breadcrumbs alone, which have names.
  ['/shop/recipes/categories/21', 'ItemList', ['itemListElement'], [expect.stringContaining('"name" is missing')]],
])('%s is described to search engines, until it is left', async (address, type, fields, known) => {
  const { services } = openShop(address, { shopper });
  await vi.waitFor(() => expect(read()).toMatchObject({ '@type': type }), 20_000);
  expect(Object.keys(read())).toEqual(['@context', '@type', ...fields]);
  expect([...new Set(await faultsOf(read()))]).toEqual(known);
  if (type === 'ItemList') {
    const [{ url, position }] = read().itemListElement;
    expect([position, url]).toEqual([1, `${window.location.origin}/recipes/9001/spaghetti-with-roasted-tomatoes`]);
    // The next page's own data stay.
    await services.router.stateService.go('main.product', { id: '175' });
    expect(read()).toMatchObject({ '@type': 'Product' });
  }
  await services.router.stateService.go('main.404');
  expect(getJsonLdScripts()).toHaveLength(0);
});

const bare: Recipe = { id: 1, name: 'Toast </script>', preparation_information: { preparation_time: 0 } };

test('what nobody knows isn’t told, and no text ends the script', () => {
  setRecipeJsonLd(bare, 'Dunmore');
  const description = 'Toast </script> Recipe from Dunmore';
  const fields = { image: [null], author: { '@type': 'Organization', name: 'Dunmore' }, recipeCategory: '' };
  const start = { '@context': 'https://schema.org/', '@type': 'Recipe' };
  expect(read()).toEqual({ ...start, name: bare.name, description, ...fields });
  expect(getJsonLdScripts()[0]?.text).not.toContain('<');
  setProductJsonLd({ name: '<b>Milk</b>' } as StoreProduct, 'Dunmore');
  expect(read()).toEqual({ ...start, '@type': 'Product', name: 'Milk', description: 'Milk on Dunmore', image: [] });
  setItemListJsonLd([{ id: 1, href: '/a' }, {}, { id: 2 }, { id: 3, href: '/c' }]);
  expect(read().itemListElement.map(({ position }: { position: number }) => position)).toEqual([1, 3]);
});

test.each(['{"name":"of the header"}', 'broken'])('data of others stay as they are: %s', (text) => {
  document.head.append(Object.assign(document.createElement('script'), { type: 'application/ld+json', text }));
  setRecipeJsonLd(bare);
  removeJsonLdScript();
  expect([...getJsonLdScripts()].map((script) => script.text)).toEqual([text]);
});
