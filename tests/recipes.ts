import assert from 'node:assert/strict';
import { journey } from './harness/journey';

const EMMA = { signedIn: true, intent: 'pickup' } as const;
const SOUP = 'Chicken Tortilla Soup';

journey(
  'a recipe is found, shopped, kept and cooked',
  async ({ page, open, isPhone }) => {
    await open('/shop/recipes', EMMA);
    // A change of page closes the search's suggestions.
    await page.getByText('All Recipes').first().waitFor();
    await page.getByPlaceholder('What can we help you find?').pressSequentially('avocado');
    await page.getByRole('option', { name: /In recipes/ }).click();
    await page.getByRole('heading', { name: /^\d+ results for "avocado"$/ }).waitFor();
    await page
      .locator('article')
      .getByRole(isPhone ? 'button' : 'link', { name: SOUP })
      .last()
      .click();
    const recipe = isPhone ? page.getByRole('dialog', { name: 'Recipe Details' }) : page.getByRole('main');
    await recipe.getByRole('heading', { name: SOUP }).waitFor();

    if (isPhone) await recipe.getByRole('button', { name: 'Shop Ingredients' }).click();
    const goods = isPhone ? page.getByRole('dialog', { name: 'Shop This Recipe' }) : recipe;
    await goods
      .getByRole('group', { name: /Hass Avocado/ })
      .getByRole('button', { name: /^Add/ })
      .click();
    if (isPhone) await goods.getByRole('button', { name: 'Modal close' }).last().click();

    await recipe.getByText(/^Want to make this\?/).waitFor();
    // On desktops the question has a button of its own.
    await recipe.getByRole('button', { name: 'Save Recipe' }).first().click();
    await recipe.getByRole('button', { pressed: true }).first().waitFor();

    if (isPhone) await recipe.getByRole('tab', { name: 'Directions' }).click();
    await recipe.getByRole('button', { name: 'Enter Cooking Mode' }).click();
    const stove = page.getByRole('dialog', { name: 'Cooking Mode' });
    if (isPhone) {
      const next = stove.getByRole('button', { name: 'Next' });
      // As it is once the window has grown to its size.
      const height = await next.evaluate((button) => (button as HTMLElement).offsetHeight);
      assert.ok(height >= 64, 'Wet hands need large buttons');
      for (let step = 2; step <= 4; step++) {
        await next.click();
        await stove.getByRole('heading', { name: `Step ${step}/4` }).waitFor();
      }
      await next.waitFor({ state: 'detached' });
    } else await stove.getByRole('checkbox').first().check();
  },
  { profile: 'recipes' },
);

journey(
  'a review tells by which device it was written',
  async ({ page, open }) => {
    await open('/product/701/spaghetti?tab=reviews', EMMA);
    await page.getByRole('radio', { name: /^5/ }).check();
    await page.getByLabel('Tell Us What You Thought').fill('Holds the sauce.');
    const sent = page.waitForRequest(/review\/create/);
    await page.getByRole('button', { name: 'Submit Review' }).click();
    assert.match((await sent).postDataJSON().fingerprint, /^device-\d+$/);
    await page.getByText(/^Thank you for rating!/).waitFor();
  },
  { profile: 'recipes', only: 'phone' },
);
