/*
 * Reduces tags and facets to one list of supported filters while `enableTLSearch` is on, and
 * returns them unchanged otherwise.
 */
import type { PlacedTag } from '../../../shell/config/builtin/catalog';
import type { Services } from '../../../shell/services';
import type { FacetGroup } from '../../filters/faceted/facetedSearchService';

/** Filters that Trellisco's search supports: tags, and all items of "Brands". */
const ALLOWED = [
  'Brands',
  'purchased',
  'organic',
  'gluten_free',
  'fat_free',
  'vegan',
  'kosher',
  'sugar_free',
  'on_sale',
  'has_offer',
  'loyalty_deal',
];

/**
 * Tags are compared by `id`, with exact case.
 */
export const allowedTags = ({ config }: Services, tags: readonly PlacedTag[]) =>
  config.enableTLSearch ? tags.filter(({ id }) => ALLOWED.includes(id)) : tags;

/**
 * A listed group keeps all its items. Another group is copied with just its listed items, and
 * dropped if none remain.
 */
export function allowedFacets({ config }: Services, groups: readonly FacetGroup[] = []) {
  if (!config.enableTLSearch) return groups;
  return groups
    .map((group) =>
      ALLOWED.includes(group.group_display_name)
        ? group
        : { ...group, items: group.items.filter(({ name }) => ALLOWED.includes(name)) },
    )
    .filter(({ items }) => items.length > 0);
}
