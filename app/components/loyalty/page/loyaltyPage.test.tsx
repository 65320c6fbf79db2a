/*
 * Runs the loyalty page inside an opened shop and checks what the shopper sees and which card
 * lists are sent. `openPage` prepares the shop and watches `fetch`. The shopper `noah` starts
 * without a card and `emma` with one, which decides between the cases for a first and a further
 * card.
 */
import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { ConfigLayer } from '../../../shell/config/config';
import { clickButton, openShop } from '../../../testing';

const PAGE = '/account/loyalty';
/**
 * The form for adding and the form for changing a number have separate switches, and several tests
 * need both.
 */
const open = { loyalty: { disableAddCard: false, enableLoyaltyNumberEditing: true } };
const noah = { signedIn: 'noah', storeId: 312, intent: 'pickup' } as const;
const emma = { signedIn: 'emma', storeId: 312 } as const;

function openPage(config: ConfigLayer, shopper: typeof noah | typeof emma, phone = false) {
  const shop = openShop(PAGE, { profile: { config }, shopper, phone });
  const sent = vi.spyOn(globalThis, 'fetch');
  // Evaluated when called, so it covers requests sent after `openPage`. Failed PUT requests are
  // included.
  const cardsSent = () => sent.mock.calls.flatMap(([, init]) => (init?.method === 'PUT' ? [String(init.body)] : []));
  return { ...shop, cardsSent };
}

test('a first card can be added and changed', async () => {
  const { sandbox, cardsSent } = openPage(open, noah);
  const field = await screen.findByRole('textbox', { name: 'Enter Gather & Gain Rewards' });
  // Too short for the configured pattern, so the form reports an error and sends nothing.
  await userEvent.type(field, '4001{Enter}');
  await screen.findByText('Card number is invalid');
  // Appends to the rejected '4001', which is still in the field, and so completes '400100200398'.
  await userEvent.type(field, '00200398');
  // Affects just the first save: the second click succeeds with the same number, which the form
  // has kept.
  sandbox.fail('PUT /loyalty_cards', 400, 1, { message: 'This card belongs to somebody else.' });
  await clickButton('Add Card');
  await screen.findByText('This card belongs to somebody else.');
  await clickButton('Add Card');
  await screen.findByText('Card added successfully!');
  // Index 1 is the second attempt, because the failed request was recorded at index 0.
  expect(JSON.parse(cardsSent()[1] ?? '')).toEqual({
    loyalty_cards: [{ card_number: '400100200398', primary_card: true }],
  });

  // Deletes the final 8 and types 7, so the number changes from 400100200398 to 400100200397.
  await userEvent.type(await screen.findByDisplayValue('400100200398'), '{Backspace}7{Enter}');
  await screen.findByText('Card updated successfully!');
  expect(within(screen.getByRole('article')).getByText('400100200397')).toBeTruthy();
});

test('further cards are linked to the first one', async () => {
  const { cardsSent } = openPage({ ...open, hasMultipleLoyaltyCards: true }, emma);
  const field = await screen.findByRole('textbox', { name: 'Enter Gather & Gain Rewards' });
  await userEvent.type(field, '400100200398{Enter}');
  await screen.findByRole('row', { name: 'Linked 400100200398' });
  const [first, second] = JSON.parse(cardsSent()[0] ?? '').loyalty_cards;
  // The request carries the whole list: the first card must keep fields such as its balance, and
  // the new one must not be marked as primary.
  expect([first.points_balance, second]).toEqual([1234, { card_number: '400100200398' }]);
});

test('a card linked on another device is kept', async () => {
  const { services } = openPage({ ...open, hasMultipleLoyaltyCards: true }, emma);
  const field = await screen.findByRole('textbox', { name: 'Enter Gather & Gain Rewards' });
  const loyalty_cards = [...(services.auth.user?.loyalty_cards ?? []), { card_number: '400100200311' }];
  // Sent directly and not through `updateLoyaltyCards`, as another device would do. Saving the
  // next card has to reload the list first, or its request would drop this card.
  await services.http.request('PUT', ['loyalty_cards'], { body: { loyalty_cards } });
  await userEvent.type(field, '400100200398{Enter}');
  await screen.findByRole('row', { name: 'Linked 400100200398' });
  screen.getByRole('row', { name: 'Linked 400100200311' });
  // A card that is linked already is not added again.
  await userEvent.clear(field);
  await userEvent.type(field, '400100200311{Enter}');
  await screen.findByText('Card added successfully!');
  // `getByRole` throws on more than one match, so this also proves that the card is not listed
  // twice.
  screen.getByRole('row', { name: 'Linked 400100200311' });
});

test('on phones other sections replace the card until they are closed', async () => {
  const { services } = openPage(open, emma, true);
  await clickButton('Manage Gather & Gain Rewards');
  await screen.findByRole('dialog', { name: 'Manage Gather & Gain Rewards' });
  await clickButton('Hide section');
  const card = await screen.findByRole('dialog', { name: 'Gather & Gain Rewards' });
  // After the return, the focus is on the first section button and not on the close button.
  expect(document.activeElement?.textContent).toBe('Manage Gather & Gain Rewards');
  await userEvent.click(within(card).getByRole('button', { name: 'Modal close' }));
  // Closing the card view itself leaves the page, unlike closing a section.
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.home'));
});

test('a shopper without a card sees information about the program, or only the invitation', async () => {
  const { services } = openPage({}, noah, true);
  await screen.findByText(/Have you loaded your offers/);
  await clickButton('Hide section');
  // With no card to go back to, 'Hide section' leaves the page at once.
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.home'));
  // Takes effect on the next visit, because `isInvited` reads the config when it is called.
  services.config.loyalty.enableLoyaltyOptIn.loyaltyPage = true;
  await services.router.stateService.go('main.account.loyalty');
  await screen.findByText('Save Big With Our Gather & Gain Program!');
  screen.getByRole('button', { name: 'Get Started' });
  expect(screen.queryByText(/Have you loaded your offers/)).toBeNull();
});

test('with a storefront account, "Add Loyalty Card" opens the form for the card number', async () => {
  // The invitation is enabled here, yet the form is expected, since the enrollment method also has
  // a say.
  const loyalty = { ...open.loyalty, enableLoyaltyOptIn: { loyaltyPage: true } };
  openShop('/shop/coupons', { profile: { config: { auth: { serviceName: '' }, loyalty } }, shopper: noah });
  await clickButton('Add Loyalty Card');
  await screen.findByRole('textbox', { name: 'Enter Gather & Gain Rewards' });
});

test('continuity offers are filtered by progress, and starting one changes its filter', async () => {
  openPage({ enableContinuityOffers: true, continuityOffers: { numberOfOffersToShow: 2 } }, emma);
  await screen.findByRole('button', { name: 'All (3)' });
  // Only two of the three offers are visible until the limit is raised.
  expect(screen.getAllByRole('button', { name: 'Start' })).toHaveLength(2);
  await clickButton('Show More');
  // The third button exists only after 'Show More'.
  await userEvent.click(screen.getAllByRole('button', { name: 'Start' })[2] as Element);
  await clickButton('In Progress (1)');
  expect(screen.queryByRole('button', { name: 'Start' })).toBeNull();
  await clickButton('Completed (0)');
  await screen.findByText('No offers were found');
});

test('a URL parameter opens the promo code dialog', async () => {
  const { services } = openShop('/404', { shopper: emma });
  await services.auth.ready();
  // The spy has to be in place before the navigation, because the page opens the dialog in an
  // effect on arrival.
  const openPromoCode = vi.spyOn(services.promoCodeService, 'open');
  await services.router.stateService.go('main.account.loyalty', { enterPromoCode: 'true' });
  await waitFor(() => expect(openPromoCode).toHaveBeenCalledOnce());
});
