/*
 * Runs the dialog stack inside a started shop and checks focus, layers, key handling, page changes
 * and failed loading. Most tests first wait for a page through `openPage`, open dialogs through
 * the services and then await the handle's promises. Focus is polled after closing, because it
 * moves in React effects that may run after `result` has settled.
 */
import { fireEvent, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { clickButton, openShop } from '../../testing';
import type { DialogHandle, DialogProps } from './modals';

const TestDialog = ({ name, close }: { name: string } & DialogProps<string>) => (
  <button type="button" onClick={() => close(`${name} answered`)}>
    {name}
  </button>
);

async function openPage(url: string) {
  const shop = openShop(url, { shopper: { intent: 'pickup' } });
  const { globals } = shop.services.router;
  // Waits until a page is active and no transition runs; a dialog opened earlier would be queued
  // and not rendered yet.
  await expect.poll(() => globals.current.name && !globals.transition).toBe(true);
  return shop;
}

test('the newest dialog of the stack has the focus, and restores it after closing', async () => {
  const { services, container } = await openPage('/');
  // Placed in the shop's container, so that it becomes inert together with the page.
  const opener = container.appendChild(document.createElement('button'));
  opener.focus();
  const first = services.modals.open(() => TestDialog, { name: 'first' });
  await first.opened;
  expect(document.activeElement?.textContent).toBe('first');
  expect(opener.closest('[inert]')).toBeTruthy();
  const second = services.modals.open(() => TestDialog, { name: 'second' }, { backdrop: 'static' });
  await second.opened;
  const layers = ['.modal-backdrop', '.modal:last-child'].map(
    (part) => document.querySelector<HTMLElement>(part)?.style.zIndex,
  );
  // The second dialog has index 1: its backdrop is at 1060 + 10 = 1070 and its frame one above, at
  // 1071. The first frame, at 1061, lies below both.
  expect(layers).toEqual(['1070', '1071']);

  await userEvent.click(screen.getByText('second'));
  expect(await second.result).toBe('second answered');
  await expect.poll(() => document.activeElement?.textContent).toBe('first');

  await userEvent.keyboard('{Escape}');
  await expect(first.result).rejects.toBe('escape key press');
  await expect.poll(() => document.activeElement).toBe(opener);
  expect(opener.closest('[inert], [aria-hidden]')).toBeNull();
  // A late `close` has no effect: the promise is already settled and the dialog is no longer in
  // the list.
  first.close('too late');
});

test('a dialog ignores the key that opened it while it is held or if it is pressed twice', async () => {
  const { services } = await openPage('/404');
  await services.modals.open(() => TestDialog, { name: 'question' }).opened;
  // `fireEvent` returns false if a handler has prevented the default action, so false means that
  // the key was ignored.
  const presses = (repeat: boolean) => fireEvent.keyDown(screen.getByText('question'), { key: 'Enter', repeat });
  expect([presses(true), presses(false)]).toEqual([false, false]);
  // Moves the clock 600 ms ahead, past the double press interval of 500 ms.
  vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 600);
  // The held key is still ignored, the new press counts, and after it repeats pass too.
  expect([presses(true), presses(false), presses(true)]).toEqual([false, true, true]);
});

test('a transition closes open dialogs; dialogs requested during the transition open afterwards', async () => {
  const { services } = await openPage('/404');
  const { modals, router } = services;
  const before = modals.open(() => TestDialog, { name: 'before' });
  await before.opened;
  // The hook runs within the transition, so this dialog is queued until the transition has ended.
  const during = new Promise<DialogHandle<string>>((resolve) => {
    router.transitionService.onEnter({}, () => resolve(modals.open(() => TestDialog, { name: 'during' })));
  });
  const change = router.stateService.go('main.home');
  await during;
  expect(screen.queryByText('during')).toBeNull();
  await change;
  // A page change dismisses without a reason, hence the rejection with `undefined`.
  await expect(before.result).rejects.toBeUndefined();
  expect(await screen.findByText('during')).toBeTruthy();
  expect(screen.queryByText('before')).toBeNull();
});

test('“Retry” opens a dialog whose chunk could not be loaded; without a retry its result rejects', async () => {
  const { services } = await openPage('/404');
  const failure = new TypeError('Failed to fetch');
  // The first two calls fail and the third returns the component, so the dialog can't appear
  // before the loader has run three times.
  const load = vi
    .fn(async () => TestDialog)
    .mockRejectedValueOnce(failure)
    .mockRejectedValueOnce(failure);
  const retried = services.modals.open(load, { name: 'late' });
  await clickButton('Retry');
  await userEvent.click(await screen.findByText('late'));
  expect(await retried.result).toBe('late answered');

  const { result } = services.modals.open(() => Promise.reject(failure), {});
  await screen.findByText('Connection Lost');
  // Escape declines the retry. The loading error then dismisses the requested dialog, and its
  // `result` rejects with an error that has the original failure as `cause`.
  await userEvent.keyboard('{Escape}');
  await expect(result).rejects.toMatchObject({ cause: failure });
});

test('`ConfirmationModal.open` resolves to true only after a click on the confirm button', async () => {
  const { confirmationModal, modals } = openShop().services;
  const confirmed = confirmationModal.open({ message: 'Delete <b>this list</b>?' });
  expect(await screen.findByRole('dialog', { name: 'Warning', description: 'Delete this list?' })).toBeTruthy();
  // Must have no effect, as the dialog is opened with `keyboard: false`; a dismissal would turn
  // the result into false.
  await userEvent.keyboard('{Escape}');
  await userEvent.click(await screen.findByText('Ok'));
  expect(await confirmed).toBe(true);

  const closed = confirmationModal.open();
  // Dismisses the dialog before its component has loaded. The rejection becomes false, so callers
  // need no `catch`.
  modals.dismissAll();
  expect(await closed).toBe(false);
});

test('closing a dialog that was opened from a menu focuses the menu button', async () => {
  const { services, container } = await openPage('/404');
  const menu = container.appendChild(document.createElement('div'));
  menu.innerHTML =
    '<button aria-expanded="true" aria-controls="choices">Menu</button><p id="choices"><a href="/">Choice</a></p>';
  const [control, choices] = menu.children as unknown as HTMLElement[];
  // The focus has to be in the menu before `open`, which takes the list of openers at that moment.
  choices?.querySelector('a')?.focus();
  const opened = services.modals.open(() => TestDialog, { name: 'asked' });
  // The focused link is gone by the time the dialog closes, so the focus has to go to the button
  // whose `aria-controls` names the removed element.
  choices?.remove();
  await opened.opened;
  opened.close('done');
  await expect.poll(() => document.activeElement).toBe(control);
});
