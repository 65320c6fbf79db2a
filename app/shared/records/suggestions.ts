/** What the search box offers while somebody types. */
export interface AutocompleteResponse {
  redirects: { url: string; redirect_name: string; redirect_category: string; is_external_url: boolean }[];
  /** They may hold markup around the typed part. */
  product_autocompletes: string[];
}

/** One row of the numbers of matches by category. */
export interface SearchCategoryHit {
  category: { id: number; name: string };
  count: number;
  brand_names: string[];
}

/** Addresses and postal codes that begin as somebody types. */
export interface LocationSuggestions {
  options: {
    label: string;
    /** "Chapel Hill, NC" */
    detail: string;
    location_type: 'address' | 'postal_code' | (string & {});
    location: { zip_code?: string; address_line_1?: string; city?: string; state?: string };
  }[];
}
