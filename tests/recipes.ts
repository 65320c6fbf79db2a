/*
 * Follows a recipe from the search to cooking, and sends a product review. On a phone, the recipe,
 * its ingredients and its directions are in dialogs and tabs; on a desktop, they are all in the
 * main part of the page. The journey therefore keeps the current container in a variable and looks
 * for everything inside it.
 */
import assert from 'node:assert/strict';
import { journey } from './harness/journey';

const EMMA = { signedIn: true, intent: 'pickup' } as const;
const SOUP = 'Chicken Tortilla Soup';

journey(
  'a recipe can be found, added to the cart, saved and cooked',
  async ({ page, open, isPhone }) => {
    await open('/shop/recipes', EMMA);
    // A page change would close the suggestions.
    await page.getByText('All Recipes').first().waitFor();
    // The keys are pressed one by one, as a shopper would type, instead of setting the value at
    // once.
    await page.getByPlaceholder('What can we help you find?').pressSequentially('avocado');
    await page.getByRole('option', { name: /In recipes/ }).click();
    await page.getByRole('heading', { name: /^\d+ results for "avocado"$/ }).waitFor();
    await page
      .locator('article')
      .getByRole(isPhone ? 'button' : 'link', { name: SOUP, exact: true })
      .last()
      .click();
    const recipe = isPhone ? page.getByRole('dialog', { name: 'Recipe Details' }) : page.getByRole('main');
    await recipe.getByRole('heading', { name: SOUP }).waitFor();

    if (isPhone) await recipe.getByRole('button', { name: 'Shop Ingredients' }).click();
    // On a desktop the ingredients are part of the recipe itself, so the same container is used
    // again.
    const ingredients = isPhone ? page.getByRole('dialog', { name: 'Shop This Recipe' }) : recipe;
    await ingredients
      .getByRole('group', { name: /Hass Avocado/ })
      .getByRole('button', { name: /^Add/ })
      .click();
    if (isPhone) await ingredients.getByRole('button', { name: 'Modal close' }).last().click();

    await recipe.getByText(/^Want to make this\?/).waitFor();
    // On a desktop, the text above has a second button.
    await recipe.getByRole('button', { name: 'Save Recipe' }).first().click();
    // The pressed state shows that the recipe was saved.
    await recipe.getByRole('button', { pressed: true }).first().waitFor();

    if (isPhone) await recipe.getByRole('tab', { name: 'Directions' }).click();
    await recipe.getByRole('button', { name: 'Enter Cooking Mode' }).click();
    const cookingMode = page.getByRole('dialog', { name: 'Cooking Mode' });
    if (isPhone) {
      const next = cookingMode.getByRole('button', { name: 'Next' });
      // `offsetHeight` is not affected by the dialog's opening animation.
      const height = await next.evaluate((button) => (button as HTMLElement).offsetHeight);
      assert.ok(height >= 64, 'The button is too small');
      // Step 1 is already shown, so three clicks lead to steps 2, 3 and 4. After “Step 4/4” the
      // button must be gone.
      for (let step = 2; step <= 4; step++) {
        await next.click();
        await cookingMode.getByRole('heading', { name: `Step ${step}/4` }).waitFor();
      }
      await next.waitFor({ state: 'detached' });
    } else await cookingMode.getByRole('checkbox').first().check();
  },
  { profile: 'recipes' },
);

journey(
  'a review is sent with the device fingerprint',
  async ({ page, open }) => {
    await open('/product/701/spaghetti?tab=reviews', EMMA);
    await page.getByRole('radio', { name: /^5/ }).check();
    await page.getByLabel('Tell Us What You Thought').fill('Holds the sauce.');
    // Waiting starts before the click, so that the request can't be missed.
    const sent = page.waitForRequest(/review\/create/);
    await page.getByRole('button', { name: 'Submit Review' }).click();
    assert.match((await sent).postDataJSON().fingerprint, /^device-\d+$/);
    await page.getByText(/^Thank you for rating!/).waitFor();
  },
  { profile: 'recipes', only: 'phone' },
);
