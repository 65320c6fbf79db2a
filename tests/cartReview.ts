/*
 * Runs the same cart scenario against two profiles. It saves a note on one product, reloads the
 * page to see that the note outlives it, and then removes the other product after cancelling once.
 * Phone and desktop reach the note field in different ways, but both finish with "Green ones", so
 * the checks after the reload share that text.
 */
import type { Page } from 'playwright-core';
import { journey, type Shopper } from './harness/journey';
import { expectEventually, nextCartResponse } from './harness/steps';

const SHOPPER: Shopper = {
  signedIn: 'emma',
  intent: 'pickup',
  cart: [
    { id: 112, quantity: 3 },
    { id: 1204, quantity: 1 },
  ],
};

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const line = (page: Page, name: string) => page.locator('.review-line').filter({ hasText: name });

for (const [layout, profile] of [
  ['newer', 'inAppCheckout'],
  ['classic', 'olderCheckout'],
] as const)
  journey(
    `${layout} cart page: a note is saved, and removing the last item asks for confirmation`,
    async ({ page, open, isPhone }) => {
      await open('/checkout/cart', SHOPPER);
      const bananas = line(page, 'Bananas');
      await bananas.waitFor();
      if (isPhone) {
        const write = async (note: string) => {
          await button(page, /cart actions/).click();
          await button(page, 'Notes & Substitutions').click();
          await bananas.getByPlaceholder('Add a note...').fill(note);
        };
        // Each round leaves the form differently: the page's back button, the browser history,
        // then "Done". The field must open again each time, and the last text has to win.
        await write('Ripe ones');
        await button(page, /back/i).first().click();
        await write('Red ones');
        await page.goBack();
        await write('Green ones');
        // Listening starts before the click, because a quick response could otherwise pass
        // unnoticed.
        const done = nextCartResponse(page);
        await button(page, 'Done').click();
        await done;
      } else {
        await bananas.getByRole('button', { name: 'Add a note' }).click();
        await page.keyboard.type('Green ones');
        const done = nextCartResponse(page);
        await page.keyboard.press('Enter');
        await done;
      }
      await page.reload();
      await bananas.waitFor();
      if (isPhone) {
        await button(page, /cart actions/).click();
        await button(page, 'Notes & Substitutions').click();
        await expectEventually(() => bananas.getByRole('textbox').inputValue(), 'Green ones');
        // `h1:focus` matches while the heading has the focus, so this checks the moved focus along
        // with the text.
        const heading = () => page.locator('h1:focus').textContent();
        await expectEventually(heading, 'Edit Notes & Substitutions');
        await button(page, 'Done').click();
        await expectEventually(heading, 'Review Cart');
      } else await bananas.getByText('Green ones').waitFor();

      const paper = line(page, 'Toilet Paper');
      await paper.getByRole('button', { name: /from my cart$/ }).click();
      await paper.getByRole('button', { name: 'Cancel' }).click();
      await paper.getByRole('button', { name: /^Remove item/ }).click();
      // Without `exact`, the name would also match longer labels that contain "Remove".
      await paper.getByRole('button', { name: 'Remove', exact: true }).click();
      await paper.waitFor({ state: 'detached' });
      await bananas.waitFor();
    },
    { profile },
  );
