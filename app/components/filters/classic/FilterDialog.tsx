/*
 * Keeps a draft of sort order, tags and brand in local state, starting from the options it is
 * opened with. Applying hands the draft to `close`, and dismissing drops it. Tags are the
 * exception to this flow: each toggle also runs a registration check, which can put other tags
 * into the draft or, after a login, send the page to the new tags directly.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Radio } from '../../../shared/kit/Checkbox';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { FilterDialogLayout, FilterSection, SortChoice } from '../FilterDialogLayout';
import { type BrandOption, type FilterModalOptions, toggleValue } from '../filterOptions';
import { TagCheckbox } from '../TagCheckbox';
import type { ChosenFilters } from './openFilterDialog';
import { texts } from './texts';

interface FilterDialogProps extends DialogProps<ChosenFilters> {
  filterModalOptions: FilterModalOptions;
}

/** Dialog for tags, brands and sorting on phones. Returns the selection to the page that opened it. */
export const FilterDialog = observer(function FilterDialog({ filterModalOptions, close, dismiss }: FilterDialogProps) {
  const { router, tagsService } = useServices();
  const { sortOptions = [], showSort, tagOptions = [], brandOptions = [], defaultSort } = filterModalOptions;
  const [sort, setSort] = useState(filterModalOptions.sort ?? defaultSort);
  // Copied, so that the draft never shares an array with the options of the caller.
  const [tags, setTags] = useState([...(filterModalOptions.tags ?? [])]);
  const [brand, setBrand] = useState(filterModalOptions.brand ?? null);
  // The `null` entry matches the initial and reset value of `brand`, so "All Brands" is checked
  // when no brand is chosen. This list is never empty, which is why the section below tests
  // `brandOptions` instead.
  const brands: BrandOption[] = [{ name: texts.allBrands, value: null }, ...brandOptions];

  function toggle(id: string) {
    // Computed once because `tags` keeps its old value until the next render, and the state, the
    // check and the navigation must all get the same list.
    const activeTags = toggleValue(tags, id);
    setTags(activeTags);
    // The login dialog closes this one.
    void tagsService.checkRegistrationRequired({
      activeTags,
      allTags: tagOptions,
      // After a login this dialog can no longer return its result through `close`, so the tags go
      // straight into the URL.
      success(hasLoggedIn) {
        if (hasLoggedIn) void router.stateService.go('.', { tags: activeTags, page: null });
      },
      failure: setTags,
    });
  }

  // Changes only the draft. The page learns of it when the shopper applies.
  function reset() {
    setSort(defaultSort);
    setTags([]);
    setBrand(null);
  }

  return (
    <FilterDialogLayout
      onClose={() => dismiss()}
      onReset={reset}
      onApply={() => close({ sort, tags, brand_name: brand })}
    >
      {showSort && <SortChoice options={sortOptions} sort={sort} onChange={setSort} />}
      {tagOptions.length > 0 && (
        <FilterSection title={texts.filters}>
          {tagOptions.map((tag) => (
            <TagCheckbox key={tag.id} tag={tag} checked={tags.includes(tag.id)} onChange={() => toggle(tag.id)} />
          ))}
        </FilterSection>
      )}
      {brandOptions.length > 0 && (
        <FilterSection title={texts.brands}>
          {brands.map(({ name, value }) => (
            <Radio
              key={name}
              id={`tag-${value}`}
              name="brandOption"
              labelText={name}
              checked={value === brand}
              onChange={() => setBrand(value)}
            />
          ))}
        </FilterSection>
      )}
    </FilterDialogLayout>
  );
});
