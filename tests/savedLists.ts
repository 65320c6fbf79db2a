/*
 * Takes one signed-in shopper through the life of a saved list: created on a product page, added
 * to the cart as a whole, then deleted in the account area.
 */
import assert from 'node:assert/strict';
import { journey } from './harness/journey';
import { nextCartResponse } from './harness/steps';

const shopper = { signedIn: true, intent: 'pickup', storeId: 312 } as const;

journey(
  'a list can be created from a product, added to the cart, and deleted after a confirmation',
  async ({ page, open }) => {
    await open('/product/101/gala-apples', shopper);
    await page.getByRole('button', { name: 'Add to Save for Later Lists' }).first().click();
    await page.getByPlaceholder('Enter New List Name').fill('Pie');
    await page.getByRole('button', { name: 'Create list' }).click();
    await page.getByRole('link', { name: 'Edit Pie' }).click();
    await page.getByRole('checkbox', { name: 'Select All' }).check();
    // Starts waiting before the click, so that a quick cart response can't be missed.
    const added = nextCartResponse(page);
    await page.getByRole('button', { name: 'Add to Cart' }).click();
    const { items } = await (await added).json();
    assert.deepEqual(
      items.map(({ id }: { id: number }) => id),
      [101],
    );

    await open('/account/lists');
    const remove = page.getByRole('button', { name: 'Delete list Pie' });
    // “Cancel” has to come first: the list must survive it, so that “OK” can delete it in the
    // second round.
    for (const [answer, remains] of [
      ['Cancel', true],
      ['OK', false],
    ] as const) {
      await remove.click();
      await page.getByRole('button', { name: answer, exact: true }).click();
      await remove.waitFor({ state: remains ? 'visible' : 'detached' });
    }
  },
);
