/*
 * Tests the recipe services directly and the recipe page through a whole shop, both against a
 * sandbox that answers the HTTP requests. Service tests start with `startServices` and wait for
 * the login state before they act. Page tests use `openShop` or `openRecipe` and check what the
 * shopper sees. Sandbox answers must be registered before the action that sends the request.
 */
import { act, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { Recipe } from '../../../shared/records/recipe';
import { openShop, type ShopOptions, startServices } from '../../../testing';
import { RecipeCategoriesService } from './recipeCategoriesService';
import { SavedRecipesService } from './savedRecipesService';

const emma = { signedIn: true, intent: 'pickup' } as const;
/**
 * Recipe 9001 comes from the sandbox, with a saved count of 7. Recipe 7 is the one that `recipe`
 * builds.
 */
const PAGE = '/recipes/9001';

/**
 * Waits for the button, because pages and dialogs are loaded asynchronously.
 */
const button = (name: string | RegExp) => screen.findByRole('button', { name });
const recipe = (fields: Partial<Recipe> = {}): Recipe => ({
  id: 7,
  name: 'Toast',
  preparation_information: { total_time: 30, preparation_time: 60, cook_time: 0, serving_size: 1 },
  ...fields,
});

/** Opens the page of a recipe with the given fields. */
async function openRecipe(fields: Partial<Recipe>, options: ShopOptions = {}) {
  // Starts on an unrelated page, so that the answer for recipe 7 is in place before the recipe
  // page requests it. `options` come last and can override the profile and the shopper.
  const shop = openShop('/404', { profile: 'recipes', shopper: emma, ...options });
  await screen.findByRole('heading', { name: 'Page not found' });
  shop.sandbox.respondWith('GET /recipes/7', () => Response.json(recipe(fields)));
  await act(() => shop.services.router.stateService.go('main.recipes.details', { recipeId: '7' }));
  return shop;
}

test('`RecipeCategoriesService` builds a category tree with inherited images', async () => {
  const { services, sandbox } = startServices('/404');
  await services.auth.ready();
  const header = (medium: string) => ({ header: { medium }, tile: '' });
  // "Baked" has no image of its own and two parents with a header. It must get the one of
  // "Dinner", because `getImages` searches from the root down. No parent has a tile, so that stays
  // empty.
  const items = [
    { id: 1, name: 'Dinner', level: 0, images: header('dinner') },
    { id: 2, name: 'Pasta', level: 1, parent_id: 1, images: header('pasta'), tags: ['vegan', 'unknown'] },
    { id: 3, name: 'Baked', level: 2, parent_id: 2, images: { header: '', tile: '' } },
  ];
  sandbox.respondWith('GET /recipe_categories', () => Response.json({ items }), 9);
  const request = vi.spyOn(services.http, 'request');
  const service = await services.get(RecipeCategoriesService).fetch();
  // The second call must be answered from the cache, which requires that both categories and tags
  // are non-empty after the first.
  await service.fetch();
  const requestedPaths = request.mock.calls
    .map(([, path]) => path.toString())
    .filter((path) => path.startsWith('recipe'));
  // One request each, despite two calls. The path arrays are joined by commas in `toString`.
  expect(requestedPaths).toEqual(['recipe_categories', 'recipes,tags']);
  // The id is a string here and a number in the data; `sameId` has to match both.
  const baked = service.getCategoryFromId('3');
  expect(baked).toMatchObject({ images: header('dinner'), department: { name: 'Dinner' } });
  expect(service.getParents(baked as never).map(({ name }) => name)).toEqual(['Dinner', 'Pasta']);
  // The tag "unknown" isn't configured, so it is dropped instead of being shown without a name.
  expect(service.getCategoryFromId(2)).toMatchObject({ tags: [{ id: 'vegan' }], children: [{ name: 'Baked' }] });
  // An unknown id gives the virtual root, whose only child is "Dinner".
  expect(service.getCategoryFromId('none')).toEqual({ level: null, children: [service.categories[0]] });
});

test('`toggle` changes the state after a successful request only, and logs it', async () => {
  const { services, sandbox } = startServices('/404', { shopper: emma });
  await services.auth.ready();
  const saved = services.get(SavedRecipesService);
  const logSegmentEvent = vi.spyOn(services.analytics, 'logSegmentEvent');
  const toast = recipe({ id: 9001 });
  sandbox.fail('POST /recipes/saved/9001', 400);
  // Doesn't reject although the request fails, since `toggle` catches the error. The state and the
  // log must stay untouched.
  await saved.toggle(toast, 3);
  expect([saved.isSaved(9001), logSegmentEvent.mock.calls]).toEqual([false, []]);
  // An error dialog is open.
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(1));
  // The same call again, now with a successful request.
  await saved.toggle(toast, 3);
  expect(saved.savedRecipesList).toEqual([toast]);
  expect(logSegmentEvent).toHaveBeenLastCalledWith('recipe.save_recipe', {
    is_saved: true,
    recipe_details: expect.objectContaining({ id: 9001, position: 3 }),
  });
  // The recipe is saved at this point, so this call removes it.
  await saved.toggle(toast);
  expect(saved.isSaved('9001')).toBe(false);
  // The response was created before the change.
  sandbox.respondWith('GET /recipes/saved', async () => {
    // Saves the recipe while the request for the list is pending. `changeCount` was 2 when the
    // request started (one save, one removal) and is 3 when the empty list arrives, so
    // `getSavedRecipes` must discard that list and fetch again.
    await saved.toggle(toast);
    return Response.json({ items: [] });
  });
  await saved.getSavedRecipes();
  expect(saved.isSaved(9001)).toBe(true);
  // A failed request gives `null` and leaves the known recipes as they are.
  sandbox.fail('GET /recipes/saved', 500);
  expect(await saved.getSavedRecipes()).toBeNull();
});

test('`toggle` doesn’t remove a recipe that turns out to be saved after the login', async () => {
  const { services, sandbox } = startServices('/404', { shopper: { intent: 'pickup' } });
  await expect.poll(() => services.router.globals.current.name).toBe('main.404');
  const saved = services.get(SavedRecipesService);
  const request = vi.spyOn(services.http, 'request');
  // Simulates a guest who closes the login. `toggle` must end without sending anything.
  const open = vi.spyOn(services.registrationService, 'open').mockRejectedValueOnce('closed');
  await saved.toggle(recipe());
  expect(request).not.toHaveBeenCalled();
  sandbox.respondWith('GET /recipes/saved', () => Response.json({ items: [recipe()] }));
  // Simulates a login that loads the saved recipes. `toggle` decided to save before the login, and
  // finds the recipe saved afterwards, so it must return without a POST or DELETE.
  open.mockImplementationOnce(() => saved.getSavedRecipes());
  await saved.toggle(recipe());
  expect(request.mock.calls.filter(([method]) => method !== 'GET')).toEqual([]);
  expect(saved.isSaved(7)).toBe(true);
});

test('saves the recipe after a login on another site', async () => {
  const guest = startServices('/404', { shopper: { intent: 'pickup' } }).services;
  await guest.auth.ready();
  const leaving = new Promise<void>((leave) => {
    // This promise never settles, like a page that is being left. The cleanup in `requireLogin`
    // therefore doesn't run, and the recipe stays in the storage.
    vi.spyOn(guest.dunmoreIdpService, 'init').mockImplementation(() => {
      leave();
      return new Promise(() => {});
    });
  });
  // Not awaited, because it can't finish while the login is pending.
  void guest.get(SavedRecipesService).toggle(recipe({ id: 9001 }));
  await leaving;
  const storedEntries = Object.entries(localStorage).filter(([key]) => key.startsWith('ls.'));

  const { services } = startServices('/404', { shopper: emma });
  // Hands the guest's entries to the second shop, as if the browser had returned from the login.
  // They include the recipe and the login context, and `saveRecipeAfterLogin` needs both.
  for (const [key, value] of storedEntries) localStorage.setItem(key, value);
  await services.auth.ready();
  const saved = services.get(SavedRecipesService);
  // Saves the stored recipe first and fetches the list afterwards.
  await saved.getSavedRecipes();
  expect(saved.isSaved(9001)).toBe(true);
});

test('the recipe page shows times, breadcrumbs and saved count', async () => {
  await openRecipe({
    saved_count: 0,
    categories: [
      { id: 1, name: 'Bread' },
      { id: 2, name: 'Warm' },
    ],
  });
  const facts = [...document.querySelectorAll('.recipe-meta > div')].map(({ textContent }) => textContent);
  // 30 and 60 both show as 1 min, and the cooking time of 0 is left out.
  expect(facts).toEqual(['Ready In:1 min', 'Prep:1 min', 'Servings:1']);
  // The URL has no category ids, so the breadcrumbs contain all categories of the recipe.
  expect(within(screen.getByRole('navigation', { name: /breadcrumb/i })).getByText('Warm')).toBeTruthy();
  expect(document.title).toBe('Toast | Dunmore');
  screen.getByText('Be the first to save this!');
});

test('shows the recipe while the request for saved recipes is pending', async () => {
  const { sandbox } = openShop(PAGE, { profile: 'recipes', shopper: emma });
  // Far longer than `findByText` waits, so the test fails if the page depends on this response.
  sandbox.delay('GET /recipes/saved', 60_000);
  expect(await screen.findByText('Saved by 7 people')).toBeTruthy();
});

test('suggests saving the recipe after a product was added, until the prompt is closed', async () => {
  const { services } = openShop(PAGE, { profile: 'recipes', shopper: emma });
  await screen.findByText('Saved by 7 people');
  const add = (quantity: number) =>
    act(() => services.rootScope.broadcast('cartService', 'add', { quantity } as never, quantity));
  const prompt = () => screen.queryByText('Want to make this? Save this for later!');
  // An added item with quantity 0 must not trigger the prompt.
  add(0);
  expect(prompt()).toBeNull();
  add(1);
  expect(prompt()).toBeTruthy();
  await userEvent.click(within(prompt()?.parentElement as HTMLElement).getByRole('button', { name: 'Close' }));
  // Closing is final while the recipe stays open, even if more products are added.
  add(2);
  expect(prompt()).toBeNull();
  await userEvent.click(await button('Save Recipe'));
  // The fetched count of 7 doesn't include this shopper, so saving gives 7 + 1 - 0 = 8.
  await screen.findByText('Saved by 8 people');
  expect((await button('Saved')).getAttribute('aria-pressed')).toBe('true');
});

test('does not suggest saving a saved recipe', async () => {
  const { services } = openShop(PAGE, { profile: 'recipes', shopper: emma });
  await userEvent.click(await button('Save Recipe'));
  // The broadcast must wait for the saved state, or the prompt would be shown rightly.
  await button('Saved');
  act(() => services.rootScope.broadcast('cartService', 'add', { quantity: 1 } as never, 1));
  expect(screen.queryByText('Want to make this? Save this for later!')).toBeNull();
});

test('shows no "Shop Ingredients" button if there is only a meal kit', async () => {
  const { sandbox, services } = await openRecipe({}, { phone: true });
  const kit = await services.productsService.getProduct(701);
  // `hasProducts` ignores the group `mealkit`, so `openProducts` is undefined for this recipe.
  sandbox.respondWith('GET /recipes/7', () => Response.json(recipe({ products: { mealkit: [kit] } })));
  await act(() => services.rootScope.reloadState());
  // Waits for the reloaded recipe, since the button is also missing before that.
  await screen.findByRole('heading', { name: 'Get The Meal Kit' });
  expect(screen.queryByRole('button', { name: 'Shop Ingredients' })).toBeNull();
});

test.each([
  [[], 'Step 1/0', []],
  [['Toast it.'], 'Step 1/1', []],
  [['Cut it.', 'Toast it.'], 'Step 1/2', ['Next']],
])('cooking mode shows %j step by step', async (directions, heading, buttons) => {
  await openRecipe({ directions }, { phone: true });
  await userEvent.click(await screen.findByRole('tab', { name: 'Directions' }));
  await userEvent.click(await button('Enter Cooking Mode'));
  const dialog = within(await screen.findByRole('dialog', { name: 'Cooking Mode' }));
  const title = await dialog.findByRole('heading', { name: heading });
  // Skips buttons without text, such as those that only have an icon.
  const names = () => dialog.getAllByRole('button').flatMap(({ textContent }) => textContent || []);
  expect(names()).toEqual(buttons);
  if (!buttons.length) return;
  await userEvent.click(dialog.getByRole('button', { name: 'Next' }));
  // The focus moves to the heading, which is the same element with a new text.
  await waitFor(() => expect(document.activeElement).toBe(title));
  expect([title.textContent, names()]).toEqual(['Step 2/2', ['Prev']]);
});

test('cooking mode stays open offline', async () => {
  const { services } = await openRecipe({ directions: ['Cut it.', 'Toast it.'] }, { phone: true });
  await userEvent.click(await screen.findByRole('tab', { name: 'Directions' }));
  await userEvent.click(await button('Enter Cooking Mode'));
  await userEvent.click(await button('Next'));
  window.dispatchEvent(new Event('offline'));
  // The router leaves the recipe page, but the dialog is opened with `staysOpenOffline` and must
  // keep its current step.
  await waitFor(() => expect(services.router.globals.current.name).toBe('offline'));
  await screen.findByText('No internet connection');
  screen.getByRole('heading', { name: 'Step 2/2' });
});

test('renders server data as plain text', async () => {
  // Would set `window.hit` if it were inserted as HTML. It fills the text fields of the recipe at
  // once.
  const attack = '<img src=x onerror="window.hit = 1">';
  const tags = { tags: [{ tag_name: attack, tag_display_name: attack }] };
  const categories = [{ id: attack, name: attack }];
  const texts = { name: attack, description: attack, ingredients: [attack], directions: [attack], tags, categories };
  await openRecipe({ ...texts, nutrients: [{ name: attack, quantity: 1, uom: attack }] });
  await screen.findByRole('heading', { level: 1, name: attack });
  // Guards the next check: the string must really be displayed in at least seven elements, or the
  // missing image would prove nothing.
  expect(screen.getAllByText(attack).length).toBeGreaterThan(6);
  expect(document.querySelector('img[onerror], img[src="x"]')).toBeNull();
});
