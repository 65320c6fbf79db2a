/** Autocomplete response of the search box. */
export interface AutocompleteResponse {
  redirects: { url: string; redirect_name: string; redirect_category: string; is_external_url: boolean }[];
  /** May contain markup around the matching part. */
  product_autocompletes: string[];
}

/** Number of matches per category. */
export interface SearchCategoryHit {
  category: { id: number; name: string };
  count: number;
  brand_names: string[];
}

/** Autocomplete response for addresses and postal codes. */
export interface LocationSuggestions {
  options: {
    label: string;
    /** "Chapel Hill, NC" */
    detail: string;
    location_type: 'address' | 'postal_code' | (string & {});
    location: { zip_code?: string; address_line_1?: string; city?: string; state?: string };
  }[];
}
