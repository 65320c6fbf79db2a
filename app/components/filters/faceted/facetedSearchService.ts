import type { RawParams } from '@uirouter/react';
import { makeAutoObservable } from 'mobx';
import type { Id } from '../../../shared/records/common';

declare module '../../../shell/services' {
  interface Services {
    facetedSearchService: FacetedSearchService;
  }
}

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    facetsDataReceived: [facets: Facets | undefined];
  }
}

export interface FacetItem {
  id?: Id;
  name: string;
  display_name?: string;
  item_count: number;
}

export interface FacetGroup {
  group_display_name: string;
  /** From 1 on, the group stands at the side. */
  group_priority?: number;
  display_name?: string;
  items: FacetItem[];
}

export interface Facets {
  sortedFacets: FacetGroup[];
  hideFacets: boolean;
}

export interface TagCrumb {
  type: 'tags' | 'brand_name';
  name: string;
  display_name: string;
}

/** What the products of a list can be narrowed by, with the number of products for each. */
export class FacetedSearchService {
  categorizedFacetsObject: { brands?: FacetGroup; categories?: FacetGroup; sideFilters?: FacetGroup[] } = {};
  hideFacets = true;
  tagCrumbsArray: TagCrumb[] = [];
  tagGroupDisplayNameArray: string[] = [];

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  async getAllFacets(_params: RawParams): Promise<Facets | undefined> {
    return undefined;
  }
  resetTagCrumbs(): TagCrumb[] {
    return [];
  }
  getTagName(id: string) {
    return id;
  }
}
