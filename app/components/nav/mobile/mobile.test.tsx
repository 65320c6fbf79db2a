/*
 * Tests the phone header and the slide-out menu, mostly in a whole shop opened at phone size. The
 * first test instead drives a MobileBarState of its own with a mocked router state. The others act
 * through events, messages and services, then check the DOM, the focus and the observable state.
 * Many checks wait, because scrolling is throttled, chunks load late and the focus moves in a
 * later turn.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { EventType } from '../../../platform/comm/eventType';
import { openShop } from '../../../testing';
import { MobileBarState } from './mobileBarState';

/**
 * Waits for both the page heading and the menu button, so that tests start with a rendered page
 * and header. Fields of `shopper` override the pickup intent.
 */
async function openPhone(shopper = {}) {
  const shop = openShop('/shop', { phone: true, shopper: { intent: 'pickup', ...shopper } });
  await screen.findByRole('heading', { level: 1 });
  await screen.findByRole('button', { name: 'Main Menu' });
  return shop;
}

test('checkout and list pages have a bar with a title and a back button', async () => {
  const { services } = await openPhone();
  const bar = new MobileBarState(services);
  const current = vi.spyOn(services.router.globals, 'current', 'get');
  // Puts the bar on the given page and returns what it shows there. The first value is `false` for
  // the default bar, otherwise the title.
  const on = (name: string, url = '') => {
    current.mockReturnValue({ name, url });
    // The mocked getter tells MobX nothing, so the location is replaced by an equal copy with a
    // new identity.
    services.getHistory().location = { ...services.getHistory().location };
    const { showAltNavBar, showSearchBar, inCheckoutConfirmationPage, title } = bar;
    return [showAltNavBar && title, showSearchBar, inCheckoutConfirmationPage];
  };
  expect(on('main.home')).toEqual([false, true, false]);
  expect(on('main.checkout.cart')).toEqual(['Cart', false, false]);
  // Confirmation has the title bar but, unlike the other checkout pages, keeps its search.
  expect(on('main.checkout.confirmation')).toEqual(['Checkout', true, true]);
  expect(on('main.inStoreList.review')).toEqual(['In-Store List', false, false]);
  // The bar is still on the list page, where the search shows only after a click. The second call
  // ends the search and hides it again.
  bar.focusSearch();
  expect(bar.showSearchBar).toBe(true);
  bar.focusSearch();
  expect(bar.showSearchBar).toBe(false);

  // Mocked, so that going home is recorded without leaving the page.
  const go = vi.spyOn(services.router.stateService, 'go').mockReturnValue(Promise.resolve() as never);
  on('main.checkout.cartV2', '/v2/cart');
  services.cartService.isSubstitutionNotesOpen = true;
  // The first call only closes the notes, so there is no navigation yet. The second goes home
  // because of the URL `/v2/cart`.
  bar.goBack();
  expect([services.cartService.isSubstitutionNotesOpen, go.mock.calls.length]).toEqual([false, 0]);
  bar.goBack();
  expect(go).toHaveBeenLastCalledWith('main.home');
});

test('hides the search bar after scrolling 60 pixels, except during a search', async () => {
  await openPhone();
  const searchBar = document.getElementById('mobile-search-bar');
  // Setting the position alone isn't relied on to raise an event, so one is fired by hand.
  const scrollTo = (top: number) => {
    document.documentElement.scrollTop = top;
    fireEvent.scroll(document);
  };
  const isHidden = (hidden: boolean) => waitFor(() => expect(searchBar?.hasAttribute('data-hidden')).toBe(hidden));
  // Exactly 60 already hides the search, since the limit is inclusive.
  scrollTo(60);
  await isHidden(true);
  // This button is rendered only while the search is hidden.
  fireEvent.click(screen.getByRole('button', { name: 'Search' }));
  await isHidden(false);
  expect(document.getElementById('content')?.getAttribute('aria-hidden')).toBe('true');
  // Far beyond the limit, but a running search keeps the bar open.
  scrollTo(200);
  const field = screen.getByRole('textbox', { name: /find/ });
  await waitFor(() => expect(document.activeElement).toBe(field));
  fireEvent.click(document.querySelector('.mobile-nav-backdrop') as Element);
  expect(document.activeElement).not.toBe(field);
  expect(document.getElementById('content')?.getAttribute('aria-hidden')).toBeNull();
  // Ending the search leaves the bar visible; the next scroll event hides it. 61 and 59 test both
  // sides of the limit.
  scrollTo(61);
  await isHidden(true);
  scrollTo(59);
  await isHidden(false);
});

// The page already shows results for this term, so the submit brings no new one and must still end
// the search.
test('closes the search after submitting the same term again', async () => {
  openShop('/search?search_term=milk', { phone: true, shopper: { intent: 'pickup' } });
  const field = await screen.findByDisplayValue('milk');
  act(() => field.focus());
  expect(document.querySelector('.mobile-nav-backdrop')).not.toBeNull();
  fireEvent.submit(field);
  await waitFor(() => expect(document.querySelector('.mobile-nav-backdrop')).toBeNull());
});

test('the Tab key moves the focus from the search field to the page and ends the search', async () => {
  await openPhone();
  act(() => screen.getByRole('textbox', { name: /find/ }).focus());
  expect(document.querySelector('.mobile-nav-backdrop')).not.toBeNull();
  // The first Tab moves to the search button.
  await userEvent.tab();
  await userEvent.tab();
  expect(document.getElementById('content')?.contains(document.activeElement)).toBe(true);
  expect(document.querySelector('.mobile-nav-backdrop')).toBeNull();
});

test('shows the loading bar until the chunk of the menu is loaded', async () => {
  const { rootScope } = (await openPhone()).services;
  // Loading from the start of the shop must be over, or the check after the click could pass
  // because of it.
  await waitFor(() => expect(rootScope.isAppLoading).toBe(false));
  fireEvent.click(screen.getByRole('button', { name: 'Main Menu' }));
  expect(rootScope.isAppLoading).toBe(true);
  await screen.findByRole('dialog', { name: 'Main Menu' });
  await waitFor(() => expect(rootScope.isAppLoading).toBe(false));
});

test('opens and closes the menu by message, Escape and navigation', async () => {
  const { services } = await openPhone({ signedIn: true });
  const { kovraCommService, mobileNavService } = services;
  const menu = () => screen.queryByRole('dialog', { name: 'Main Menu' });
  act(() => mobileNavService.toggleSlideOutMenu());
  await waitFor(() => expect(menu()?.contains(document.activeElement)).toBe(true));
  fireEvent.keyDown(document, { key: 'Escape' });
  // The focus returns in a timeout after the menu is hidden, hence the wait.
  await waitFor(() => expect(document.activeElement?.className).toContain('menu-toggle'));

  const eventType = EventType.TOGGLEMOBILESIDENAV;
  kovraCommService.send({ eventType, payload: { showMobileSideNav: true } });
  await waitFor(() => expect(mobileNavService.slideOutMenuIsVisible).toBe(true));
  kovraCommService.send({ eventType, payload: {} });
  kovraCommService.send({ eventType, payload: { showMobileSideNav: false } });
  await waitFor(() => expect(mobileNavService.slideOutMenuIsVisible).toBe(false));

  act(() => mobileNavService.showSlideOutMenu());
  fireEvent.click(screen.getByRole('link', { name: 'Departments' }));
  // The click alone doesn't hide the menu here; the start of the navigation does.
  expect(mobileNavService.slideOutMenuIsVisible).toBe(true);
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.shop.categories'));
  expect(mobileNavService.slideOutMenuIsVisible).toBe(false);
  act(() => mobileNavService.showSlideOutMenu());
  // The shop is already on this page, so the menu has to close at once, without a page change to
  // wait for.
  fireEvent.click(screen.getByRole('link', { name: 'Departments' }));
  expect(mobileNavService.slideOutMenuIsVisible).toBe(false);
});

test('closes the menu after a navigation from a dialog above it', async () => {
  const { services } = await openPhone({ signedIn: true });
  const { mobileNavService, modals, router } = services;
  act(() => mobileNavService.showSlideOutMenu());
  const menu = await screen.findByRole('dialog', { name: 'Main Menu' });
  act(() => screen.getByRole('link', { name: 'Departments' }).focus());
  const dialog = modals.open(() => () => <h2>Stores</h2>, {});
  await screen.findByRole('heading', { name: 'Stores' });
  // Navigates while the dialog is still open above the menu and closes it afterwards. The menu
  // must end up hidden and inert, although the focus was inside it before.
  await act(async () => {
    await router.stateService.go('main.faq');
    dialog.close(undefined);
  });
  await waitFor(() => expect(screen.queryByText('Stores')).toBeNull());
  expect([mobileNavService.slideOutMenuIsVisible, menu.hasAttribute('inert')]).toEqual([false, true]);
});
