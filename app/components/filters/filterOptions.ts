import type { Listing, SortOption } from '../../shell/config/builtin/catalogue';
import type { Services } from '../../shell/services';
import type { PlacedTag } from './tags/tagsService';

/** Text, as an address has it: one value, or several. */
export type ParamValue = string | readonly string[] | null | undefined;

/** The value of a parameter that may have several. */
export const listOf = (value: ParamValue): string[] => (value?.length ? [value].flat() : []);

export interface BrandOption {
  name: string;
  value: string | null;
}

/** What a page tells the windows that filter its list. */
export interface FilterModalOptions {
  content: 'Products' | 'Content' | 'Recipes';
  sortOptions?: readonly SortOption[];
  subset?: Listing;
  hideSort?: boolean;
  showSort?: boolean;
  tagOptions?: readonly PlacedTag[];
  brandOptions?: readonly BrandOption[];
  sort?: string;
  defaultSort?: string;
  tags?: readonly string[];
  brand?: string | null;
  defaultBrand?: string | null;
  searchTerm?: string;
}

/** The ways to sort that kind of list. */
export const sortOptionsFor = ({ config }: Services, subset: Listing): SortOption[] =>
  Object.values(config.sortOptions)
    .filter(({ showIn }) => showIn.includes(subset))
    .sort((one, other) => one.order - other.order);

/** How lists are sorted unless the shopper chooses. */
export const defaultSort = ({ auth, config }: Services, subset: Listing) =>
  config.defaultSort[auth.user?.status === 'trial' ? 'trial' : 'loggedIn'][subset];
