/*
 * Clicks a guarded button twice as a trial user, with stubs for the login dialog and the router:
 * the first login is rejected, the second succeeds. Only the second may open the page.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ServicesContext } from '../../shell/services';
import { openShop } from '../../testing';
import { useRequireRegisteredUser } from './useRequireRegisteredUser';

test('`useRequireRegisteredUser` opens the page after a login, and does nothing if the login is cancelled', async () => {
  const { services } = openShop('/404');
  const { auth, registrationService, router } = services;
  // The hook lets users of any other status through, so a click before this point would not ask
  // for a login.
  await expect.poll(() => auth.user?.status).toBe('trial');
  const go = vi.spyOn(router.stateService, 'go').mockReturnValue(Promise.resolve() as never);
  const openLogin = vi
    .spyOn(registrationService, 'open')
    .mockRejectedValueOnce('given up')
    .mockResolvedValue(undefined);
  function Link() {
    const gate = useRequireRegisteredUser();
    return (
      <button type="button" onClick={gate({ to: 'main.home' })}>
        Lists
      </button>
    );
  }
  const view = render(
    <ServicesContext value={services}>
      <Link />
    </ServicesContext>,
  );
  onTestFinished(view.unmount);
  // `fireEvent.click` returns false if the handler called `preventDefault`.
  expect(fireEvent.click(screen.getByText('Lists'))).toBe(false);
  // `toEqual` ignores the `params` of the return target, which are undefined here.
  await expect.poll(() => openLogin.mock.calls).toEqual([['login', { returnTarget: { state: 'main.home' } }]]);
  expect(go).not.toHaveBeenCalled();
  fireEvent.click(screen.getByText('Lists'));
  await expect.poll(() => go.mock.calls).toEqual([['main.home', undefined]]);
});
