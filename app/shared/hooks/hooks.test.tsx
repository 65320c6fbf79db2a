import { act, fireEvent, render, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, test, vi } from 'vitest';
import type { ShopHistory } from '../../shell/history';
import { type Services, ServicesContext } from '../../shell/services';
import { createConfigurableStyles, styleConfig, themeColor } from './configurableStyles';
import { useLoyaltyInNav } from './shopState';
import { useInternalLinkInterceptor } from './useInternalLinkInterceptor';
import { useSticky } from './useSticky';
import { useStoredState } from './useStoredState';

const withServices = (services: object) => ({
  wrapper: ({ children }: { children: ReactNode }) => (
    <ServicesContext value={services as Services}>{children}</ServicesContext>
  ),
});

test.each([
  ['a page of the shop', { href: '/shop?page=2' }, {}, '/shop?page=2'],
  ['a file of the host', { href: '/flyer.pdf' }, {}, undefined],
  ['another host', { href: 'https://example.com/' }, {}, undefined],
  ['another host with this protocol', { href: '//example.com/' }, {}, undefined],
  ['a place on the page', { href: '#reviews' }, {}, undefined],
  ['a link with its own way', { href: '/shop', 'data-bypass': true }, {}, undefined],
  ['a download', { href: '/shop', download: true }, {}, undefined],
  ['another window', { href: '/shop', target: '_blank' }, {}, undefined],
  ['another tab', { href: '/shop' }, { ctrlKey: true }, undefined],
])('a plain link to %s', (_, attributes, click, opened) => {
  const push = vi.fn();
  function Page() {
    useInternalLinkInterceptor({ push } as Partial<ShopHistory> as ShopHistory);
    return (
      <a {...attributes}>
        <b>Apples</b>
      </a>
    );
  }
  const utilService = { getStateFromPath: (path: string) => (path === '/shop' ? ['main.shop'] : undefined) };
  const page = render(<Page />, withServices({ utilService }));
  window.addEventListener('click', (event) => event.preventDefault(), { once: true });
  fireEvent.click(page.getByText('Apples'), click);
  page.unmount();
  expect(push.mock.calls).toEqual(opened ? [[opened]] : []);
});

test('what sticks under the header makes room for one that is higher than usual', () => {
  const Bar = () => <div data-testid="bar" {...useSticky({ offset: 113 })} />;
  const header = document.body.appendChild(document.createElement('div'));
  header.className = 'nav-sticky-block';
  const height = vi.spyOn(header, 'offsetHeight', 'get').mockReturnValue(160);
  const { getByTestId } = render(<Bar />);
  expect(getByTestId('bar').style.top).toBe('160px');
  height.mockReturnValue(112);
  fireEvent.scroll(document);
  expect(getByTestId('bar').style.top).toBe('113px');
  header.remove();
});

test('what was taken away while it stuck doesn’t stick when it comes back', () => {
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

test('a stored state takes up what was stored, unless the shopper was faster', async () => {
  const setItem = vi.fn(async () => {});
  const services = { storage: { getItem: async () => ['old'], setItem } };
  const { result: patient } = renderHook(() => useStoredState<string[]>('banners', []), withServices(services));
  expect(patient.current).toMatchObject([[], {}, false]);
  await act(async () => {});
  expect(patient.current).toMatchObject([['old'], {}, true]);

  const { result: quick } = renderHook(() => useStoredState<string[]>('banners', []), withServices(services));
  await act(async () => quick.current[1](['new']));
  expect(quick.current).toMatchObject([['new'], {}, true]);
  expect(setItem).toHaveBeenLastCalledWith('banners', ['new']);
  await act(async () => quick.current[1].reset());
  expect(quick.current[0]).toEqual([]);
});

test.each([
  ['loyalty is off', { hasLoyalty: false }, { cards: 1 }, false],
  ['its links are off', { disableLoyaltyLinks: true }, { cards: 1 }, false],
  ['a shopper without a card', {}, {}, true],
  ['a card is needed', { disableLoyaltyWhenAccountless: true }, {}, false],
  ['a card is needed and there', { disableLoyaltyWhenAccountless: true }, { cards: 1 }, true],
  ['an employee id is needed', { disableLoyaltyWhenEmployeeIdless: true }, { cards: 1 }, false],
  ['an employee id is needed and there', { disableLoyaltyWhenEmployeeIdless: true }, { employee_id: '7' }, true],
])(
  'loyalty in the menus: %s',
  (_, config, { cards = 0, employee_id }: { cards?: number; employee_id?: string }, shows) => {
    const selectors = {
      isRegisteredUser: () => true,
      getUserIntent: () => 'pickup',
      getLoyaltyCards: () => Array(cards).fill({}),
      getUser: () => ({ ext_data: { employee_id } }),
    };
    const services = { config: { hasLoyalty: true, ...config }, authModule: { selectors } };
    expect(renderHook(() => useLoyaltyInNav(), withServices(services)).result.current.showInNav).toBe(shows);
  },
);

test('the configuration replaces single settings of a style, and names colours of the theme', () => {
  const useStyles = createConfigurableStyles(
    (theme, { color, fontWeight }) => ({ color: themeColor(theme, color), fontWeight }),
    styleConfig('cartButton', { color: 'black', fontWeight: 700 }),
  );
  const config = {
    tesselTheme: { colors: { brandPrimaryRegular: '#123456' } },
    components: { cartButton: { style: { color: 'brandPrimaryRegular' } } },
  };
  const { result } = renderHook(() => useStyles(), withServices({ config }));
  expect(result.current).toEqual({ color: '#123456', fontWeight: 700 });
});
