import { expect, test, vi } from 'vitest';
import type { Category, StoreProduct } from '../../../shared/records/product';
import { startServices } from '../../../testing';
import { switchMode } from '../../context/model/switchMode';
import { buildCategoryTree } from './categoryTree';
import { PurchasesCategoriesService } from './menuEntries';

const record = (id: string, parent_id: string | null, images: Category['images'] = { tile: '', header: '' }) =>
  ({ id, name: id, parent_id, level: 0, href: `/categories/${id}`, images }) as Category;

test('categories know their place, and take missing pictures from the nearest parent that has one', () => {
  const picture = { small: 's', medium: 'm', large: 'l' };
  const [dairy, milk, oat, lost] = buildCategoryTree([
    record('dairy', null, { tile: picture, header: '' }),
    record('milk', 'dairy', { tile: '', header: { medium: 'h' } }),
    record('oat', 'milk'),
    record('lost', 'gone'),
  ]);
  expect(oat).toMatchObject({
    parents: [dairy, milk],
    department: dairy,
    href: '/shop/categories/oat',
    images: { tile: picture, header: { medium: 'h' } },
  });
  expect(dairy).toMatchObject({ children: [milk], department: undefined, images: { tile: picture, header: '' } });
  expect(lost).toMatchObject({ parents: [], images: { tile: '', header: '' } });
});

test('callers share one request; whoever waits for an older answer gets the newest', async () => {
  const { services, sandbox } = startServices('/404');
  const { auth, catalogCategoriesService } = services;
  await auth.ready();
  sandbox.delay('GET /categories', 50);
  const asked = vi.spyOn(globalThis, 'fetch');
  const [one, other] = [catalogCategoriesService.fetchCategories(), catalogCategoriesService.fetchCategories()];
  const newest = catalogCategoriesService.fetchCategories(true);
  const count = () =>
    asked.mock.calls.filter(([input]) => String((input as Request).url ?? input).includes('/categories')).length;
  const lists = await Promise.all([one, other, newest]);
  expect(new Set(lists).size).toBe(1);
  expect(catalogCategoriesService.categories).toBe(lists[0]);
  expect(count()).toBe(2);
});

test('a failed request reaches its callers; menus keep what they show, and the next one asks again', async () => {
  const { services, sandbox } = startServices('/404');
  const { auth, catalogCategoriesService } = services;
  await auth.ready();
  await catalogCategoriesService.fetchCategories();
  sandbox.fail('GET /categories', 500);
  await expect(catalogCategoriesService.fetchCategories(true)).rejects.toMatchObject({ status: 500 });
  expect(catalogCategoriesService.categoryFromId('101')).toBeUndefined();
  expect(catalogCategoriesService.selectChildCategories('1').map(({ id }) => id)).toContain('101');
  await catalogCategoriesService.fetchCategories();
  expect(catalogCategoriesService.categoryFromId(101)?.department?.id).toBe('1');
});

test('menus keep their departments while another way of shopping is asked for, and when it is refused', async () => {
  const { services, sandbox } = startServices('/404', { shopper: { intent: 'pickup' } });
  const { auth, catalogCategoriesService } = services;
  await auth.ready();
  const departments = (await catalogCategoriesService.fetchCategories()).filter(({ parent_id }) => !parent_id);
  sandbox.fail('PATCH /user/context', 400);
  const switching = switchMode(services, 'delivery');
  expect(catalogCategoriesService.selectRootCategories()).toEqual(departments);
  expect(await switching).toBe(false);
  expect(catalogCategoriesService.selectRootCategories()).toEqual(departments);
});

test('items are grouped by department, what is in stock first; none is lost', async () => {
  const { catalogCategoriesService } = startServices('/404').services;
  const item = (id: number, category?: string, stock_level?: 0 | 3) => ({
    id,
    store_product: {
      categories: category ? [{ id: 1, name: category }] : undefined,
      availability: { stock_level },
    } as StoreProduct,
  });
  const { orderedCategories, categorizedProducts } =
    await catalogCategoriesService.getOrderedCategoriesAndProductsWithCategories([
      item(1, 'Fish Counter'),
      item(2, 'Bakery'),
      item(3, 'Fruits & Vegetables', 3),
      item(4, 'Fruits & Vegetables', 0),
      item(5),
    ]);
  expect(orderedCategories).toEqual(['Uncategorized', 'Fruits & Vegetables', 'Bakery', 'Fish Counter']);
  expect(categorizedProducts['Fruits & Vegetables']?.map(({ id }) => id)).toEqual([4, 3]);
});

test('the newest purchases are listed, and one of them fills the cart, once for two presses', async () => {
  const { services } = startServices('/404', {
    profile: { config: { maxPreviousPurchases: 2 } },
    shopper: { signedIn: true },
  });
  const { auth, cartService, http } = services;
  await auth.ready();
  const entries = await new PurchasesCategoriesService(services).fetch();
  const times = entries.map(({ name }) => Date.parse(name.replace(',', '')));
  expect(times).toHaveLength(2);
  expect(times).toEqual([...times].sort((one, other) => other - one));
  const request = vi.spyOn(http, 'request');
  const press = () => entries[0]?.pageHeaderButton?.onclick();
  await Promise.all([press(), press()]);
  expect(request.mock.calls.filter(([, path]) => String(path).startsWith('purchases'))).toHaveLength(1);
  expect(cartService.cart?.items.length).toBeGreaterThan(0);
});
