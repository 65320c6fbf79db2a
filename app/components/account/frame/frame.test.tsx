/*
 * Tests the account frame from the outside: its menu, breadcrumbs, heading and focus, the opening
 * of pages while a request hangs, and the removal dialog for the EBT card. The first test
 * registers its own small pages with `accountPage`, so it doesn't depend on the content of real
 * ones.
 */
import { screen, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { openShop, startServices } from '../../../testing';
import { AccountMenuService } from './accountMenuService';
import { accountPage, useAccountHeading } from './accountPage';
import { RemoveEbtCardDialog } from './RemoveEbtCardDialog';

/**
 * Its heading differs from the title of its state, so the test can tell the two apart.
 */
function Diary() {
  useAccountHeading('Monday');
  return <p>Dear diary</p>;
}

const shopper = { signedIn: true, storeId: 312 };

test('an account page shows menu and breadcrumbs, and may set its own heading', async () => {
  const { services } = openShop('/account', { shopper });
  // Only two of the four entries may appear as links: Poems points to a state that is not
  // registered, and the `ngIf` of Secrets returns false. The mock and the states are in place
  // before the first `await`, so the lazily loaded frame already finds them.
  vi.spyOn(services.get(AccountMenuService), 'getAccountMenuItems').mockReturnValue([
    { label: 'Diary', sref: 'main.account.diary', id: 'account-menu-main-account-diary' },
    { label: 'Poems', sref: 'main.account.poems' },
    { label: 'Secrets', onClick: () => {}, ngIf: () => false },
    { label: 'Letters', extLink: 'https://letters.example' },
  ]);
  const { router } = services;
  router.stateRegistry.register({
    name: 'main.account.diary',
    url: '/diary',
    data: { title: 'Diary' },
    ...accountPage(Diary),
  });
  router.stateRegistry.register({ name: 'main.account.notes', data: { title: 'Notes' }, ...accountPage(() => null) });
  const menu = await screen.findByRole('navigation', { name: 'Account' });
  const entries = within(menu).getAllByRole('link');
  expect(entries.map(({ textContent }) => textContent)).toEqual(['Diary', 'Letters']);
  expect(screen.queryByRole('navigation', { name: 'breadcrumbs' })).toBeNull();

  entries[0]?.click();
  await screen.findByRole('heading', { name: 'Monday', level: 1 });
  expect(entries[0]?.getAttribute('aria-current')).toBe('page');
  // The heading set by the page changes neither the document title nor the last breadcrumb, which
  // both come from `data.title`.
  expect(document.title).toBe('Diary | Dunmore');
  expect(screen.getByRole('navigation', { name: 'breadcrumbs' }).textContent).toBe('Account DetailsDiary');

  // Notes the text of the first element that gets the focus after the navigation. The text is
  // taken during the event, as the element may change later.
  const onFocusIn = vi.fn(({ target }: FocusEvent) => (target as Element).textContent);
  document.addEventListener('focusin', onFocusIn, { once: true });
  await router.stateService.go('main.account.notes');
  // Leaving the diary clears its heading, otherwise this page would still be called Monday.
  await screen.findByRole('heading', { name: 'Notes', level: 1 });
  expect(onFocusIn).toHaveReturnedWith('Notes');
});

test.each([
  ['profile', 'GET /loyalty_cards', 'noah'],
  ['substitutions', 'GET /item_comments', 'emma'],
  ['order-history/order/7001', 'GET /categories', 'emma'],
  ['order-history/order/7001/edit', 'GET /categories', 'emma'],
] as const)('%s opens although there is no response to %s', async (page, route, signedIn) => {
  const { sandbox, services } = startServices('/faq', { shopper: { signedIn, storeId: 312 } });
  // The promise never settles, so a page that waited for this response before opening would never
  // become the current state.
  sandbox.respondWith(route, () => new Promise(() => {}), Infinity);
  await services.auth.ready();
  // The navigation starts only now, when the stub is in place and the shopper is signed in.
  services.getHistory().push(`/account/${page}`);
  // The dot at the end demands a child state; `main.account` alone would not match.
  const isOpen = () => expect(services.router.globals.current.name).toMatch(/^main\.account\./);
  await vi.waitFor(isOpen, 5000);
});

test('the dialog stays open if the EBT card could not be removed', async () => {
  const user = userEvent.setup();
  const { services } = openShop('/account', { shopper });
  const { ebtCardService, modals } = services;
  await screen.findByRole('navigation', { name: 'Account' });
  Object.assign(ebtCardService, { lastFourEbtDigits: '4321', instrumentId: '1' });
  // Rejects only the first call. The second click reaches the real method.
  vi.spyOn(ebtCardService, 'removeEbtCard').mockRejectedValueOnce(new Error());
  const { result } = modals.open(() => RemoveEbtCardDialog, {});
  await screen.findByText(/ending in 4321/);
  const remove = () => user.click(screen.getByRole('button', { name: 'Remove Card' }));
  await remove();
  await screen.findByText('Your card could not be removed. Please try again.');
  await remove();
  // Settles when the dialog is closed, so the test would time out here if the second attempt left
  // it open.
  await result;
});
