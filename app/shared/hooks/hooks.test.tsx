/*
 * Tests the hooks inside small components or with `renderHook`. Plain objects stand in for the
 * services and hold just what a test needs, so a hook that starts to read another service needs it
 * added here. The `useSticky` tests use no services and work on the real `document`, which they
 * share.
 */
import { act, fireEvent, render, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, test, vi } from 'vitest';
import type { ShopHistory } from '../../shell/history';
import { type Services, ServicesContext } from '../../shell/services';
import { createConfigurableStyles, styleConfig, themeColor } from './configurableStyles';
import { useInternalLinkInterceptor } from './useInternalLinkInterceptor';
import { useSticky } from './useSticky';
import { useStoredState } from './useStoredState';

/**
 * The cast hides absent services from the type check; reading one gives `undefined` when the test
 * runs.
 */
const withServices = (services: object) => ({
  wrapper: ({ children }: { children: ReactNode }) => (
    <ServicesContext value={services as Services}>{children}</ServicesContext>
  ),
});

// Each row has the link's attributes, the modifier keys of the click and the path that must be
// pushed, or `undefined` if the hook must leave the click alone.
test.each([
  ['opens a page of the shop', { href: '/shop?page=2' }, {}, '/shop?page=2'],
  ['ignores a file of the host', { href: '/flyer.pdf' }, {}, undefined],
  ['ignores another host', { href: 'https://example.com/' }, {}, undefined],
  ['ignores a protocol-relative URL', { href: '//example.com/' }, {}, undefined],
  ['ignores an anchor', { href: '#reviews' }, {}, undefined],
  ['ignores `data-bypass`', { href: '/shop', 'data-bypass': true }, {}, undefined],
  ['ignores a download', { href: '/shop', download: true }, {}, undefined],
  ['ignores a link with a target', { href: '/shop', target: '_blank' }, {}, undefined],
  ['ignores a click that opens a new tab', { href: '/shop' }, { ctrlKey: true }, undefined],
])('`useInternalLinkInterceptor` %s', (_, attributes, click, opened) => {
  const push = vi.fn();
  function Page() {
    useInternalLinkInterceptor({ push } as Partial<ShopHistory> as ShopHistory);
    // The click lands on the inner `<b>`, so the hook has to find the link around it.
    return (
      <a {...attributes}>
        <b>Apples</b>
      </a>
    );
  }
  // Knows `/shop` only without a query. The first row therefore needs a lookup without `?page=2`,
  // but a push with it.
  const utilService = { getStateFromPath: (path: string) => (path === '/shop' ? ['main.shop'] : undefined) };
  const page = render(<Page />, withServices({ utilService }));
  // Keeps ignored links from being followed. The window comes last when a click bubbles, so
  // listeners further down still see a click that isn't prevented.
  window.addEventListener('click', (event) => event.preventDefault(), { once: true });
  fireEvent.click(page.getByText('Apples'), click);
  page.unmount();
  expect(push.mock.calls).toEqual(opened ? [[opened]] : []);
});

test('`useSticky` keeps the element below a header that is higher than `offset`', () => {
  const Bar = () => <div data-testid="bar" {...useSticky({ offset: 113 })} />;
  const header = document.body.appendChild(document.createElement('div'));
  header.className = 'nav-sticky-block';
  // The empty header has no height of its own. With 160 the header decides, as it is above the
  // offset of 113; with 112 the offset does.
  const height = vi.spyOn(header, 'offsetHeight', 'get').mockReturnValue(160);
  const { getByTestId } = render(<Bar />);
  expect(getByTestId('bar').style.top).toBe('160px');
  height.mockReturnValue(112);
  fireEvent.scroll(document);
  expect(getByTestId('bar').style.top).toBe('113px');
  header.remove();
});

test('`useSticky` resets if the element is unmounted while it sticks', () => {
  // The hook stays mounted while its element goes away, so an unmount cleanup alone wouldn't
  // remove the body class.
  const Bar = ({ hidden = false }) => {
    const sticky = useSticky({ bodyClass: 'stuck' });
    return hidden ? null : <div {...sticky} />;
  };
  const { rerender } = render(<Bar />);
  fireEvent.scroll(document);
  expect(document.body.classList.contains('stuck')).toBe(true);
  rerender(<Bar hidden />);
  fireEvent.scroll(document);
  rerender(<Bar />);
  expect(document.body.classList.contains('stuck')).toBe(false);
});

test('`useStoredState` loads the stored value unless a value was set before', async () => {
  const setItem = vi.fn(async () => {});
  const services = { storage: { getItem: async () => ['old'], setItem } };
  const { result: loaded } = renderHook(() => useStoredState<string[]>('banners', []), withServices(services));
  // The stored value is still loading, so the default shows and the last entry is false. The empty
  // object stands for the setter, which isn't compared.
  expect(loaded.current).toMatchObject([[], {}, false]);
  await act(async () => {});
  expect(loaded.current).toMatchObject([['old'], {}, true]);

  const { result: overwritten } = renderHook(() => useStoredState<string[]>('banners', []), withServices(services));
  // Sets the value before the load has finished. The stored `old` arrives afterwards and must not
  // replace `new`.
  await act(async () => overwritten.current[1](['new']));
  expect(overwritten.current).toMatchObject([['new'], {}, true]);
  expect(setItem).toHaveBeenLastCalledWith('banners', ['new']);
  await act(async () => overwritten.current[1].reset());
  expect(overwritten.current[0]).toEqual([]);
});

test('`createConfigurableStyles` applies configured settings and resolves theme colors', () => {
  const useStyles = createConfigurableStyles(
    (theme, { color, fontWeight }) => ({ color: themeColor(theme, color), fontWeight }),
    styleConfig('cartButton', { color: 'black', fontWeight: 700 }),
  );
  // Overrides only the color, by the name of a theme color, so `fontWeight` has to come from the
  // defaults.
  const config = {
    tesselTheme: { colors: { brandPrimaryRegular: '#123456' } },
    components: { cartButton: { style: { color: 'brandPrimaryRegular' } } },
  };
  const { result } = renderHook(() => useStyles(), withServices({ config }));
  expect(result.current).toEqual({ color: '#123456', fontWeight: 700 });
});
