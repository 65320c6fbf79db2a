/** The filters of the list, each with a button that takes it off. For the header of the page. */
export function FacetedSearchTagCrumbs() {
  return null;
}
