import { render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { User } from '../../../shared/records/user';
import { type Services, ServicesContext } from '../../../shell/services';
import { createServices } from '../../../shell/start';
import { TagStyle } from './TagStyle';

interface Shopper {
  status?: User['status'];
  hasEbt?: boolean;
  isMobile?: boolean;
  open?: () => Promise<unknown>;
  page?: string;
  collection?: string;
}

/** The services for a shopper on a page. */
function shopFor({ status = 'complete', hasEbt, isMobile = false, open, page, collection }: Shopper = {}) {
  const user = { status, store: { ebt_enabled_in_state: hasEbt } };
  const made = {
    auth: { user },
    mobileService: { isMobile, isMobileApp: () => false },
    registrationService: { open, hasOptionalAuthService: () => false },
    router: { globals: { current: { name: page }, params: { collection_id: collection } } },
  };
  return createServices(made as unknown as Partial<Services>);
}

const { tagsService } = shopFor();
const onPhone = shopFor({ isMobile: true }).tagsService;
const ids = (tags: { id: string }[] | undefined) => tags?.map(({ id }) => id).join();
const ebt = [{ id: 'usa_snap_eligible' }, { id: 'organic' }];
const all = 'usa_snap_eligible,purchased,organic,gluten_free,sugar_free,low_fat,vegan,loyalty_deal';
const placed = (index: (number | undefined)[]) => {
  const services = shopFor();
  services.config.tags = index.map((at, id) => ({
    id: String(id),
    name: '',
    longName: '',
    color: '',
    icon: '',
    index: at,
  }));
  return ids(services.tagsService.tags());
};

test.each<[string, unknown, unknown]>([
  ['filters', ids(tagsService.filterBarTags), all],
  [
    'ways to shop',
    ids(tagsService.quickshopTags),
    'purchased,gluten_free,organic,sugar_free,low_fat,vegan,loyalty_deal',
  ],
  ['offers', tagsService.offerTags, []],
  [
    'all but one',
    ids(tagsService.tags({ value: 'purchased' })),
    `${all},vegetarian,kosher,fat_free`.replace('purchased,', ''),
  ],
  [
    'as filters draw it',
    tagsService.byVal('purchased', 'filters'),
    expect.objectContaining({ circle: false, fontSize: '22px' }),
  ],
  ['as phones draw it', onPhone.byVal('purchased', 'quickshop')?.fontSize, '25px'],
  ['as desktops draw it', tagsService.byVal('purchased', 'quickshop')?.fontSize, '36px'],
  [
    'as it is',
    Object.keys(tagsService.byVal('purchased') ?? {})
      .sort()
      .join(),
    'color,icon,id,longName,name,requireRegistered',
  ],
  ['unknown', tagsService.byVal('new'), undefined],
  ['places', [placed([0, 2, undefined]), placed([9, undefined, undefined])], ['0,2,1', '1,2,0']],
  [
    'names of filters',
    tagsService.getSelectedFilters(['organic', 'kosher', 'new'], ['Acme']),
    'Organic, Kosher, New, Acme',
  ],
  ['no filters', tagsService.getSelectedFilters([], []), ''],
  ['those that products may show', tagsService.getTagsMatchingConfigTags(['new', 'vegan']), ['vegan']],
  [
    'EBT where it can be used',
    ids(shopFor({ hasEbt: true }).tagsService.filterDynamicTags(ebt)),
    'usa_snap_eligible,organic',
  ],
  ['EBT elsewhere', ids(tagsService.filterDynamicTags(ebt)), 'organic'],
  ['EBT for guests', ids(shopFor({ hasEbt: true, status: 'trial' }).tagsService.filterDynamicTags(ebt)), 'organic'],
  ['faceted filters', shopFor({ page: 'main.shop.category' }).tagsService.useFacetedFilters(), true],
  ['classic filters', shopFor({ page: 'main.shop.coupons' }).tagsService.useFacetedFilters(), false],
  ['no filters for specials', shopFor({ collection: 'specials' }).tagsService.hideFilters(), true],
])('tags: %s', (_, result, expected) => {
  expect(result).toEqual(expected);
});

test.each<[string, Shopper['status'], string[], () => Promise<unknown>, string[], unknown[]]>([
  ['a guest signs in', 'trial', ['organic', 'purchased'], async () => {}, ['organic', 'purchased'], ['success', true]],
  ['a guest closes the window', 'trial', ['organic', 'purchased'], () => Promise.reject(), ['organic'], ['failure']],
  ['a guest needs no account', 'trial', ['organic'], () => Promise.reject(), ['organic'], ['success', false]],
  ['a registered shopper', 'complete', ['purchased'], () => Promise.reject(), ['purchased'], ['success', false]],
])('tags that need an account: %s', async (_, status, chosen, open, left, told) => {
  const { tagsService } = shopFor({ status, open });
  const tell = vi.fn();
  const flags = Object.fromEntries([...chosen.map((id) => [id, true]), ['purchased', chosen.includes('purchased')]]);
  for (const activeTags of [chosen, flags])
    await tagsService.checkRegistrationRequired({
      activeTags,
      allTags: tagsService.tags(),
      success: (hasLoggedIn) => tell('success', hasLoggedIn),
      failure: () => tell('failure'),
    });
  expect(chosen).toEqual(left);
  expect(Object.keys(flags).filter((id) => flags[id])).toEqual(left);
  expect(tell.mock.calls).toEqual([told, told]);
});

test('a badge is a disc, a plain icon, or nothing', () => {
  const { container } = render(
    <ServicesContext value={shopFor()}>
      <TagStyle tag="organic" />
      <TagStyle tag="purchased" tagLocation="filters" />
      <TagStyle tag="fat_free" />
      <TagStyle tag="new" />
    </ServicesContext>,
  );
  const badges = [...container.children] as HTMLElement[];
  expect(badges.map(({ style, textContent }) => [textContent, style.color, style.backgroundColor])).toEqual([
    ['Organic', 'rgb(255, 255, 255)', 'rgb(112, 43, 99)'],
    ['Purchased', 'rgb(0, 86, 149)', 'rgb(255, 255, 255)'],
    ['Fat Free', 'rgb(255, 255, 255)', 'rgb(243, 152, 53)'],
    ['', '', ''],
  ]);
  expect(badges[3]?.className).toContain('hide-empty');
  // The size too holds over the style sheets.
  expect(badges[1]?.style.fontSize).toBe('22px');
  expect(badges.map(({ style }) => style.getPropertyPriority('color'))).toEqual(['', 'important', '', '']);
  expect(badges[0]?.querySelector('.tag-icon.icon-o')).toBeTruthy();
});
