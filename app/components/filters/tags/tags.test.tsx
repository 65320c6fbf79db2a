/*
 * Checks `TagsService` and the `TagStyle` badge against the configured tags, without starting a
 * page. `createShop` replaces the session, device, login and router with small stubs and leaves
 * the rest to `createServices`. One table compares return values, a second one follows the
 * callbacks of the login check, and the last test reads the rendered styles.
 */
import { render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { User } from '../../../shared/records/user';
import { type Services, ServicesContext } from '../../../shell/services';
import { createServices } from '../../../shell/start';
import { TagStyle } from './TagStyle';

/**
 * What a case can vary. By default this is a registered shopper on a desktop, in a state without
 * EBT.
 */
interface Shopper {
  status?: User['status'];
  hasEbt?: boolean;
  isMobile?: boolean;
  /**
   * Replaces the login dialog: resolving means logged in, rejecting means cancelled.
   */
  open?: () => Promise<unknown>;
  page?: string;
  collection?: string;
}

/** Creates services for a shopper and a page. */
function createShop({ status = 'complete', hasEbt, isMobile = false, open, page, collection }: Shopper = {}) {
  const user = { status, store: { ebt_enabled_in_state: hasEbt } };
  // With both app checks false, `logInForTags` takes the path that opens the login without a
  // return target.
  const services = {
    auth: { user },
    mobileService: { isMobile, isMobileApp: () => false },
    registrationService: { open, hasOptionalAuthService: () => false },
    router: { globals: { current: { name: page }, params: { collection_id: collection } } },
  };
  // The cast is needed because the stubs have only the members these tests use.
  return createServices(services as unknown as Partial<Services>);
}

const { tagsService } = createShop();
/**
 * Needs its own services, because the overrides for phones are merged into the location lists when
 * `TagsService` is constructed.
 */
const onPhone = createShop({ isMobile: true }).tagsService;
/**
 * Joins the ids with commas, so a wrong order fails as well as a wrong tag. A missing list gives
 * `undefined`, not an empty string.
 */
const ids = (tags: { id: string }[] | undefined) => tags?.map(({ id }) => id).join();
const ebt = [{ id: 'usa_snap_eligible' }, { id: 'organic' }];
const all = 'usa_snap_eligible,purchased,organic,gluten_free,sugar_free,low_fat,vegan,loyalty_deal';
/**
 * Returns the order of tags with these `index` values, where each id is the tag's original
 * position. For `[0, 2, undefined]`, tag 0 stays, tag 1 moves to position 2, and the result is
 * "0,2,1". An `index` beyond the end, such as 9, puts the tag last.
 */
const getOrder = (indexes: (number | undefined)[]) => {
  const services = createShop();
  // Replaced on services of its own, so the ones shared by the other cases keep their tags.
  services.config.tags = indexes.map((index, id) => ({
    id: String(id),
    name: '',
    longName: '',
    color: '',
    icon: '',
    index,
  }));
  // Works after the replacement because `tags` reads the configuration at each call, unlike
  // `filterBarTags`, which is filled in the constructor.
  return ids(services.tagsService.tags());
};

// Each row has a title, a result and the expected value. The results are computed while the table
// is built, so an exception in one of them stops the whole file, not just its case.
test.each<[string, unknown, unknown]>([
  ['the filter bar lists all its tags', ids(tagsService.filterBarTags), all],
  [
    'the quickshop list has its own order',
    ids(tagsService.quickshopTags),
    'purchased,gluten_free,organic,sugar_free,low_fat,vegan,loyalty_deal',
  ],
  ['offers have no tags', tagsService.offerTags, []],
  [
    '`tags` excludes the given tag',
    ids(tagsService.tags({ value: 'purchased' })),
    `${all},vegetarian,kosher,fat_free`.replace('purchased,', ''),
  ],
  [
    '`byVal` applies the overrides of the location',
    tagsService.byVal('purchased', 'filters'),
    expect.objectContaining({ circle: false, fontSize: '22px' }),
  ],
  ['`byVal` applies the overrides for phones', onPhone.byVal('purchased', 'quickshop')?.fontSize, '25px'],
  ['`byVal` omits the overrides for phones on desktop', tagsService.byVal('purchased', 'quickshop')?.fontSize, '36px'],
  [
    '`byVal` returns the plain tag without a location',
    Object.keys(tagsService.byVal('purchased') ?? {})
      .sort()
      .join(),
    'color,icon,id,longName,name,requireRegistered',
  ],
  ['`byVal` returns `undefined` for an unknown id', tagsService.byVal('new'), undefined],
  [
    'tags with an `index` move to that position',
    [getOrder([0, 2, undefined]), getOrder([9, undefined, undefined])],
    ['0,2,1', '1,2,0'],
  ],
  [
    '`getSelectedFilters` returns names of tags and brands',
    tagsService.getSelectedFilters(['organic', 'kosher', 'new'], ['Acme']),
    'Organic, Kosher, New, Acme',
  ],
  ['`getSelectedFilters` returns an empty string without filters', tagsService.getSelectedFilters([], []), ''],
  ['`getTagsMatchingConfigTags` omits unknown ids', tagsService.getTagsMatchingConfigTags(['new', 'vegan']), ['vegan']],
  [
    'the EBT tag is available in states with EBT',
    ids(createShop({ hasEbt: true }).tagsService.filterDynamicTags(ebt)),
    'usa_snap_eligible,organic',
  ],
  ['the EBT tag is hidden in other states', ids(tagsService.filterDynamicTags(ebt)), 'organic'],
  [
    'the EBT tag is hidden from guests',
    ids(createShop({ hasEbt: true, status: 'trial' }).tagsService.filterDynamicTags(ebt)),
    'organic',
  ],
  [
    'category pages use filters with facets',
    createShop({ page: 'main.shop.category' }).tagsService.useFacetedFilters(),
    true,
  ],
  [
    'coupon pages use filters without facets',
    createShop({ page: 'main.shop.coupons' }).tagsService.useFacetedFilters(),
    false,
  ],
  ['the collection "specials" has no filters', createShop({ collection: 'specials' }).tagsService.hideFilters(), true],
])('%s', (_, result, expected) => {
  expect(result).toEqual(expected);
});

// The columns are the title, the shopper's status, the selected tags, the login's outcome and the
// expected callback with its argument. Of these tags only "purchased" requires a login, so a
// cancelled login leaves "organic". In the last two rows the login would reject, so "success" also
// proves that it wasn't opened.
test.each<[string, Shopper['status'], string[], () => Promise<unknown>, unknown[]]>([
  ['accepts the tags after a login', 'trial', ['organic', 'purchased'], async () => {}, ['success', true]],
  [
    'returns the unrestricted tags if the login is cancelled',
    'trial',
    ['organic', 'purchased'],
    () => Promise.reject(),
    ['failure', ['organic']],
  ],
  ['accepts tags without a restriction', 'trial', ['organic'], () => Promise.reject(), ['success', false]],
  ['accepts all tags of registered shoppers', 'complete', ['purchased'], () => Promise.reject(), ['success', false]],
])('`checkRegistrationRequired` %s', async (_, status, activeTags, open, call) => {
  const { tagsService } = createShop({ status, open });
  // A single mock records both callbacks by name, so one comparison shows which of them was called
  // and with what.
  const notify = vi.fn();
  // Has to be awaited, because the login code is loaded on demand and the callbacks run after
  // that.
  await tagsService.checkRegistrationRequired({
    activeTags,
    allTags: tagsService.tags(),
    success: (hasLoggedIn) => notify('success', hasLoggedIn),
    failure: (allowedTags) => notify('failure', allowedTags),
  });
  // The outer list has one entry, so a second call of either callback would fail too.
  expect(notify.mock.calls).toEqual([call]);
});

test('`TagStyle` renders a circle with an icon, a plain icon or nothing', () => {
  const { container } = render(
    <ServicesContext value={createShop()}>
      <TagStyle tag="organic" />
      <TagStyle tag="purchased" tagLocation="filters" />
      <TagStyle tag="fat_free" />
      <TagStyle tag="new" />
    </ServicesContext>,
  );
  // Each `TagStyle` renders one outer element, so the indexes below follow the order above:
  // circle, plain icon, circle, unknown tag.
  const badges = [...container.children] as HTMLElement[];
  // On a circle the icon is white and the tag's color fills the background; for the plain icon it
  // is the reverse. Hex colors are read back as `rgb()`.
  expect(badges.map(({ style, textContent }) => [textContent, style.color, style.backgroundColor])).toEqual([
    ['Organic', 'rgb(255, 255, 255)', 'rgb(112, 43, 99)'],
    ['Purchased', 'rgb(0, 86, 149)', 'rgb(255, 255, 255)'],
    ['Fat Free', 'rgb(255, 255, 255)', 'rgb(243, 152, 53)'],
    ['', '', ''],
  ]);
  expect(badges[3]?.className).toContain('hide-empty');
  // The font size is also set as `!important`.
  expect(badges[1]?.style.fontSize).toBe('22px');
  // Only the plain icon has its `color` set through the ref. On circles the ref sets
  // `background-color`, and `color` is an ordinary inline style without priority.
  expect(badges.map(({ style }) => style.getPropertyPriority('color'))).toEqual(['', 'important', '', '']);
  expect(badges[0]?.querySelector('.tag-icon.icon-o')).toBeTruthy();
});
